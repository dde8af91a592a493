import { expect, type Page } from '@playwright/test'
import { control, signIn } from './signIn'
import { test } from './story'

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true })
const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true }).filter({ visible: true })
/** What the open tab lists. */
const records = (page: Page) => page.locator('[role=tabpanel]:not([inert])').last().locator('article, button:has(b)')
const price = (page: Page, price: number) => control(page, 'price', { market: 'ETH_USDT', price })

test('what was traded stands in the records, and the bills add up to what the account has gained', async ({ page }) => {
  await control(page, 'clock', { stop: true })
  await price(page, 2000)
  await page.goto('/')
  await signIn(page, 'sms')
  await page.getByRole('tab', { name: 'Trade' }).click()
  await page.getByRole('tablist').filter({ hasText: 'Spot' }).getByRole('tab', { name: 'Perpetual' }).click()
  await page.getByRole('textbox', { name: 'Value' }).filter({ visible: true }).fill('4000')
  await page.waitForTimeout(3000)
  await button(page, 'Buy / Long').click()
  await button(page, 'Tap again to confirm').click({ delay: 400 })
  await page.getByText(/^Positions \(1/).click()
  await price(page, 2100)
  await button(page, 'Close all').click()
  await button(page, 'Confirm').click()
  const free = page.getByText(/^119\d\.\d\d USDT$/)
  await expect(free).toBeVisible()
  const gained = Number.parseFloat((await free.textContent()) ?? '') - 1000

  await button(page, 'Order history').click()
  await tab(page, 'Trade history').click()
  await expect(records(page)).toHaveCount(2)
  const gain = Number(/Realized P\/L USDT([\d.]+)/.exec((await records(page).first().textContent()) ?? '')?.[1])
  expect(gain).toBeGreaterThan(190)
  await tab(page, 'Ledger').click()
  await expect(records(page).filter({ hasText: `Realized P/L` })).toContainText(`+${gain} USDT`)
  const bills = await records(page).allTextContents()
  const total = bills.reduce((sum, bill) => sum + Number(/Total([+-][\d.]+) USDT/.exec(bill)?.[1]), 0)
  expect(Math.abs(total - gained)).toBeLessThan(0.01)

  await tab(page, 'Order history').click()
  await records(page).filter({ hasText: 'Open long' }).click()
  await expect(page.getByText('Filled(100.00%)')).toBeVisible()
  await expect(page.getByText(/^2 USDT$/)).toBeVisible()
})

test('open orders are taken back in the records: one, or all after a question', async ({ page }) => {
  await page.goto('/')
  await signIn(page)
  await page.getByRole('tab', { name: 'Trade' }).click()
  await page.getByRole('tablist').filter({ hasText: 'Spot' }).getByRole('tab', { name: 'Perpetual' }).click()
  await button(page, 'Order history').click()
  await expect(records(page)).toHaveCount(2)
  // Takes a tap only when the page has come.
  await tab(page, 'Open orders').click()
  await records(page).filter({ hasText: 'Close long' }).getByRole('button', { name: 'Cancel' }).click()
  await expect(records(page)).toHaveCount(1)
  await button(page, 'All').click()
  await button(page, 'Buy').click()
  // While the sheet still leaves, a click on what lies below would make the browser scroll there.
  await expect(page.locator('[data-route]')).toHaveCount(2)
  await button(page, 'Cancel all').click()
  await expect(page.getByText('This cancels all open orders in ETH/USDT, both buys and sells.')).toBeVisible()
  await button(page, 'Confirm').click()
  await expect(records(page)).toHaveCount(0)
  await page.goBack()
  await expect(page.getByText(/^Open orders \(2/)).toBeVisible()
})
