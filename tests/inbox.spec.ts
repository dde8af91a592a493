import { expect, type Page } from '@playwright/test'
import { control, signIn } from './signIn'
import { test } from './story'

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name })

test('a notice that a deposit has arrived is read, leads on, and stays deleted', async ({ page }) => {
  await page.goto('/')
  await expect(page.getByRole('tab')).toHaveCount(5)
  await signIn(page, 'sms')
  const id = await control(page, 'deposit', { name: 'sms', coin: 'USDT', amount: 77 })
  await control(page, 'deposit', { id, status: 2 })
  await button(page, 'Account').click()
  await button(page, 'Notifications').click()
  const deposit = button(page, /Your deposit of 77 USDT has arrived/)
  await expect(deposit.getByRole('img', { name: 'Unread' })).toBeVisible()

  await deposit.click()
  await expect(page.frameLocator('iframe').getByText('Your deposit of 77 USDT has arrived.')).toBeVisible()
  await button(page, 'See more').click()
  await expect(page.getByRole('heading', { name: /Deposit/ })).toBeVisible()
  await page.goBack()
  await page.goBack()
  await expect(deposit.getByRole('img')).toHaveCount(0)

  await deposit.click({ delay: 700 })
  await page.getByRole('dialog').getByRole('button', { name: 'Confirm' }).click()
  await expect(deposit).toHaveCount(0)
  await expect(button(page, /A new device/).first()).toBeVisible()

  await page.reload()
  await button(page, 'Account').click()
  await button(page, 'Notifications').click()
  await expect(button(page, /A new device/).first()).toBeVisible()
  await expect(deposit).toHaveCount(0)
  await page.getByRole('button', { name: 'More', exact: true }).click()
  await button(page, 'Delete all').click()
  await expect(page.getByText('Nothing here yet')).toBeVisible()
})
