import { expect, type Page } from '@playwright/test'
import { offerFinanceTab } from './financeTabs'
import { control, signIn } from './signIn'
import { test } from './story'

const hour = 3600_000
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name }).filter({ visible: true }).last()
/** A label of the page on top, with its value. */
const row = (page: Page, label: string) =>
  page.getByText(label, { exact: true }).filter({ visible: true }).last().locator('xpath=..')

test('a loan against a pledge: borrowed, watched as the price falls, topped up and redeemed', async ({ page }) => {
  // What is still due happens before the price is set.
  await control(page, 'clock', { stop: true, advance: 1000 })
  await control(page, 'price', { market: 'BTC/DQ', price: 200000 })
  await page.goto('/')
  await signIn(page, 'sms')
  // No menu leads there as long as the tab is hidden.
  await page.goto(`/?link=${encodeURIComponent('flutter://qv_finance/navigateToPage?{"pageName":"pledgeBorrow"}')}`)
  await expect(page.getByText('Available 0.2 BTC')).toBeVisible()
  await page.getByRole('textbox').first().fill('1300')
  await expect(page.getByRole('textbox').nth(1)).toHaveValue('0.08000000')
  await expect(page.getByText('3.27600000 USDT')).toBeVisible()
  await button(page, 'Borrow against a pledge').tap()
  await expect(page.getByText('Borrowed', { exact: true })).toBeVisible()

  await page.getByRole('tab', { name: 'Open' }).tap()
  await button(page, /^BTC\/USDT/).tap()
  await expect(row(page, 'Current pledge rate')).toContainText('65.00%')
  await control(page, 'price', { market: 'BTC/DQ', price: 160000 })
  await button(page, 'Change the pledge').tap()
  await page.getByRole('textbox').filter({ visible: true }).fill('0.08')
  await button(page, 'Confirm').tap()
  await expect(row(page, 'Current pledge rate')).toContainText('40.63%')

  await control(page, 'clock', { advance: 2 * hour })
  await button(page, 'Repay').tap()
  await button(page, 'Max').tap()
  await expect(page.getByRole('textbox').filter({ visible: true })).toHaveValue('1300.0585')
  await button(page, 'Confirm').tap()
  await expect(row(page, 'Status')).toContainText('Redeemed')
  await expect(button(page, 'Repay')).toHaveCount(0)
  await button(page, 'Back').tap()
  await expect(page.getByText('Nothing here yet')).toBeVisible()
  await page.getByRole('tab', { name: 'Completed' }).tap()
  await expect(button(page, /^BTC\/USDT/)).toContainText('Redeemed')
})

test('savings earn from the next day on, and can be taken out at once', async ({ page }) => {
  await control(page, 'clock', { stop: true })
  await page.goto('/')
  await signIn(page, 'sms')
  await page.getByRole('tab', { name: 'Assets' }).tap()
  await expect(page.getByRole('tab', { name: 'Savings' })).toHaveCount(0)
  await offerFinanceTab(page, 'management')
  await page.getByRole('tab', { name: 'Savings' }).tap()
  await button(page, /^USDT/).tap()
  await button(page, 'Subscribe').tap()
  await expect(page.getByText('Available 5000 USDT')).toBeVisible()
  await button(page, 'Max').tap()
  await expect(button(page, 'Subscribe')).toBeDisabled()
  await page.getByRole('checkbox').filter({ visible: true }).tap()
  await button(page, 'Subscribe').tap()
  await expect(row(page, 'Amount')).toContainText('5000 USDT')
  await control(page, 'clock', { advance: 48 * hour })
  await button(page, 'See my savings').tap()

  // A whole day has been paid for: 3.5% in a year.
  await button(page, /^USDT/).tap()
  await expect(row(page, 'Total interest')).toContainText('0.47945205')
  await button(page, 'Redeem').tap()
  await expect(page.getByText('Available 5000.47945205 USDT')).toBeVisible()
  await button(page, 'Max').tap()
  await page.getByRole('checkbox').filter({ visible: true }).tap()
  await button(page, 'Redeem').tap()
  await button(page, 'Done').tap()
  await expect(page.getByText('Available 0 USDT')).toBeVisible()
})
