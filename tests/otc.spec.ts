import { expect, type Page } from '@playwright/test'
import { control, signIn } from './signIn'
import { test } from './story'

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last()
const status = (page: Page, name: string) => page.getByRole('button', { name: new RegExp(`^Order.*${name}`) })

async function openMarket(page: Page, name: string, side: 'Buy' | 'Sell'): Promise<void> {
  await page.goto('/')
  await signIn(page, name)
  await page.getByRole('tab', { name: 'Trade' }).click()
  await button(page, 'C2C').click()
  await button(page, 'Got it').click()
  await page.getByRole('button', { name: side, exact: true }).first().click()
}

const offer = (page: Page, merchant: string, side: 'Buy' | 'Sell') =>
  page.getByRole('article').filter({ hasText: merchant }).getByRole('button', { name: side })

test('coins are bought from a stranger: offer, payment, release', async ({ page }) => {
  await openMarket(page, 'contest', 'Buy')
  await offer(page, 'shop2', 'Buy').click()
  await page.getByRole('textbox', { name: 'Money' }).fill('1000')
  await button(page, 'Place order').click()
  await expect(status(page, 'Waiting for the merchant')).toBeVisible()
  await control(page, 'clock', { advance: 4000 })
  await expect(page.getByText(/mention coins/)).toBeVisible()
  await page.getByText(/mention coins/).click()
  await expect(status(page, 'Pay now')).toBeVisible()
  await expect(page.getByText('招商银行')).toBeVisible()

  // Who leaves now is asked whether the money is on its way.
  await page.goBack()
  await button(page, 'Stay here').click()
  await button(page, 'Paid').click()
  await button(page, 'Yes, paid').click()
  await expect(status(page, 'Waiting for the seller')).toBeVisible()
  await control(page, 'clock', { advance: 8000 })
  await expect(status(page, 'Completed')).toBeVisible()
  await page.goBack()
  await button(page, 'My orders').click()
  await expect(page.getByRole('button', { name: /Buy USDT\/CNY Completed/ })).toBeVisible()
})

test('coins are sold with the authenticator, and let go when the money is there', async ({ page }) => {
  await openMarket(page, 'full', 'Sell')
  await offer(page, 'shop2', 'Sell').click()
  await page.getByRole('textbox', { name: 'Money' }).fill('2500')
  await button(page, 'Place order').click()
  const prove = async (googleCode?: string) => {
    await page.getByLabel('Fund password', { exact: true }).fill('123456')
    if (googleCode) await page.getByRole('textbox', { name: /uthenticator/ }).fill(googleCode)
    await button(page, 'Submit').click()
  }
  await prove('222222')
  await expect(status(page, 'Waiting for the merchant')).toBeVisible()
  await control(page, 'clock', { advance: 4000 })
  await expect(status(page, 'Waiting for payment')).toBeVisible()
  await control(page, 'clock', { advance: 8000 })
  await expect(status(page, 'Release the coins')).toBeVisible()
  await button(page, 'Release').click()
  await button(page, 'Release').click()
  await prove()
  await expect(status(page, 'Completed')).toBeVisible()
})

test('an order that nobody takes times out, and its money was never asked for', async ({ page }) => {
  await openMarket(page, 'contest', 'Buy')
  await offer(page, 'shop4', 'Buy').click()
  await button(page, 'Go on').click()
  await page.getByRole('textbox', { name: 'Money' }).fill('1000')
  await button(page, 'Place order').click()
  await expect(status(page, 'Waiting for the merchant')).toBeVisible()
  await control(page, 'clock', { advance: 600_000 })
  await expect(status(page, 'Not accepted in time')).toBeVisible()
  await expect(page.getByText('No payment needed')).toBeVisible()
})

test('two people trade with each other, each in a window of their own', async ({ page, browser }) => {
  const merchant = await browser.newPage()
  await openMarket(merchant, 'shop2', 'Buy')
  await offer(merchant, 'shop2', 'Buy').click()
  await expect(merchant.getByText('This is your own offer')).toBeVisible()
  await openMarket(page, 'contest', 'Buy')
  await offer(page, 'shop2', 'Buy').click()
  await page.getByRole('textbox', { name: 'Money' }).fill('1000')
  await button(page, 'Place order').click()
  await expect(status(page, 'Waiting for the merchant')).toBeVisible()

  // As whom somebody has signed in, nobody else acts.
  await control(page, 'clock', { advance: 30_000 })
  await button(merchant, 'My orders').click()
  await merchant.getByRole('tab', { name: 'On my offers' }).click()
  await merchant.getByRole('button', { name: /contest/ }).click()
  await button(merchant, 'Accept').click()
  await expect(status(page, 'Pay now')).toBeVisible()

  await button(page, 'QV chat').click()
  const chat = page.getByRole('dialog', { name: 'Chat' })
  await chat.getByRole('textbox').fill('Just a minute')
  await chat.getByRole('button', { name: 'Send' }).click()
  await expect(chat.getByText('Just a minute')).toBeVisible()
  // Back closes the chat alone, and nothing below it.
  await page.goBack()
  await expect(chat).toBeHidden()
  await button(page, 'Paid').click()
  await button(page, 'Yes, paid').click()

  await expect(status(merchant, 'Release the coins')).toBeVisible()
  await button(merchant, 'Release').click()
  await button(merchant, 'Release').click()
  await merchant.getByLabel('Fund password', { exact: true }).fill('123456')
  await button(merchant, 'Submit').click()
  await expect(status(merchant, 'Completed')).toBeVisible()
  await expect(status(page, 'Completed')).toBeVisible()
  await merchant.close()
})
