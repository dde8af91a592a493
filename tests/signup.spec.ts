import { expect, type Page } from '@playwright/test'
import { control, untilStored } from './signIn'
import { test } from './story'

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true })

async function passCaptcha(page: Page): Promise<void> {
  await page.getByRole('checkbox', { name: 'I am not a robot' }).check()
}

test('a new user signs up, forgets the password, and signs in with another one', async ({ page }) => {
  const email = `someone${Date.now()}@example.com`
  await page.goto('/')
  await page.getByRole('tab', { name: 'Assets' }).click()
  await button(page, 'Sign up').click()
  await expect(page.getByRole('heading', { name: 'Sign up' })).toBeVisible()
  await field(page, 'Email').fill(email)
  await field(page, 'Password').fill('Secret-1')
  await field(page, 'Password').press('Enter')
  await passCaptcha(page)

  // A mistyped code stays to be mended, and a lost connection costs nothing either.
  const code = field(page, 'Code from the email')
  await code.fill('111112')
  await code.press('Enter')
  await expect(page.getByText('This code is wrong')).toBeVisible()
  await expect(code).toHaveValue('111112')
  await code.fill('111111')
  await control(page, 'trouble', { as: 'status', method: 'registerV2' })
  await code.press('Enter')
  await expect(page.getByText('No connection')).toBeVisible()
  const asked: string[] = []
  page.on('request', (request) => asked.push(request.url()))
  await code.press('Enter')
  await page.keyboard.press('Enter')
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible()
  expect(asked.filter((url) => url.endsWith('/registerV2'))).toHaveLength(1)

  // The exchange ends the session, once it is stored, and a new start learns of it.
  await untilStored(page)
  await page.goto('about:blank')
  await control(page, 'trouble', { as: 'refuse', method: 'getUserInfo', code: '1003', message: 'Sign in again' })
  await page.goto('/')
  await button(page, 'Forgot password?').click()
  await expect(page.getByRole('heading', { name: 'Reset password' })).toBeVisible()
  await field(page, 'Email').fill(email)
  await button(page, 'Get code').click()
  await passCaptcha(page)
  await field(page, `Code sent to ${email}`).fill('111111')
  await field(page, 'New password').fill('Secret-2')
  await button(page, 'Next').click()
  await expect(page.getByText('Password reset.')).toBeVisible()
  await expect(page.getByRole('heading', { name: 'Sign in' })).toBeVisible()

  await field(page, 'Email').fill(email)
  await field(page, 'Password').fill('Secret-2')
  await field(page, 'Password').press('Enter')
  const assets = page.getByRole('tab', { name: 'Assets' })
  await assets.click()
  await expect(assets).toHaveAttribute('aria-selected', 'true')
})
