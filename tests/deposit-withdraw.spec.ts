import { expect, type Page } from '@playwright/test'
import { control, signIn } from './signIn'
import { test } from './story'

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true }).last()
const field = (page: Page, name: string) => page.getByRole('textbox', { name }).filter({ visible: true }).last()
/** A line of the records, by its amount. */
const record = (page: Page, amount: string) => page.getByRole('article').filter({ hasText: amount }).first()

async function openAssets(page: Page): Promise<void> {
  await page.goto('/')
  await signIn(page)
  await page.getByRole('tab', { name: 'Assets' }).tap()
}

test('a deposit is sent to the address of the chosen network, and watched until it arrives', async ({ page }) => {
  await openAssets(page)
  await button(page, 'Deposit').tap()
  await button(page, /^USDT/).tap()
  const address = page.getByRole('img', { name: /^0x[\da-f]{40}$/ })
  await expect(address).toBeVisible()
  await button(page, 'TRC20').tap()
  await expect(page.getByRole('img', { name: /^T\w{33}$/ })).toBeVisible()
  await expect(address).toBeHidden()
  await button(page, 'Save QR code').tap()
  await expect(page.getByText('Picture saved to your album')).toBeVisible()

  await control(page, 'deposit', { name: 'full', coin: 'USDT', amount: '321.5' })
  await button(page, 'Finance records').tap()
  await expect(record(page, '321.5')).toContainText('Waiting for confirmations')
  await control(page, 'clock', { advance: 60_000 })
  await button(page, 'Back').tap()
  await button(page, 'Finance records').tap()
  await expect(record(page, '321.5')).toContainText('Completed')
  await record(page, '321.5').getByRole('button').tap()
  await expect(page.getByText('321.5 USDT')).toBeVisible()
})

test('a withdrawal to a saved address takes three proofs, stands in the records, and can be taken back', async ({
  page,
}) => {
  await openAssets(page)
  await button(page, 'Withdraw').tap()
  await button(page, /^USDT/).tap()
  await field(page, 'Address').fill('nowhere at all')
  await button(page, /^Choose a network/).tap()
  await button(page, 'TRC20').tap()
  await button(page, 'Confirm').tap()
  await field(page, 'Amount').fill('123.4567')
  await button(page, 'Withdraw').tap()
  // Nobody is asked for proofs before the address is right.
  await expect(page.getByText('This is no address of that network')).toBeVisible()

  await button(page, 'Choose an address').tap()
  await button(page, /^Old exchange/).tap()
  await button(page, 'Confirm').tap()
  await expect(page.getByText('Fee 1 USDT')).toBeVisible()
  await button(page, 'Withdraw').tap()
  await field(page, 'Fund password').fill('123456')
  await button(page, 'Get code').tap()
  await field(page, 'SMS or email code').fill('111111')
  await field(page, 'Google Authenticator').fill('222222')
  await button(page, 'Submit').tap()
  await button(page, 'View records').tap()

  await expect(record(page, '123.4567')).toContainText('Cancel')
  await record(page, '123.4567').getByRole('button', { name: 'USDT' }).tap()
  await expect(page.getByText('Under review')).toBeVisible()
  await button(page, 'Back').tap()
  await record(page, '123.4567').getByRole('button', { name: 'Cancel' }).tap()
  await expect(record(page, '123.4567')).toContainText('Cancelled')
})
