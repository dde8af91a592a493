import { expect, type Page } from '@playwright/test'
import { signIn } from './signIn'
import { test } from './story'

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).last()
const offers = (page: Page) => page.getByRole('article').filter({ visible: true })

async function openMarket(page: Page, name: string): Promise<void> {
  await page.goto('/')
  await signIn(page, name)
  await page.getByRole('tab', { name: 'Trade' }).click()
  await button(page, 'C2C').click()
  await button(page, 'Got it').click()
  // Until the notice is gone from the screen, it takes the taps.
  await expect(page.getByText('Got it')).toHaveCount(0)
}

test('offers are narrowed by money, merchant and fiat', async ({ page }) => {
  await openMarket(page, 'full')
  await expect(page.getByRole('button', { name: 'Sell', exact: true }).first()).toHaveAttribute('aria-pressed', 'true')
  await expect(offers(page)).toHaveText([/shop3/, /shop2/, /shop3/, /shop4/])
  await button(page, 'Amount').click()
  await button(page, '500').click()
  await button(page, 'Apply').click()
  await expect(offers(page)).toHaveText([/shop3/, /shop2/, /shop3/])
  await page.getByRole('switch', { name: 'Certified only' }).first().click()
  await expect(offers(page)).toHaveText([/shop3/, /shop3/])

  await page.getByRole('button', { name: /^Choose a currency/ }).click()
  await button(page, /^HK\$/).click()
  await expect(offers(page).first()).toContainText('HK$')
  await expect(offers(page)).toHaveText([/shop3/, /shop2/, /shop3/, /shop4/])
})

test('an amount is bought at once, from another merchant than the first', async ({ page }) => {
  await openMarket(page, 'contest')
  await button(page, 'P2P').click()
  await button(page, /^Express/).click()
  await page.getByRole('button', { name: 'Buy', exact: true }).first().click()
  await page.getByRole('textbox', { name: 'Spend' }).fill('300')
  await button(page, 'Buy without fees').click()
  await button(page, 'FPS').click()
  // Nobody takes that: the user may look around.
  await button(page, 'Cancel').click()
  await page.getByRole('textbox', { name: 'Spend' }).fill('1200')
  await button(page, 'Buy without fees').click()
  await button(page, 'Alipay').click()
  await expect(page.getByRole('textbox', { name: 'Money' })).toHaveValue('1200')
  await page.getByRole('textbox', { name: 'Money' }).fill('400')
  await button(page, 'Other offers').click()
  await button(page, /500-/).click()
  await button(page, 'Confirm').click()
  await expect(page.getByRole('textbox', { name: 'Money' })).toHaveValue('500')
  await expect(button(page, /^Pay with/)).toContainText('Alipay')
  await button(page, 'Place order').click()
  await expect(page.getByRole('button', { name: /^Order.*Waiting for the merchant/ })).toBeVisible()
  await expect(page.getByText(/500/).filter({ visible: true }).first()).toBeVisible()
})

test('a seller picks where the money goes', async ({ page }) => {
  await openMarket(page, 'full')
  await offers(page).filter({ hasText: 'shop2' }).getByRole('button', { name: 'Sell' }).click()
  await button(page, /^Receive by/).click()
  await page.getByRole('checkbox', { name: /@/ }).click()
  await button(page, 'Confirm').click()
  await expect(button(page, /^Receive by/)).toContainText('Alipay')
})

test('a merchant blocks a customer, reports him, and forgives', async ({ page }) => {
  await openMarket(page, 'shop3')
  await offers(page)
    .filter({ hasText: 'shop2' })
    .getByRole('button', { name: /^shop2/ })
    .click()
  await button(page, 'Block').click()
  await button(page, 'Confirm').click()
  await expect(button(page, 'Unblock')).toBeVisible()
  await button(page, 'Report').click()
  await page.getByRole('textbox', { name: 'What happened' }).fill('He never paid')
  await page.getByRole('textbox', { name: 'How we reach you' }).fill('13800000000')
  await expect(button(page, 'Submit')).toBeDisabled()
  const photo = { name: 'proof.png', mimeType: 'image/png', buffer: await page.screenshot() }
  const choosing = page.waitForEvent('filechooser')
  await button(page, 'Add a picture').click()
  await button(page, 'Choose from album').click()
  await (await choosing).setFiles(photo)
  await button(page, 'Submit').click()
  await expect(page.getByText('We will look into it')).toBeVisible()
  await button(page, 'Unblock').click()
  await button(page, 'Confirm').click()
  await expect(button(page, 'Block')).toBeVisible()
})
