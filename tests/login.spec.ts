import { expect, type Page } from '@playwright/test'
import { control, signIn } from './signIn'
import { test } from './story'

const tab = (page: Page, name: string) => page.getByRole('tab', { name })
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const field = (page: Page, name: string) => page.getByLabel(name, { exact: true })

/** Goes to the log-in page by way of a tab that needs a session, and fills it in. */
async function fillIn(page: Page, name: string, password = 'Passw0rd!'): Promise<void> {
  await page.goto('/')
  await tab(page, 'Assets').click()
  await field(page, 'Email').fill(`${name}@example.com`)
  await field(page, 'Email').press('Enter')
  await expect(field(page, 'Password')).toBeFocused()
  await page.keyboard.type(password)
}

async function expectSignedIn(page: Page): Promise<void> {
  await expect(page.getByRole('heading', { name: 'Sign in' })).toHaveCount(0)
  await tab(page, 'Assets').click()
  await expect(tab(page, 'Assets')).toHaveAttribute('aria-selected', 'true')
}

test('a lost connection and a wrong password leave the form as it is; the session outlives the client', async ({
  page,
  context,
}) => {
  await fillIn(page, 'full', 'wrong')
  await context.setOffline(true)
  await button(page, 'Sign in').click()
  await expect(page.getByText('No connection')).toBeVisible()
  await context.setOffline(false)
  await button(page, 'Sign in').click()
  await expect(page.getByText('Wrong account or password')).toBeVisible()
  await expect(field(page, 'Email')).toHaveValue('full@example.com')
  await field(page, 'Password').fill('Passw0rd!')
  await page.keyboard.press('Enter')
  await expectSignedIn(page)
  await page.reload()
  await expectSignedIn(page)
})

test('who closes the page meanwhile stays signed out; a sign-in in another window closes it', async ({
  page,
  context,
}) => {
  await fillIn(page, 'full')
  let answer = () => {}
  const left = new Promise<void>((resolve) => {
    answer = resolve
  })
  await page.route(/loginV2$/, (route) => left.then(() => route.continue()))
  const asked = page.waitForRequest(/loginV2$/)
  await button(page, 'Sign in').click()
  await asked
  await button(page, 'Close').click()
  const answered = page.waitForResponse(/loginV2$/)
  answer()
  await answered
  await tab(page, 'Assets').click()
  const title = page.getByRole('heading', { name: 'Sign in' })
  await expect(title).toBeVisible()
  const other = await context.newPage()
  await other.goto('/')
  await expect(tab(other, 'Home')).toBeVisible()
  await signIn(other)
  await page.bringToFront()
  await expect(title).toHaveCount(0)
})

test('a captcha comes when the exchange asks for it; a double tap sends once', async ({ page }) => {
  const sent: string[] = []
  page.on('request', (request) => request.url().endsWith('/loginV2') && sent.push(request.url()))
  await fillIn(page, 'captcha')
  await button(page, 'Sign in').dblclick()
  // It leaves with the tap, so nobody can see it ticked.
  await page.getByLabel('I am not a robot').click()
  await expectSignedIn(page)
  expect(sent).toHaveLength(2)
})

test('a new device needs more proofs; a wrong code costs none of them', async ({ page }) => {
  await fillIn(page, 'device')
  await button(page, 'Sign in').click()
  await button(page, 'Get code').click()
  await expect(button(page, 'Get code')).toBeHidden()
  await field(page, 'Fund password').fill('123456')
  await field(page, 'SMS or email code').fill('000000')
  await expect(button(page, 'Submit')).toBeDisabled()
  await field(page, 'Authenticator code').fill('222222')
  await button(page, 'Submit').click()
  await expect(page.getByText('This code is wrong')).toBeVisible()
  await expect(field(page, 'Fund password')).toHaveValue('123456')
  await field(page, 'SMS or email code').fill('111111')
  await button(page, 'Submit').click()
  await expectSignedIn(page)
})

test('the second step sends its code by itself, and afterwards offers an authenticator', async ({ page }) => {
  await fillIn(page, 'sms')
  await button(page, 'Sign in').click()
  await expect(page.getByText(/^1[12]\ds$/)).toBeVisible()
  await field(page, 'SMS or email code').fill('111111')
  await button(page, 'Submit').click()
  await button(page, 'Not now').click()
  await expectSignedIn(page)
})

test('a Google account signs in', async ({ page }) => {
  await page.goto('/')
  await tab(page, 'Assets').click()
  await button(page, 'Continue with Google').click()
  await page.getByText('full@example.com').click()
  await expectSignedIn(page)
})

test('a phone number from another country', async ({ page }) => {
  await page.goto('/')
  await tab(page, 'Assets').click()
  await button(page, 'Use phone').click()
  await field(page, 'Phone number').fill('416 555 0100 99')
  await expect(field(page, 'Phone number')).toHaveValue('41655501009')
  await button(page, '+001').click()
  await page.getByPlaceholder('Country or code').fill('việt')
  await page.getByRole('button', { name: 'Viet Nam +84' }).click()
  await expect(button(page, '+84')).toBeVisible()
  await expect(field(page, 'Phone number')).toHaveValue('')
  await field(page, 'Phone number').fill('900000001')
  await field(page, 'Password').fill('Passw0rd!')
  await button(page, 'Sign in').click()
  await expectSignedIn(page)
})

test('a scanned code lets another client in', async ({ page }) => {
  await control(page, 'scanLogin', { code: 'a code', isNew: true })
  await page.goto('/')
  await expect(page.getByRole('tab')).toHaveCount(5)
  await signIn(page)
  await page.goto(`/?link=${encodeURIComponent('https://www.example.org/mobile/app?m=login&qrcode=a%20code')}`)
  await expect(page.getByRole('heading', { name: 'Is it you signing in?' })).toBeVisible()
  await expect.poll(() => control(page, 'scanLogin', { code: 'a code' })).toBe('scanned')
  await button(page, 'Confirm').click()
  await expect(page.getByRole('heading', { name: 'Is it you signing in?' })).toHaveCount(0)
  expect(await control(page, 'scanLogin', { code: 'a code' })).toBe('confirmed')
})

test("a scanned code lets in the chat's web page", async ({ page }) => {
  await page.goto('/')
  await signIn(page)
  await control(page, 'scanLogin', { code: 'abc', isNew: true })
  await page.goto(`/?link=${encodeURIComponent('https://www.example.org/chat?qrcode=h5_login&id=abc')}`)
  await expect.poll(() => control(page, 'scanLogin', { code: 'abc' })).toBe('scanned')
  await page.getByRole('dialog').getByRole('button', { name: 'Sign in' }).click()
  await expect.poll(() => control(page, 'scanLogin', { code: 'abc' })).toBe('confirmed')
})
