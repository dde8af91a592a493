import { expect } from '@playwright/test'
import { signIn } from './signIn'
import { test } from './story'

test('the home page: functions, an announcement, and a market that it leads to', async ({ page }) => {
  await page.goto('/')
  await expect(page.getByRole('button', { name: 'Trading contest' })).toBeVisible()
  await expect(page.getByRole('button', { name: /^Contest/ })).toBeVisible()
  await page.getByRole('button', { name: 'More' }).click()
  await expect(page.getByRole('heading', { name: 'Earning' })).toBeVisible()
  await page.getByRole('button', { name: 'Back' }).click()

  await page.getByRole('button', { name: 'NEW can be traded soon' }).click()
  await expect(page.frameLocator('iframe').getByText('The market NEW/USDT opens soon')).toBeVisible()
  await page.getByRole('button', { name: 'Back' }).click()

  await page.getByRole('button', { name: 'Spot' }).click()
  await expect(page.getByRole('tab', { name: 'Trade' })).toHaveAttribute('aria-selected', 'true')
  await expect(page.getByText('BTC/USDT').filter({ visible: true }).first()).toBeVisible()
})

test('the reminder to sign up goes with the first session; later there is a short way back in', async ({ page }) => {
  await page.goto('/')
  const reminder = page.getByRole('button', { name: 'Sign up or sign in' })
  await expect(reminder).toBeVisible()
  await signIn(page, 'white')
  await expect(reminder).toHaveCount(0)
  await page.evaluate(() => localStorage.removeItem('#forever#wasLogin'))
  await page.goto('/?tampered')
  await expect(page.getByText('This phone is rooted')).toBeVisible()
})

test('a home page that could not be loaded fills as soon as there is a network', async ({ page }) => {
  await page.route('**/gateway/**', (route) => route.abort())
  await page.goto('/')
  await expect(page.getByRole('button', { name: 'More' })).toBeVisible()
  await page.unroute('**/gateway/**')
  await page.evaluate(() => dispatchEvent(new Event('online')))
  await expect(page.getByRole('button', { name: 'Spot' })).toBeVisible()
})

test('an invitation needs a session, and is saved as a picture that bears the code', async ({ page }) => {
  await page.goto('/')
  const open = page.getByRole('button', { name: 'Rebates' })
  await open.click()
  await expect(page.getByRole('button', { name: 'Sign in', exact: true })).toBeVisible()
  await page.reload()
  await signIn(page)
  await open.click()
  await expect(page.getByText('QV10001')).toBeVisible()
  await expect(page.getByRole('img', { name: 'https://www.example.org/en/register?ref=QV10001' })).toBeVisible()
  await page.getByRole('button', { name: 'Share' }).click()
  const saving = page.waitForEvent('download')
  await page.getByRole('button', { name: 'Save' }).click()
  await Promise.all([saving, expect(page.getByText('Picture saved to your album')).toBeVisible()])
  await page.getByRole('button', { name: 'Chat' }).click()
  await expect(page.getByRole('dialog', { name: 'Chat' })).toBeVisible()
})
