import { readFile } from 'node:fs/promises'
import { expect, type Page } from '@playwright/test'
import { openMessages } from './messages'
import { test } from './story'

const open = (page: Page, option: string) =>
  page
    .getByRole('button', { name: 'More' })
    .click()
    .then(() => page.getByRole('button', { name: option }).click())

test('who scans a card finds a new friend, and both have each other among their contacts', async ({
  page,
  browser,
}) => {
  await openMessages(page, 'full')
  await open(page, 'Share my card')
  await expect(page.getByRole('img', { name: /qrcode=10001/ })).toBeVisible()
  await page.getByRole('button', { name: 'More' }).last().click()
  const saving = page.waitForEvent('download')
  await page.getByRole('button', { name: 'Save the picture' }).click()
  const card = await readFile(await (await saving).path())
  await expect(page.getByText('Saved to your photos')).toBeVisible()
  await page.goBack()

  const other = await browser.newPage()
  await openMessages(other, 'shop3')
  await open(other, 'Scan')
  const choosing = other.waitForEvent('filechooser')
  await other.getByRole('button', { name: 'Album' }).click()
  await (await choosing).setFiles({ name: 'card.png', mimeType: 'image/png', buffer: card })
  await other.getByRole('button', { name: 'Add as a friend' }).click()
  await other.getByRole('dialog', { name: 'You are friends now' }).getByRole('button').click()
  await other.getByRole('button', { name: 'Contacts' }).click()
  await expect(other.getByRole('button', { name: 'full' })).toBeVisible()
  await other.close()

  await page.getByRole('button', { name: 'Contacts' }).click()
  await page.getByRole('button', { name: 'shop3' }).click()
  await page.getByRole('button', { name: 'Remove from friends' }).click()
  await page.getByRole('dialog', { name: 'You are no longer friends' }).getByRole('button').click()
  await expect(page.getByRole('button', { name: 'shop3' })).toHaveCount(0)
})

test('a group begins with friends and customers, and all of them find it', async ({ page, browser }) => {
  await openMessages(page, 'full')
  await open(page, 'New group')
  await page.getByRole('button', { name: 'white' }).click()
  await page.getByRole('tab', { name: 'Customers' }).click()
  await page.getByRole('button', { name: 'review' }).click()
  await page.getByRole('button', { name: 'Done' }).click()
  await expect(page.getByText('full, white, review')).toBeVisible()

  const other = await browser.newPage()
  await openMessages(other, 'white')
  await other.getByRole('button', { name: 'Contacts' }).click()
  await other.getByRole('tab', { name: 'Groups' }).click()
  await other.getByRole('button', { name: 'full, white, review' }).click()
  await expect(other.getByRole('dialog', { name: 'Chat' }).getByText('Hello everyone')).toBeVisible()
  await other.close()
})

test('a letter leads to its people, and another medal lies around the own picture', async ({ page }) => {
  await page.setViewportSize({ width: 375, height: 420 })
  await openMessages(page, 'full')
  await page.getByRole('button', { name: 'Contacts' }).click()
  const last = page.getByRole('button', { name: 'white' })
  await expect(last).not.toBeInViewport()
  await page.locator('[data-letters]').getByText('W', { exact: true }).tap()
  await expect(last).toBeInViewport()
  await page.goBack()

  await open(page, 'Share my card')
  await page.getByRole('button', { name: 'More' }).last().click()
  await page.getByRole('button', { name: 'Change the frame' }).click()
  await page.getByRole('button', { name: 'Top trader' }).click()
  await expect(page.getByRole('button', { name: 'Top trader' })).toHaveAttribute('aria-pressed', 'true')
  await page.goBack()
  await expect(page.getByRole('article').getByText('Top trader')).toBeVisible()
})

test("a card's link opens its person at the start, and the contacts come back with the network", async ({
  page,
  context,
}) => {
  await openMessages(page, 'shop3')
  await page.goto(`/?link=${encodeURIComponent('https://www.example.org/chat?qrcode=10013')}`)
  const person = page.getByRole('dialog', { name: 'shop2' })
  await expect(person.getByText(/Completed: \d+%/)).toBeVisible()
  await page.keyboard.press('Escape')

  await page.getByRole('tab', { name: 'Messages' }).click()
  await page.getByRole('button', { name: 'Contacts' }).click()
  await expect(page.getByRole('button', { name: 'Notices' })).toBeVisible()
  await page.goBack()
  await context.setOffline(true)
  await page.getByRole('button', { name: 'Contacts' }).click()
  await expect(page.getByRole('button', { name: 'Try again' })).toBeVisible()
  await context.setOffline(false)
  await expect(page.getByRole('button', { name: 'Notices' })).toBeVisible()
})
