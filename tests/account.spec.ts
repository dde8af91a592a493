import { expect, type Page } from '@playwright/test'
import { signIn } from './signIn'
import { test } from './story'

const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()

async function openCentre(page: Page): Promise<void> {
  await page.goto('/')
  await tap(page, 'Account')
}

test('a new user gets a face and a name, and goes over to another account and back', async ({ page }) => {
  await openCentre(page)
  await expect(page.getByText('Security')).toBeHidden()
  await signIn(page, 'white')
  await signIn(page, 'new')
  await page.getByText('ne***@***.com').click()

  await page.getByRole('button', { name: 'Avatar' }).click()
  const photo = { name: 'me.png', mimeType: 'image/png', buffer: await page.screenshot() }
  const choosing = page.waitForEvent('filechooser')
  await tap(page, 'Choose from album')
  await (await choosing).setFiles(photo)
  await page.getByRole('slider').fill('2')
  await tap(page, '✓')
  await expect(page.getByRole('button', { name: 'Avatar' }).locator('img')).toHaveJSProperty('naturalWidth', 800)

  await page.getByRole('button', { name: 'Nickname' }).click()
  await page.getByRole('textbox', { name: 'Nickname' }).fill('Ann')
  await tap(page, 'Save')
  await expect(page.getByText('Ann', { exact: true })).toBeVisible()

  await tap(page, 'Switch account')
  await tap(page, 'white@example.com')
  await expect(page.getByRole('button', { name: 'new@example.com' })).toBeVisible()
  await page.goBack()
  await expect(page.getByRole('main').getByText('white@example.com')).toBeVisible()
  await expect(page.getByText('Ann', { exact: true })).toBeHidden()
  await expect(page.getByRole('button', { name: 'Avatar' }).locator('img')).toHaveCount(0)
  await tap(page, 'Switch account')
  await tap(page, 'new@example.com')
  await expect(page.getByRole('button', { name: 'white@example.com' })).toBeVisible()
  await page.goBack()
  await expect(page.getByText('Ann', { exact: true })).toBeVisible()

  await tap(page, 'Sign out')
  await tap(page, 'Confirm')
  await expect(page.getByText('Sign in or sign up')).toBeVisible()
})

test('an answer that comes while the left page still slides away changes nothing', async ({ page }) => {
  await openCentre(page)
  await signIn(page, 'white')
  await signIn(page, 'new')
  await page.getByText('ne***@***.com').click()
  await tap(page, 'Switch account')
  const other = page.getByRole('button', { name: 'white@example.com', exact: true })
  await expect(other).toBeVisible()

  let answer = () => {}
  const left = new Promise<void>((resolve) => {
    answer = resolve
  })
  await page.route(/getUserInfo/, async (route) => {
    await left
    await route.continue()
  })
  const asked = page.waitForRequest(/getUserInfo/)
  await other.click()
  await asked
  await tap(page, 'Back')
  answer()
  await page.waitForResponse(/getUserInfo/)
  await tap(page, 'Switch account')
  await expect(other).toBeVisible()
})

test('what is set in one window holds at once in the other, and after the next start', async ({ page, context }) => {
  const other = await context.newPage()
  for (const window of [other, page]) {
    // A window in the background draws no frames, so its taps are slow.
    await window.bringToFront()
    await openCentre(window)
    await tap(window, 'Settings')
  }
  const root = other.locator('html')
  await tap(page, 'Price colours')
  await tap(page, 'Green up, red down')
  await expect(root).toHaveAttribute('data-trend', 'green-up')
  await page.goBack()
  await page.getByRole('button', { name: 'Appearance' }).click()
  await tap(page, 'Light')
  await expect(other.getByText('Light')).toBeVisible()
  await page.goBack()
  await page.getByRole('button', { name: 'Language' }).click()
  await tap(page, 'Tiếng Việt')
  await expect(other.getByRole('heading', { name: 'Cài đặt' })).toBeVisible()
  await expect(page.getByRole('heading', { name: 'Ngôn ngữ' })).toBeVisible()

  await other.reload()
  await expect(other.getByRole('tab', { name: 'Trang chủ' })).toBeVisible()
  await expect(root).toHaveAttribute('data-trend', 'green-up')
  await expect(root).toHaveCSS('color-scheme', 'light')
})

test('chat messages are announced where the phone allows it', async ({ page }) => {
  await openCentre(page)
  await signIn(page)
  await tap(page, 'Settings')
  await tap(page, 'Push notifications')
  const phone = page.getByRole('switch', { name: 'Allow notifications' })
  const chat = page.getByRole('switch', { name: 'Chat messages' })
  await expect(chat).toBeChecked()
  await chat.click()
  await expect(chat).not.toBeChecked()

  // In the phone's own settings.
  const allowed = page.getByRole('checkbox')
  await phone.click()
  await expect(allowed).toBeChecked()
  await page.keyboard.press('Escape')
  await expect(phone).toBeChecked()
  await phone.click()
  await allowed.uncheck()
  await page.keyboard.press('Escape')
  await expect(phone).not.toBeChecked()
  await chat.click()
  await expect(allowed).toBeVisible()
})
