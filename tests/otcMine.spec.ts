import { expect, type Page } from '@playwright/test'
import { control, signIn } from './signIn'
import { test } from './story'

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).last()
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true })
const status = (page: Page, name: string) => page.getByRole('button', { name: new RegExp(`^Order.*${name}`) })

async function openMarket(page: Page): Promise<void> {
  await page.goto('/')
  await signIn(page, 'full')
  await page.getByRole('tab', { name: 'Trade' }).click()
  await button(page, 'C2C').click()
  await button(page, 'Got it').click()
  // Until the notice is gone from the screen, it takes the taps.
  await expect(page.getByText('Got it')).toHaveCount(0)
}

/** By the authenticator, or by a code that is sent. */
async function prove(page: Page, by: 'authenticator' | 'code'): Promise<void> {
  await field(page, 'Fund password').fill('123456')
  if (by === 'code') {
    await button(page, 'Get code').click()
    await field(page, 'SMS or email code').fill('111111')
  } else await page.getByRole('textbox', { name: /uthenticator/ }).fill('222222')
  await button(page, 'Submit').click()
}

test('somebody becomes a merchant, puts up an offer, and serves a buyer who comes', async ({ page }) => {
  await openMarket(page)
  await button(page, 'More').click()
  await button(page, 'P2P profile').click()
  await button(page, 'Payment accounts').click()
  await button(page, 'Add an account').click()
  await button(page, 'Bank transfer').click()
  await expect(field(page, 'Name')).toHaveValue('Li Ming')
  await field(page, 'Account number').fill('6225 0000 1111')
  await field(page, 'Branch').fill('Main street')
  await expect(button(page, 'Save')).toBeDisabled()
  await field(page, 'Bank').click()
  await button(page, '招商银行').click()
  await button(page, 'Save').click()
  await prove(page, 'code')
  await expect(page.getByText('6225 0000 1111')).toBeVisible()
  await page.goBack()

  await button(page, 'Become a merchant').click()
  await button(page, /^Ordinary merchant/).click()
  await page.getByText('I have read and accept').click()
  await button(page, 'Become a merchant').click()
  await expect(page.getByText('You are a merchant now')).toBeVisible()
  await button(page, /^Ordinary merchant/).click()
  await expect(page.getByText('You can put up offers')).toBeVisible()
  for (const next of ['Ranked first', 'Contact details', 'Certified only']) {
    await page.goBack()
    await expect(page.getByText(next).first()).toBeVisible()
  }

  await button(page, 'More').click()
  await button(page, 'My offers').click()
  await button(page, 'Add').click()
  await page.getByRole('tab', { name: 'I sell' }).last().click()
  await button(page, 'DQ').click()
  await button(page, 'USDT').click()
  await field(page, 'Amount').fill('100')
  await field(page, 'Price').fill('8.1')
  await field(page, 'Smallest trade').fill('200')
  await field(page, 'Largest trade').fill('800')
  await button(page, /^You receive by/).click()
  await page.getByText('6225 0000 1111').click()
  await button(page, 'Confirm').click()
  await button(page, 'Publish').click()
  await prove(page, 'authenticator')
  await page.getByRole('tab', { name: 'I sell' }).last().click()
  await expect(page.getByRole('article').filter({ hasText: 'USDT/CNY' })).toContainText('8.1')

  await control(page, 'clock', { advance: 10_000 })
  await page.goBack()
  await button(page, 'My orders').click()
  await page.getByText('On my offers').click()
  await page.getByRole('button', { name: /Sell USDT\/CNY/ }).click()
  await expect(status(page, 'New order')).toBeVisible()
  await button(page, 'Accept').click()
  await expect(status(page, 'Waiting for payment')).toBeVisible()
  await control(page, 'clock', { advance: 8000 })
  await expect(status(page, 'Release the coins')).toBeVisible()
})

test('a seller who was not paid appeals with a photo, and gets the coins back', async ({ page }) => {
  await openMarket(page)
  await button(page, 'My orders').click()
  await page.getByRole('button', { name: /Sell ETH\/CNY Paid.*4000/ }).click()
  await button(page, 'Appeal').click()
  await button(page, /^Reason/).click()
  await button(page, 'Not paid').click()
  await field(page, 'What happened').fill('Nothing has come')
  const photo = { name: 'proof.png', mimeType: 'image/png', buffer: await page.screenshot() }
  const choosing = page.waitForEvent('filechooser')
  await button(page, 'Add a picture').click()
  await button(page, 'Choose from album').click()
  await (await choosing).setFiles(photo)
  await expect(button(page, 'Proof 1')).toBeVisible()
  await button(page, 'Send a statement').click()
  await expect(status(page, 'Under appeal')).toBeVisible()
  await button(page, 'View appeal').click()
  await expect(page.getByText('Nothing has come')).toBeVisible()
  await button(page, 'Proof 1').click()
  await expect(page.getByRole('img', { name: 'Proof 1' })).toBeVisible()
  // A tap closes it.
  await button(page, 'Proof 1').click()
  await page.goBack()
  await control(page, 'clock', { advance: 120_000 })
  await expect(status(page, 'Cancelled')).toBeVisible()
})
