/*
 * Moves money between accounts through the client's transfer page, and converts small balances,
 * checking the exact amounts shown before and after. Each test begins with `start`, which loads
 * the client and signs in, and then finds things by role and visible name. The expected sums are
 * fixed, so they hold only while the signed-in account begins with the same balances.
 */
import { expect, type Page } from '@playwright/test'
import { control, signIn } from './signIn'
import { test } from './story'

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).filter({ visible: true })
/**
 * A string name matches any part of a button's name, so 'Transfer' also finds 'Transfer history'.
 * The button that sends must therefore stay the last visible match.
 */
const confirm = (page: Page) => button(page, 'Transfer').last()
const amount = (page: Page) => page.getByRole('textbox', { name: 'Amount' })

async function start(page: Page): Promise<void> {
  await page.goto('/')
  await signIn(page)
}

test('money goes to the contracts account and comes back, to the last digit', async ({ page }) => {
  await start(page)
  await page.getByRole('tab', { name: 'Futures' }).tap()
  await button(page, '10000.00 USDT').tap()
  await expect(button(page, 'CFD account')).toBeVisible()
  await expect(amount(page)).toHaveAttribute('placeholder', 'At least 0.0001')
  // Its amounts have four digits behind the point.
  await amount(page).fill('1234.56789')
  // The fifth digit is cut, not rounded: rounding 1234.56789 would give 1234.5679.
  await expect(amount(page)).toHaveValue('1234.5678')
  await confirm(page).tap()
  // The page closes by itself.
  await button(page, '11234.56 USDT').tap()
  // 100000 less the 1234.5678 just sent. The button above shows 10000 + 1234.5678 cut to two
  // digits, hence 11234.56 and not 11234.57.
  await expect(page.getByText('Available: 98765.4322 USDT')).toBeVisible()
  await button(page, 'Swap direction').tap()
  await expect(page.getByText('Available: 11234.5678 USDT')).toBeVisible()
  await button(page, 'Max').tap()
  await expect(amount(page)).toHaveValue('11234.5678')
  // Exactly what came in goes back, so the balance must end at 10000.00 again.
  await amount(page).fill('1234.5678')
  await confirm(page).tap()
  await expect(button(page, '10000.00 USDT')).toBeVisible()
})

test('each contract account takes the coin that pays there', async ({ page }) => {
  await start(page)
  await page.getByRole('tab', { name: 'Trade' }).tap()
  await page.getByRole('tablist').filter({ hasText: 'C2C' }).getByRole('tab', { name: 'Perpetual' }).tap()
  const openTransfer = async () => {
    await button(page, /^[\d.]+ USDT$/).tap()
    await button(page, 'Coin USDT').tap()
    await button(page, /^DQ/).tap()
  }
  await openTransfer()
  await amount(page).fill('500.5')
  await confirm(page).tap()
  await openTransfer()
  await button(page, 'Swap direction').tap()
  // After the swap the contract side is the source: the 500.5 just moved on top of 200000.
  await expect(page.getByText('Available: 200500.5 DQ')).toBeVisible()
  await button(page, 'Transfer history').tap()
  await expect(page.getByRole('article').filter({ hasText: '+500.5 DQ' })).toContainText('Transfer')
})

test('without an answer the page says so, shows what is there now, and sends nothing more', async ({ page }) => {
  await start(page)
  await page.getByRole('tab', { name: 'Futures' }).tap()
  await button(page, '10000.00 USDT').tap()
  await amount(page).fill('100')
  const sent: string[] = []
  // Listens before the tap, or the first request would be missed.
  page.on('request', (request) => request.url().endsWith('/transfer') && sent.push(request.url()))
  await control(page, 'trouble', { method: 'transfer', as: 'html' })
  await confirm(page).tap()
  await expect(page.getByText('Outcome unknown')).toBeVisible()
  await page.goBack()
  // The notice must outlast the step back, since OK is tapped only afterwards.
  await button(page, 'OK').tap()
  await expect(page.getByText('Available: 100000 USDT')).toBeVisible()
  await expect(amount(page)).toHaveValue('100')
  // Counted last, so a second request caused by going back or by OK would show.
  expect(sent).toHaveLength(1)
})

test('balances too small to trade become QV, once', async ({ page }) => {
  await start(page)
  await page.getByRole('tab', { name: 'Assets' }).tap()
  await page.getByRole('tab', { name: 'Spot', exact: true }).tap()
  await button(page, 'Convert small balances').tap()
  await page.getByRole('checkbox', { name: 'NEW' }).tap()
  await expect(page.getByText('Chosen: 1 coins')).toBeVisible()
  await button(page, 'Convert to QV').tap()
  await button(page, 'Confirm').tap()
  // The coin has left the list, so it cannot be chosen a second time.
  await expect(page.getByRole('checkbox', { name: 'NEW' })).toHaveCount(0)
  await expect(page.getByText('Chosen: 0 coins')).toBeVisible()
  await button(page, 'Conversions').tap()
  await expect(page.getByText('3 NEW')).toBeVisible()
})
