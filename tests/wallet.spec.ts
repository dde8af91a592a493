/*
 * Checks the pages under Assets: sums, failures, hidden amounts, search, statements and bots. Each
 * test signs in through `openAssets`, which returns once amounts have come. Several tabs stay in
 * the document at once, so `account` narrows a search to the chosen one, and `amountIn` turns its
 * text into a number to compare.
 */
import { expect, type Locator, type Page } from '@playwright/test'
import { offerFinanceTab } from './financeTabs'
import { control, signIn } from './signIn'
import { test } from './story'

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).filter({ visible: true })

/** What the chosen tab shows, beside which the others wait. */
const account = (page: Page) => page.locator('[role=tabpanel]:not([inert])').filter({ visible: true })

async function openAssets(page: Page, user = 'full'): Promise<void> {
  await page.goto('/')
  await signIn(page, user)
  await page.getByRole('tab', { name: 'Assets' }).tap()
  await expect(account(page)).toContainText(/USDT/)
  // Waits until no '--' is left: `amountIn` would read NaN from it.
  await expect(account(page)).not.toContainText('--')
}

/** The first amount that something shows. */
async function amountIn(part: Locator): Promise<number> {
  // Reads once and does not wait for a better value. Without digits the result is NaN, which fails
  // the comparisons below. A comma ends the number: '1,234.5' would give 1.
  const [amount] = /\d+(\.\d+)?/.exec(await part.innerText()) ?? []
  return Number(amount)
}

const totalOf = (page: Page) => amountIn(account(page).locator('section p').first())

test('each account is worth on its own page what the overview says', async ({ page }) => {
  await openAssets(page)
  const total = await totalOf(page)
  for (const name of [/^Spot/, /^Perpetual/, /^CFD/]) {
    const row = account(page).getByRole('button', { name })
    // Read before the tap, while the row's tab is still the chosen one.
    const worth = await amountIn(row)
    expect(total).toBeGreaterThan(worth)
    // From here `account` means the account's own tab. The check below takes a ratio less than
    // 0.005 away from 1: for a worth of 1000, a total between 995 and 1005. It repeats, because
    // the first reads may still meet the overview.
    await row.tap()
    // Prices move meanwhile.
    await expect(async () => expect((await totalOf(page)) / worth).toBeCloseTo(1, 2)).toPass()
    await page.getByRole('tab', { name: 'Overview' }).tap()
  }
})

test('after a failure the page says that its sums may be old, and soon has new ones', async ({ page }) => {
  await openAssets(page)
  // Leaves Assets before the trouble is set, so that coming back meets the refusal.
  await page.getByRole('tab', { name: 'Home' }).tap()
  await control(page, 'trouble', { method: 'assetsConvert', as: 'refuse' })
  await page.getByRole('tab', { name: 'Assets' }).tap()
  const notice = account(page).getByText('Could not connect')
  await expect(notice).toBeVisible()
  // Nothing here taps a retry, so the notice must go by itself.
  await expect(notice).toHaveCount(0)
})

test('a new try shows that it runs, and what came of it', async ({ page }) => {
  await openAssets(page)
  await page.getByRole('tab', { name: 'Spot', exact: true }).tap()
  // The page also tries by itself, so an answer belongs to no certain try.
  let answer = Promise.resolve<'abort' | 'continue'>('abort')
  // Each request takes the `answer` that stands when it arrives and waits for it. The first ones
  // are aborted at once; those after a `retry` hang until `end` is called. It must be in place
  // before the page is opened.
  await page.route(/getExchangeList/, async (route) => route[await answer]())
  await button(page, 'Convert small balances to QV').tap()
  const error = page.getByText('Could not connect').filter({ visible: true })
  await expect(error).toBeVisible()
  const retry = async (outcome: 'abort' | 'continue') => {
    // The promise runs its function at once, so `end` is the real one before the tap below.
    let end = () => {}
    answer = new Promise((resolve) => {
      end = () => resolve(outcome)
    })
    await button(page, 'Try again').tap()
    await expect(page.getByRole('status', { name: 'Loading' }).filter({ visible: true })).toBeVisible()
    // Checked while the request still hangs: the old error must go when the try starts, not when
    // it ends.
    await expect(error).toHaveCount(0)
    end()
  }
  await retry('abort')
  await expect(error).toBeVisible()
  await retry('continue')
  await expect(page.getByText('In QV', { exact: true })).toBeVisible()
})

test('amounts hidden once are hidden everywhere, also after a new start', async ({ page }) => {
  await openAssets(page)
  await page.getByRole('checkbox', { name: 'Show amounts' }).tap()
  await expect(button(page, /^Spot \*{6} \*{6}$/)).toBeVisible()
  // A reload clears what the page holds in memory, so the choice must have been stored.
  await page.reload()
  await page.getByRole('tab', { name: 'Assets' }).tap()
  await page.getByRole('tab', { name: 'Spot', exact: true }).tap()
  await expect(button(page, /^BTC Bitcoin \*{6}/)).toBeVisible()
  // Looked for within the chosen tab, as other tabs can have a box of the same name.
  await account(page).getByRole('checkbox', { name: 'Show amounts' }).tap()
  await expect(button(page, /^BTC Bitcoin 2\.5/)).toBeVisible()
})

test('a coin is found, and leads to its markets', async ({ page }) => {
  await openAssets(page)
  await page.getByRole('tab', { name: 'Spot', exact: true }).tap()
  await page.getByRole('textbox', { name: 'Search coins' }).fill('bt')
  // Waits for the search to take effect before the row is tapped.
  await expect(button(page, /^ETH/)).toHaveCount(0)
  await button(page, /^BTC Bitcoin/).tap()
  await expect(page.getByRole('heading', { name: 'BTC' })).toBeVisible()
  await button(page, /^BTC \/USDT/).tap()
  await expect(page.getByRole('heading', { name: 'BTC/USDT' })).toBeVisible()
})

test('the statement of the spot account ends on what the account holds', async ({ page }) => {
  await openAssets(page)
  await page.getByRole('tab', { name: 'Spot', exact: true }).tap()
  // The last span of the row holds the amount. As a number it loses closing zeros, 12.50 becoming
  // 12.5, and the statement below must write it the same way.
  const held = await amountIn(
    button(page, /^QV QV/)
      .locator('span')
      .last(),
  )
  await account(page).getByRole('button', { name: 'Spot records' }).tap()
  await button(page, 'Filter').tap()
  await button(page, 'All').first().tap()
  await button(page, /^QV QV/).tap()
  await button(page, 'Apply').tap()
  await expect(page.getByRole('article').first()).toContainText(`Balance ${held} QV`)
  // Shows that the filter left out the other coin, not only that QV comes first.
  await expect(page.getByText(/ETH$/).filter({ visible: true })).toHaveCount(0)
})

test('bots wait in a hidden tab, and are shown by strategy in the chosen money', async ({ page }) => {
  await openAssets(page)
  // Makes sure the tab is absent first, or the offer on the next line would prove nothing.
  await expect(page.getByRole('tab', { name: 'Bots' })).toHaveCount(0)
  await offerFinanceTab(page, 'quantitative')
  await page.getByRole('tab', { name: 'Bots' }).tap()
  await expect(account(page).getByRole('article')).toHaveCount(3)
  await button(page, 'All strategies').tap()
  await button(page, 'Recurring buy').tap()
  // Given one pattern, `toHaveText` fails on several elements, so this also says that just one of
  // the three bots is left.
  await expect(account(page).getByRole('article')).toHaveText(/QV\/DQ/)
  await page.getByRole('tab', { name: 'Overview' }).tap()
  await button(page, 'Valuation').tap()
  await button(page, 'BTC').tap()
  await page.getByRole('tab', { name: 'Bots' }).tap()
  // Eight digits behind the point, the first two zero, as in 0.00123456: the money chosen on the
  // overview holds here too.
  await expect(
    account(page)
      .getByText(/^0\.00\d{6} BTC$/)
      .first(),
  ).toBeVisible()
})
