import { expect, type Page } from '@playwright/test'
import { signIn } from './signIn'
import { test } from './story'

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true })
const orders = (page: Page) => page.getByRole('article').filter({ visible: true })

test('an open order of another market is cancelled, then all of them, and the records say so', async ({ page }) => {
  await page.goto('/')
  await signIn(page)
  await page.getByRole('tab', { name: 'Trade' }).click()
  await page.getByRole('tablist').filter({ hasText: 'Spot' }).getByRole('tab', { name: 'Perpetual' }).click()
  await button(page, 'Order history').click()
  await button(page, 'ETH/USDT').click()
  await page.getByPlaceholder('Search markets').fill('btc')
  await button(page, 'BTC / USDT').click()
  await expect(page.getByPlaceholder('Search markets')).toHaveCount(0)

  const first = orders(page).filter({ hasText: '22475' })
  await button(page, /^Cancel:.*22475/).click()
  await expect(first).toBeHidden()
  await expect(orders(page).first()).toContainText('22450')
  await button(page, 'Cancel all').click()
  await expect(orders(page)).toHaveCount(0)
  await expect(button(page, 'Cancel all')).toBeHidden()

  // The other lists have a market of their own.
  await page.getByRole('tab', { name: 'Order history' }).click()
  await button(page, 'ETH/USDT').click()
  await button(page, 'BTC / USDT').click()
  await button(page, /^BTCUSDT.*22475/).click()
  await expect(page.getByText('Cancelled(0.00%)')).toBeVisible()
})

test('the transfers of the second contract lead to its ledger', async ({ page }) => {
  await page.goto('/')
  await signIn(page)
  await page.getByRole('tab', { name: 'Futures' }).last().click()
  await button(page, '10000.00 USDT').click()
  await button(page, 'Transfer history').click()
  await expect(page.getByRole('tab', { name: 'Ledger', selected: true })).toBeVisible()
  await expect(orders(page).first()).toContainText('Total')
})
