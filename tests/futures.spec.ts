import { expect, type Page } from '@playwright/test'
import { control, signIn } from './signIn'
import { test } from './story'

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true })
const field = (page: Page, name: string) => page.getByRole('textbox', { name }).filter({ visible: true })
/** The trading page's own tabs. */
const segment = (page: Page, name: string) =>
  page.getByRole('tablist').filter({ hasText: 'Spot' }).getByRole('tab', { name })
const price = (page: Page, price: number) => control(page, 'price', { market: 'ETH_USDT', price })

/** Both taps; the second one counts when the first has been read, and not in the page's first seconds. */
async function order(page: Page, name: string): Promise<void> {
  await button(page, name).click()
  await button(page, 'Tap again to confirm').click({ delay: 400 })
}

test('a position is opened, gains with the price, and all of it is closed', async ({ page }) => {
  await control(page, 'clock', { stop: true })
  await price(page, 2000)
  await page.goto('/')
  await signIn(page, 'sms')
  await page.getByRole('tab', { name: 'Trade' }).click()
  await segment(page, 'Perpetual').click()
  await expect(page.getByText('1000.00 USDT')).toBeVisible()

  await field(page, 'Value').fill('4000')
  // What is written stays there while the user looks at something else.
  await segment(page, 'Spot').click()
  await segment(page, 'Perpetual').click()
  await expect(field(page, 'Value')).toHaveValue('4000')
  await page.waitForTimeout(3000)
  await order(page, 'Buy / Long')
  await page.getByText(/^Positions \(1/).click()
  const position = page.getByRole('article')
  await expect(position).toContainText('2000.')
  await price(page, 2100)
  await expect(position).toContainText(/Unrealized P\/L\(USDT\)19\d\.\d\d/)

  await button(page, 'Close all').click()
  await button(page, 'Confirm').click()
  await expect(position).toBeHidden()
  await expect(page.getByText(/119\d\.\d\d USDT/)).toBeVisible()
})

test('an order whose answer is lost is not sent again, and shows among the positions', async ({ page }) => {
  await page.goto('/')
  await signIn(page, 'sms')
  await page.getByRole('tab', { name: 'Futures' }).last().click()
  await field(page, 'Value').fill('2000')
  await page.waitForTimeout(3000)
  let sent = 0
  await page.route('**/contract/order', async (route) => {
    sent++
    await route.fetch()
    await route.abort()
  })
  await order(page, 'Buy / Long')
  await expect(page.getByText('Was the order placed?')).toBeVisible()
  await button(page, 'OK').click()
  await expect(page.getByRole('article')).toHaveCount(1)
  await expect(field(page, 'Value')).toHaveValue('')
  expect(sent).toBe(1)
})
