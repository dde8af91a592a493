import { expect, type Page } from '@playwright/test'
import { control, signIn, untilStored } from './signIn'
import { test } from './story'

// Pages move here, as on most phones.
test.use({ contextOptions: { reducedMotion: 'no-preference' } })

const tab = (page: Page, name: string) => page.getByRole('tab', { name })

test.describe('in each language', () => {
  for (const [locale, first, last] of [
    ['zh-CN', '首页', '信息'],
    ['id-ID', 'Beranda', 'Pesan'],
    ['fr-FR', 'Home', 'Messages'],
  ] as const)
    test(locale, async ({ browser }) => {
      const page = await browser.newPage({ locale })
      await page.goto('/')
      await expect(page.getByRole('tab')).toHaveCount(5)
      await expect(tab(page, first)).toHaveAttribute('aria-selected', 'true')
      await expect(tab(page, last)).toBeVisible()
      await page.close()
    })
})

test('a tab that needs a session asks to sign in; with one, its page is made once and kept', async ({ page }) => {
  await page.goto('/')
  await tab(page, 'Assets').click()
  await expect(page.getByRole('heading', { name: 'Sign in' })).toBeVisible()
  await page.goBack()
  await expect(tab(page, 'Home')).toHaveAttribute('aria-selected', 'true')
  // On the home screen itself, back does not close the client.
  await page.goBack()
  await expect(tab(page, 'Home')).toBeVisible()

  await signIn(page)
  await tab(page, 'Assets').click()
  await expect(page.getByText('Portfolio')).toBeVisible()
  await tab(page, 'Trade').click()
  await expect(page.getByRole('heading', { name: 'QV/DQ' })).toBeVisible()
  await expect(page.getByText('Portfolio')).toBeHidden()
  await expect(page.getByText('Portfolio')).toBeAttached()
})

test('no tab has buttons under the clock, where a phone takes the taps itself', async ({ page }) => {
  const devTools = await page.context().newCDPSession(page)
  await devTools.send('Emulation.setSafeAreaInsetsOverride', { insets: { top: 47, topMax: 47 } })
  await page.goto('/')
  await signIn(page)
  for (const [name, last] of [
    ['Home', 'Account'],
    ['Trade', 'More'],
    ['Futures', 'More'],
    ['Assets', 'Withdraw'],
    ['Messages', 'Contacts'],
  ] as const) {
    await tab(page, name).tap()
    await expect(page.getByRole('button', { name: last }).filter({ visible: true }).first()).toBeVisible()
    const tops = page.getByRole('button').filter({ visible: true })
    const highest = () => tops.evaluateAll((all) => Math.min(...all.map((one) => one.getBoundingClientRect().top)))
    await expect.poll(highest, name).toBeGreaterThanOrEqual(47)
  }
})

test('a tab first tapped offline says so in its place, and loads when it can', async ({ page, context }) => {
  await page.goto('/')
  await expect(tab(page, 'Home')).toHaveAttribute('aria-selected', 'true')
  await context.setOffline(true)
  await tab(page, 'Trade').click()
  await expect(page.getByRole('button', { name: 'Try again' })).toBeVisible()
  await page.waitForTimeout(500)
  expect(await page.getByText('No connection. Please try again later.').isVisible()).toBe(false)
  await context.setOffline(false)
  await expect(page.getByRole('heading', { name: 'QV/DQ' })).toBeVisible()
})

test('on iOS the home screen comes out of an opening, and the way back does not leave it', async ({ page }) => {
  await page.goto('/?platform=ios')
  await expect(page.getByRole('img', { name: 'QV' })).toBeVisible()
  await expect(tab(page, 'Home')).toBeVisible()
  for (let time = 0; time < 2; time++) {
    await page.goBack()
    // Two at once would be faster than the client can hold them back.
    await page.waitForFunction(() => history.state === 'home')
  }
  await expect(tab(page, 'Home')).toBeVisible()
})

test('a second window on another route shares the session', async ({ page, context }) => {
  await page.goto('/')
  await expect(page.getByRole('button', { name: 'Account' })).toBeVisible()
  await signIn(page)
  // The phone may suspend a window at any time: one that rests holds no files that others need.
  await untilStored(page)
  const second = await context.newPage()
  await second.goto(`/?route=${encodeURIComponent('NetworkConfig')}`)
  await expect(second.getByText('Speed Test')).toBeVisible()
  await expect(second.getByRole('tab')).toHaveCount(0)
  await second.goto('/')
  await tab(second, 'Assets').click()
  await expect(second.getByText('Portfolio')).toBeVisible()
})

test('when another window changes the account, the pages of the last one close', async ({ page, context }) => {
  await page.goto('/')
  await expect(tab(page, 'Home')).toBeVisible()
  await signIn(page)
  await page.goto(`/?link=${encodeURIComponent('https://www.example.org/help')}`)
  await expect(page.locator('iframe')).toBeVisible()
  const second = await context.newPage()
  // Asked for when the session is confirmed; a sign-in before that would be lost.
  const confirmed = second.waitForResponse(/getRecommendation/)
  await second.goto('/')
  await confirmed
  await signIn(second, 'new')
  await page.bringToFront()
  await expect(page.locator('iframe')).toHaveCount(0)
})

test('a link from outside reaches only what is open to links', async ({ page }) => {
  await page.goto('/')
  await expect(page.getByRole('button', { name: 'Account' })).toBeVisible()
  await signIn(page)
  const open = async (link: string) => {
    const warning = page.waitForEvent('console', { predicate: (message) => message.text().startsWith('A link') })
    await page.goto(`/?link=${encodeURIComponent(link)}`)
    return warning
  }
  const refusal = await open('flutter://qv_red_packet/moduleCallNewFeatureActivity?{"route":"ShowWebView"}')
  expect(refusal.text()).toContain('Links may not open qv_red_packet.moduleCallNewFeatureActivity')
  await expect(page.getByRole('button', { name: 'Account' })).toBeVisible()

  await page.goto(`/?link=${encodeURIComponent('flutter://qv_kapp/openKApp?{"appId":"8"}')}`)
  await expect(page.locator('iframe')).toBeVisible()
})

test('an activity shows its picture until it is sent away for good', async ({ page }) => {
  await control(page, 'activity', { id: 7, version: '7.0' })
  const never = page.getByRole('button', { name: "Don't show again" })
  // Not over what the user has gone on to.
  let answer = () => {}
  const mayAnswer = new Promise<void>((resolve) => {
    answer = resolve
  })
  await page.route('**/getNotifyNew*', (route) => mayAnswer.then(() => route.continue()))
  await page.goto('/?version=7.0.0')
  await tab(page, 'Trade').click()
  const answered = page.waitForResponse(/getNotifyNew/)
  answer()
  await answered
  await page.waitForTimeout(300)
  await expect(never).toBeHidden()
  await page.reload()
  await page.getByRole('button', { name: 'Close' }).click()
  await expect(never).toBeHidden()
  await page.reload()
  await never.click()
  await page.getByRole('button', { name: 'Close' }).click()
  await expect(never).toBeHidden()
  const asked = page.waitForResponse(/getNotifyNew/)
  await page.reload()
  await asked
  await expect(tab(page, 'Home')).toBeVisible()
  await expect(never).toBeHidden()
})

test('an update can be put off, unless it is forced', async ({ page }) => {
  const update = page.getByRole('button', { name: 'Update now' })
  const market = page.locator('h1', { hasText: 'QV/DQ' })
  await page.goto('/')
  await signIn(page)
  const link = encodeURIComponent('flutter://qv_transaction/navigateToPage?{"pageName":"TradePage"}')
  await page.goto(`/?build=0&link=${link}`)
  await expect(market).toBeVisible()
  await page.getByRole('button', { name: 'Close' }).click()
  await expect(update).toBeHidden()

  await page.goto(`/?build=0&version=0.9.0&link=${link}`)
  await expect(update).toBeVisible()
  await page.goBack().catch(() => {})
  await page.keyboard.press('Escape')
  await page.mouse.click(10, 10)
  await expect(update).toBeVisible()
  await expect(page.getByRole('button', { name: 'Close' })).toHaveCount(0)
  await expect(market).toHaveCount(0)
})
