import { expect, type Page } from '@playwright/test'
import { control, signIn } from './signIn'
import { test } from './story'

// Or each tap waits until the page has slid into its place.
test.use({ contextOptions: { reducedMotion: 'reduce' } })

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
const field = (page: Page, name: string) => page.getByLabel(name, { exact: true })
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true })

test('a new user makes the account complete, and signs out elsewhere', async ({ page, browser, baseURL }) => {
  // Where the security centre has no window of its own.
  await page.goto('/?platform=ios')
  await expect(page.getByRole('tab')).toHaveCount(5)
  await signIn(page, 'new')
  await button(page, 'Account').click()
  await button(page, 'Security').click()
  const strength = page.getByRole('img', { name: /\/ 4$/ })
  await expect(strength).toHaveAccessibleName('1 / 4')

  await button(page, /^Fund password/).click()
  await field(page, 'Fund password').fill('135790')
  await field(page, 'Repeat the password').fill('135790')
  await button(page, 'Get code').click()
  await field(page, 'SMS or email code').fill('000000')
  await button(page, 'Submit').click()
  await expect(page.getByText('This code is wrong')).toBeVisible()
  await expect(field(page, 'Fund password')).toHaveValue('135790')
  await field(page, 'SMS or email code').fill('111111')
  await button(page, 'Submit').click()
  await expect(strength).toHaveAccessibleName('2 / 4')

  await button(page, /^Authenticator/).click()
  await expect(field(page, 'Secret key')).toHaveValue(/^[A-Z2-7]{16}$/)
  await button(page, 'Get code').click()
  await field(page, 'SMS or email code').fill('111111')
  await field(page, 'Google Authenticator').fill('222222')
  await button(page, 'Submit').click()
  await expect(strength).toHaveAccessibleName('3 / 4')

  await button(page, /^Phone/).click()
  await field(page, 'Phone number').fill('13900000009')
  await button(page, 'Get code').first().click()
  await field(page, 'Code sent to 13****009').fill('111111')
  await button(page, 'Get code').click()
  await field(page, 'Code sent to ne***@***.com').fill('111111')
  await field(page, 'Google Authenticator').fill('222222')
  await field(page, 'Fund password').fill('135790')
  await button(page, 'Submit').click()
  await expect(strength).toHaveAccessibleName('4 / 4')

  const other = await (await browser.newContext({ baseURL })).newPage()
  await other.goto('/')
  await other.getByRole('tab', { name: 'Assets' }).click()
  await field(other, 'Email').fill('new@example.com')
  await field(other, 'Password').fill('Passw0rd!')
  await button(other, 'Sign in').click()
  await expect(heading(other, 'Sign in')).toHaveCount(0)
  await button(page, 'Devices').click()
  await expect(page.getByText('Chrome')).toBeVisible()
  await button(page, 'Edit').click()
  await button(page, 'Remove device Chrome').click()
  await button(page, 'Confirm').click()
  await expect(page.getByText('Chrome')).toHaveCount(0)
  await other.reload()
  await expect(heading(other, 'Sign in')).toBeVisible()
  await page.goBack()
  await page.goBack()

  await button(page, 'Not verified').click()
  await button(page, 'Choose a country or region').click()
  await page
    .getByRole('button', { name: /^China/ })
    .first()
    .click()
  await field(page, 'Full name').fill('Ann')
  await field(page, 'Document number').fill('110101199003078515')
  await button(page, 'Next').click()
  const photo = { name: 'id.png', mimeType: 'image/png', buffer: await page.screenshot() }
  for (const side of ['front', 'back']) {
    const choosing = page.waitForEvent('filechooser')
    await button(page, `Identity card ${side}`).click()
    await (await choosing).setFiles(photo)
    await expect(button(page, `Identity card ${side}`).locator('img')).toBeVisible()
  }
  await control(page, 'trouble', { as: 'status', method: 'many' })
  await button(page, 'Submit').click()
  await expect(page.getByText('No connection')).toBeVisible()
  await button(page, 'Submit').click()
  await expect(heading(page, 'Under review')).toBeVisible()

  await control(page, 'verify', { name: 'new', status: 2 })
  await page.goBack()
  await button(page, 'Account').click()
  await button(page, 'Verified').click()
  await expect(page.getByText('11***15')).toBeVisible()
})
