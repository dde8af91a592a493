import { expect, type Page } from '@playwright/test'
import { control, signIn } from './signIn'
import { test } from './story'

/** Opens the client, signed in, with a link that another app has handed to the host. */
async function openLink(page: Page, link: string): Promise<void> {
  await page.goto('/')
  await expect(page.getByRole('tab')).toHaveCount(5)
  await signIn(page)
  await page.goto(`/?link=${encodeURIComponent(link)}`)
}

test('a web page of the exchange knows the user; back goes through its pages, the cross leaves them', async ({
  page,
}) => {
  await openLink(page, 'https://www.example.org/first')
  const frame = page.frameLocator('iframe')
  await expect(frame.getByText(/^Hello \w+/)).toBeVisible()
  await frame.getByText('Next page').click()
  await expect(frame.getByRole('heading', { name: 'more' })).toBeVisible()
  await page.getByRole('button', { name: 'Back' }).click()
  await expect(frame.getByRole('heading', { name: 'first' })).toBeVisible()

  await frame.getByText('Next page').click()
  await expect(frame.getByRole('heading', { name: 'more' })).toBeVisible()
  await page.getByRole('button', { name: 'Close' }).click()
  await expect(page.locator('iframe')).toHaveCount(0)
  await expect(page.getByRole('tab')).toHaveCount(5)
})

test('a web page keeps its way back while another one lies over it', async ({ page }) => {
  await openLink(page, 'https://www.example.org/first')
  const below = page.frameLocator('iframe >> nth=0')
  const above = page.frameLocator('iframe >> nth=1')
  await below.getByText('Next page').click()
  await below.getByText('Open in the app').click()
  await above.getByText('Next page').click()
  await expect(above.getByRole('heading', { name: 'more' })).toBeVisible()
  await page.getByRole('button', { name: 'Close' }).click()
  await expect(page.locator('iframe')).toHaveCount(1)
  await page.getByRole('button', { name: 'Back' }).click()
  await expect(below.getByRole('heading', { name: 'first' })).toBeVisible()
  await page.getByRole('button', { name: 'Back' }).click()
  await expect(page.locator('iframe')).toHaveCount(0)
})

test('back still works after a web page with more entries than a browser keeps', async ({ page }) => {
  await openLink(page, 'https://www.example.org/first')
  const frame = page.frameLocator('iframe')
  await frame.getByText('Next page').evaluate(() => {
    for (let entry = 1; entry <= 60; entry++) history.pushState(entry, '')
  })
  await page.getByRole('button', { name: 'Close' }).click()
  await expect(page.locator('iframe')).toHaveCount(0)
  for (let times = 0; times < 2; times++) {
    await page.getByRole('button', { name: 'Search' }).click()
    await expect(page.getByRole('textbox')).toBeVisible()
    await page.goBack()
    await expect(page.getByRole('textbox')).toHaveCount(0)
    await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible()
  }
})

test('a window that starts with a web page goes back in it first, and then closes', async ({ page, context }) => {
  await page.goto('/')
  await expect(page.getByRole('tab')).toHaveCount(5)
  const route = 'ShowWebView?{"pageParams":{"url":"https://www.example.org/first"}}'
  const opened = context.waitForEvent('page')
  await page.evaluate((route) => void open(`/?route=${encodeURIComponent(route)}`), route)
  const window = await opened
  const frame = window.frameLocator('iframe')
  await frame.getByText('Next page').click()
  await expect(frame.getByRole('heading', { name: 'more' })).toBeVisible()
  await window.getByRole('button', { name: 'Back' }).click()
  await expect(frame.getByRole('heading', { name: 'first' })).toBeVisible()
  const closed = window.waitForEvent('close')
  await window.getByRole('button', { name: 'Back' }).click()
  await closed
})

test('a web page that forbids frames is offered outside the client', async ({ page }) => {
  await openLink(page, 'https://www.example.org/first')
  const frame = page.frameLocator('iframe')
  await expect(frame.getByText('Next page')).toBeVisible()
  const offer = page.getByRole('button', { name: /browser/ })
  await expect(offer).toHaveCount(0)
  await page.route('**/more*', (route) => route.fulfill({ headers: { 'x-frame-options': 'DENY' } }))
  await frame.getByText('Next page').click()
  await expect(offer).toBeVisible()
})

test('a web page that is opened without a network comes when it is back', async ({ page, context }) => {
  await openLink(page, 'https://www.example.org/first')
  const frame = page.frameLocator('iframe')
  await expect(frame.getByRole('heading', { name: 'first' })).toBeVisible()
  await page.getByRole('button', { name: 'Close' }).click()
  await context.setOffline(true)
  await page.evaluate(
    () => void globalThis.qvDoor?.modules.invoke('qv_common', 'gotoWebView', 'https://www.example.org/more'),
  )
  await expect(page.getByRole('button', { name: /browser/ })).toBeVisible()
  await context.setOffline(false)
  await expect(frame.getByRole('heading', { name: 'more' })).toBeVisible()
})

test('a page of somebody else learns nothing, says whose it is, and asks nothing over the client', async ({ page }) => {
  await openLink(page, 'https://www.example.com/first')
  const frame = page.frameLocator('iframe')
  await expect(frame.getByRole('heading', { name: 'first' })).toBeVisible()
  await page.waitForTimeout(300)
  await expect(frame.getByText(/^Hello/)).toHaveCount(0)
  await expect(page.getByRole('heading', { name: 'www.example.com' })).toBeVisible()
  await expect(page.locator('iframe')).not.toHaveAttribute('sandbox', /allow-modals/)
})

test('a newer build is offered until it is installed', async ({ page }) => {
  await control(page, 'hotFix', { updateType: 2 })
  await page.goto('/')
  await page.getByRole('button', { name: 'Update now' }).click()
  await expect(page.getByText('Installing')).toBeHidden()
  await expect.poll(() => page.evaluate(() => localStorage.getItem('host-hotfix-version'))).toBe('1.0.1')
  const asked = page.waitForResponse(/checkFeatureHotFix/)
  await page.reload()
  expect(await (await asked).json()).toEqual({})
  await control(page, 'hotFix', { updateType: 0 })
})
