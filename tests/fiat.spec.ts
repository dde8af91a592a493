import { expect, type Page } from '@playwright/test'
import { control, signIn } from './signIn'
import { test } from './story'

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last()

/** As a banner or an entry of the home page does it. */
async function openPurchase(page: Page, user = 'full'): Promise<void> {
  await page.goto('/')
  await signIn(page, user)
  await page.getByRole('button', { name: 'More' }).click()
  await page.getByText('Buy by card').click()
  await page.getByRole('textbox', { name: 'Spend' }).fill('500')
}

test('dollars that go by wire: the order, where to send them, and the records', async ({ page }) => {
  await openPurchase(page)
  await page.getByRole('button', { name: /^Wire transfer/ }).click()
  await expect(page.getByText('495.04')).toBeVisible()
  await button(page, 'Continue').click()
  await expect(page.getByRole('heading', { name: 'Waiting for your transfer' })).toBeVisible()
  await expect(page.getByRole('button', { name: /^To send 500 USD/ })).toBeVisible()
  await expect(page.getByRole('button', { name: /^SWIFT EXMPUS33/ })).toBeVisible()
  await page.goBack()
  await button(page, 'Purchases').click()
  await control(page, 'trouble', { as: 'refuse', method: 'getUserDetail' })
  await page.getByRole('button', { name: /USDT for dollars.*495.04/ }).click()
  await expect(page.getByRole('heading', { name: 'Waiting for your transfer' })).toBeVisible()
  // Whose account it must come from, though that was not known at once.
  await expect(page.getByText(/bank account of \w/)).toBeVisible()
})

test('a card: another partner, his price, and his page, which learns nothing of the user', async ({ page }) => {
  await openPurchase(page)
  await page.getByRole('button', { name: /^Visa&Master/ }).click()
  await page.getByRole('button', { name: /^Simplex/ }).click()
  await page.getByRole('checkbox').click()
  await button(page, 'Continue').click()
  await expect(page.getByText('Ask for the price first')).toBeVisible()
  await button(page, 'Tap for the price').click()
  await expect(button(page, 'Tap for the price')).toBeHidden()
  await button(page, 'Continue').click()
  const partner = page.frameLocator('iframe')
  const heading = partner.getByRole('heading', { name: 'Payment' }).first()
  await expect(heading).toBeVisible()
  const asked = heading.evaluate(
    () =>
      new Promise((resolve) => {
        Object.assign(window, { take: resolve })
        const { QVAPP } = window as unknown as { QVAPP: { postMessage(text: string): void } }
        QVAPP.postMessage(JSON.stringify({ method: 'getQVUserInfo', callback: 'take' }))
        setTimeout(resolve, 500, 'nothing')
      }),
  )
  expect(await asked).toBe('nothing')
  const address = new URL((await page.locator('iframe').getAttribute('src')) ?? '')
  expect(Object.fromEntries(address.searchParams)).toMatchObject({ amount: '500', source: 'USD', target: 'USDT' })
})

test('a bank card: the partner opens only for who has read the disclaimer', async ({ page }) => {
  await openPurchase(page)
  await page.getByRole('button', { name: /^Bank card/ }).click()
  await button(page, 'Buy coins').click()
  await button(page, 'Buy').click()
  await page.getByRole('checkbox').click()
  await button(page, 'Buy').click()
  await expect(page.frameLocator('iframe').getByText('Legend Trading: qv, en')).toBeVisible()
})

test('the wallet buys USDT for yuan in one step, up to the order', async ({ page }) => {
  await page.goto('/')
  await signIn(page, 'contest')
  await page.getByRole('tab', { name: 'Assets' }).click()
  await page.getByRole('button', { name: 'Deposit' }).first().click()
  await page.getByRole('button', { name: /RMB/ }).click()
  await page.getByRole('textbox', { name: /^Amount/ }).fill('700')
  await page.getByRole('button', { name: /^To wallet/ }).click()
  await button(page, 'Perpetual').click()
  await button(page, 'Buy').click()
  await expect(page.getByRole('textbox', { name: 'Money' })).toHaveValue('700')
  await expect(page.getByRole('button', { name: /^To wallet.*Perpetual/ }).last()).toBeVisible()
  await button(page, 'Place order').click()
  await expect(page.getByRole('button', { name: /^Order.*Waiting for the merchant/ })).toBeVisible()
})
