import { expect, type Page } from '@playwright/test'
import { chat } from './messages'
import { signIn } from './signIn'
import { test } from './story'

const home = (page: Page) => page.getByRole('tab', { name: 'Home' })
const pad = (page: Page) => page.locator('svg.touch-none')

/** Joins points of the pad, which are numbered down its columns. */
async function draw(page: Page, pattern: string): Promise<void> {
  // A page that is still opening takes no finger.
  await pad(page).hover()
  const { x = 0, y = 0, width = 0 } = (await pad(page).boundingBox()) ?? {}
  const at = (point: string) =>
    [
      x + (width / 6) * (1 + 2 * Math.floor(Number(point) / 3)),
      y + (width / 6) * (1 + 2 * (Number(point) % 3)),
    ] as const
  const [first = '', ...others] = pattern
  await page.mouse.move(...at(first))
  await page.mouse.down()
  for (const point of others) await page.mouse.move(...at(point))
  await page.mouse.up()
}

/** Signs in and sets a pattern, as a user does. */
async function lockWith(page: Page, pattern: string): Promise<void> {
  await page.goto('/')
  await expect(home(page)).toBeVisible()
  await signIn(page)
  await page.goto('/?route=showQVUserCenterSafeCenterPage')
  await page.getByRole('switch', { name: 'Pattern lock' }).click()
  await draw(page, pattern)
  await expect(page.getByText('Draw it again')).toBeVisible()
  await draw(page, pattern)
  await expect(page.getByRole('switch', { name: 'Pattern lock' })).toBeChecked()
}

test('neither a restart, a link, the way back nor a second window gets past the pattern', async ({ page, context }) => {
  await lockWith(page, '0125')
  await page.goto(`/?link=${encodeURIComponent('https://www.example.org/help')}`)
  await expect(pad(page)).toBeVisible()
  await page.reload()
  await expect(pad(page)).toBeVisible()
  await page.goBack()
  await page.keyboard.press('Escape')
  await expect(pad(page)).toBeVisible()
  await expect(home(page)).toBeHidden()
  await expect(page.locator('iframe')).toHaveCount(0)

  const second = await context.newPage()
  await second.goto('/?route=showQVUserCenterSafeCenterPage')
  await draw(second, '0124')
  await expect(second.getByText('Wrong pattern')).toBeVisible()
  // Who passes in one window has passed in all, and what was asked for meanwhile opens.
  await draw(second, '0125')
  await expect(second.getByRole('switch', { name: 'Pattern lock' })).toBeVisible()
  await expect(page.locator('iframe')).toBeVisible()
  // What the open client opens is open.
  const third = await context.newPage()
  await third.goto('/')
  await expect(home(third)).toBeVisible()
  await expect(third.getByRole('button', { name: 'Account' })).toBeVisible()
  await expect(pad(third)).toHaveCount(0)
})

test('five wrong patterns sign out, however often the client is started meanwhile', async ({ page }) => {
  await lockWith(page, '0125')
  for (const count of [2, 2]) {
    await page.goto('/')
    for (let i = 0; i < count; i++) {
      await draw(page, '0124')
      await expect(page.getByText('Wrong pattern')).toBeVisible()
    }
  }
  await page.reload()
  await draw(page, '0124')
  await page.getByRole('button', { name: 'Confirm' }).click()
  await expect(page.getByRole('heading', { name: 'Sign in' })).toBeVisible()
  await page.reload()
  await expect(home(page)).toBeVisible()
  await expect(pad(page)).toHaveCount(0)
})

test('after five minutes away the phone is asked on a screen of its own', async ({ page, context }) => {
  await page.clock.install()
  await page.addInitScript(() => localStorage.setItem('#forever#hasFingerprintKey', 'true'))
  await page.goto('/?biometrics=fingerprint')
  await expect(home(page)).toBeVisible()
  await signIn(page)
  const lock = page.getByRole('button', { name: 'Tap to unlock' })
  const away = async (seconds: number) => {
    const show = (hidden: boolean) =>
      page.evaluate((hidden) => {
        Object.defineProperty(document, 'hidden', { value: hidden, configurable: true })
        document.dispatchEvent(new Event('visibilitychange'))
      }, hidden)
    await show(true)
    await page.clock.fastForward(seconds * 1000)
    await show(false)
  }
  await away(299)
  await page.clock.runFor(500)
  await expect(lock).toHaveCount(0)
  await page.getByRole('tab', { name: 'Messages' }).click()
  await page.getByText('shop2').click()
  await expect(chat(page)).toBeVisible()
  const asked = context.waitForEvent('page')
  await away(300)
  await expect(lock).toBeVisible()
  await expect(chat(page)).toHaveCount(0)

  await page.clock.runFor(1000)
  const screen = await asked
  await screen.getByRole('button', { name: '✗' }).click()
  await screen.getByRole('button', { name: 'Tap to unlock' }).click()
  const closed = screen.waitForEvent('close')
  // The window may be gone before the click has ended.
  await screen
    .getByRole('button', { name: '✓' })
    .click()
    .catch(() => {})
  await closed
  await expect(lock).toHaveCount(0)
})
