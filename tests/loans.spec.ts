import { expect, type Page } from '@playwright/test'
import { offerFinanceTab, offerMarginTrading } from './financeTabs'
import { control, signIn } from './signIn'
import { test } from './story'

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).filter({ visible: true })
const field = (page: Page, name: string) => page.getByRole('textbox', { name }).filter({ visible: true })
/** A figure stands at the right of its label. */
const figure = (page: Page, label: string) =>
  page.getByText(label, { exact: true }).filter({ visible: true }).first().locator('xpath=..')
const back = (page: Page) => button(page, 'Back').last().click()

/** The margin accounts of one kind, whose tab waits until the exchange offers it. */
async function openMargin(page: Page, user: string, kind: 'Isolated' | 'Cross'): Promise<void> {
  await page.goto('/')
  await signIn(page, user)
  await page.getByRole('tab', { name: 'Trade' }).click()
  await expect(button(page, 'Buy')).toHaveCount(2)
  await offerMarginTrading(page)
  await page.getByRole('tab', { name: 'Assets' }).click()
  await expect(page.getByRole('tab', { name: 'Overview' })).toBeVisible()
  await expect(page.getByRole('tab', { name: 'Margin' })).toHaveCount(0)
  await offerFinanceTab(page, 'lever')
  await page.getByRole('tab', { name: 'Margin' }).click()
  await page.getByRole('tab', { name: kind }).filter({ visible: true }).click()
}

async function prove(page: Page): Promise<void> {
  await field(page, 'Fund password').fill('123456')
  await button(page, 'Submit').click()
}

test('money is borrowed, traded with, and sold when the price falls too far', async ({ page }) => {
  await openMargin(page, 'closed', 'Isolated')
  await button(page, /^BTC \/ DQ/).hover()
  await page.mouse.wheel(0, 700)
  await button(page, /^ETH \/ USDT/).click()
  await button(page, 'Transfer').click()
  await button(page, 'Coin ETH').click()
  await button(page, /^USDT/).last().click()
  await field(page, 'Amount').fill('1000')
  await button(page, 'Transfer').last().click()
  await back(page)

  await button(page, 'Borrow / Repay').click()
  await button(page, 'coin ETH').click()
  await button(page, /^USDT/).click()
  await field(page, 'Amount').fill('1500')
  await button(page, 'Confirm').click()
  await prove(page)
  await expect(figure(page, 'Borrowed')).toContainText('1500 USDT')
  await back(page)

  await button(page, 'Trade').last().click()
  await expect(page.getByText(/^2500\.0+ USDT$/)).toBeVisible()
  await control(page, 'price', { market: 'ETH/USDT', price: 2000 })
  await field(page, 'Price (USDT)').fill('2010')
  await field(page, 'Amount (ETH)').fill('1.2')
  await button(page, 'Buy').last().click()
  await button(page, 'Tap again to confirm').click()
  await field(page, 'Fund password').fill('123456')
  await button(page, 'Confirm').click()
  await button(page, 'Sell').first().click()
  await expect(page.getByText(/^1\.1976 ETH$/)).toBeVisible()

  await control(page, 'price', { market: 'ETH/USDT', price: 1400 })
  await button(page, /^Risk rate/).click()
  await expect(page.getByText(/^11\d\.\d\d High risk$/)).toBeVisible()
  await control(page, 'price', { market: 'ETH/USDT', price: 1250 })
  await back(page)
  await button(page, /^Risk rate/).click()
  await expect(figure(page, 'Risk rate')).toContainText('999.00 Low risk')
  await expect(figure(page, 'Liquidation price (est.)')).toHaveText(/\)0$/)
  await button(page, 'Borrow / Repay').click()
  await button(page, 'Margin records').click()
  await page.getByRole('tab', { name: 'Trade' }).filter({ visible: true }).click()
  await expect(page.getByRole('article').first()).toContainText('Forced sale')
})

test('a loan is there for trading at once, and "max" pays back all that it costs by then', async ({ page }) => {
  await openMargin(page, 'full', 'Cross')
  await button(page, /^BTC/).click()
  await button(page, /^BTC \/USDT/).click()
  await button(page, 'Sell').first().click()
  await expect(page.getByText(/^0\.50* BTC$/)).toBeVisible()

  await button(page, 'More').click()
  await button(page, 'Borrow').click()
  await field(page, 'Amount').fill('0.1')
  await button(page, 'Confirm').click()
  await prove(page)
  await expect(figure(page, 'Borrowed')).toContainText('0.1 BTC')
  await back(page)
  await expect(page.getByText(/^0\.60* BTC$/)).toBeVisible()

  await button(page, 'More').click()
  await button(page, 'Repay').click()
  await expect(figure(page, 'Total debt')).toContainText('0.100002 BTC')
  await control(page, 'clock', { advance: 3_600_000 })
  await button(page, 'Max').click()
  await expect(field(page, 'Amount')).toHaveValue('0.100004')
  await button(page, 'Confirm').click()
  await prove(page)
  await expect(figure(page, 'Total debt')).toContainText(/^Total debt0 BTC$/)
  await button(page, 'Margin records').click()
  await expect(page.getByRole('article').first()).toContainText('-0.100004BTC')
})
