import { expect, type Page } from '@playwright/test'
import { control, signIn } from './signIn'
import { test } from './story'

const openClient = async (page: Page) => {
  await page.goto('/')
  await expect(page.getByRole('tab')).toHaveCount(5)
  await signIn(page, 'white')
}

test('a mini-app of the launcher knows the user, shares a picture, and sells what it has', async ({ page }) => {
  await openClient(page)
  await page.getByRole('button', { name: 'Saving' }).click()
  const app = page.frameLocator('iframe')
  await expect(app.getByText('Hello white')).toBeVisible()
  await app.getByLabel('Amount').fill('2000')
  await app.getByText('Share the plan').click()
  const saving = page.waitForEvent('download')
  await page.getByRole('button', { name: 'Save' }).click()
  await saving
  await page.getByRole('button', { name: 'Cancel' }).click()

  await page.getByRole('button', { name: 'More' }).click()
  await expect(page.getByRole('heading', { name: 'Saving helper' })).toBeVisible()
  await page.getByRole('button', { name: 'Buy' }).first().click()
  await page.getByRole('textbox', { name: 'Amount' }).fill('3')
  await expect(page.getByText('7.5 USDT')).toBeVisible()
  await page.getByRole('button', { name: 'Buy now' }).click()
  await expect(page.getByText('Bought')).toBeVisible()
  await page.getByRole('button', { name: 'Sell' }).first().click()
  await page.getByRole('textbox', { name: 'Amount' }).fill('9')
  await expect(page.getByRole('textbox', { name: 'Amount' })).toHaveValue('3')
  await page.getByRole('button', { name: 'Cancel' }).click()

  await page.getByRole('button', { name: 'Share' }).click()
  await expect(page.getByRole('img', { name: /KAppDetail\?\{"appId":"8"\}$/ })).toBeVisible()
})

test('an update reaches one that runs, and a page that is not its own is told nothing', async ({ page }) => {
  await openClient(page)
  await page.getByRole('button', { name: 'More' }).click()
  await expect(page.getByRole('heading', { name: 'Functions' })).toBeVisible()
  await page.getByRole('button', { name: 'Saving' }).last().click()
  const [below, above] = [page.frameLocator('iframe >> nth=0'), page.frameLocator('iframe >> nth=1')]
  await expect(below.getByText('12.33 USDT')).toBeVisible()

  await control(page, 'miniApp', { appId: 8, version: 2 })
  await below.locator('body').evaluate(() => {
    const jump = { method: 'moduleJump', params: { url: 'flutter://qv_kapp/openKApp?{"appId":"8"}' } }
    ;(window as unknown as { QVAPP: Window }).QVAPP.postMessage(JSON.stringify(jump))
  })
  await expect(above.getByText('12.40 USDT')).toBeVisible()
  await page.getByRole('button', { name: 'Back' }).click()
  await expect(page.locator('iframe')).toHaveCount(1)
  await expect(below.getByText('12.40 USDT')).toBeVisible()

  await below.locator('body').evaluate(() => {
    location.href = `//www.example.org.localhost:${location.port}/elsewhere`
  })
  await expect(below.getByRole('heading', { name: 'elsewhere' })).toBeVisible()
  const answer = await below.locator('body').evaluate(
    () =>
      new Promise((resolve) => {
        Object.assign(window, { hear: resolve })
        const question = JSON.stringify({ method: 'getQVUserInfo', callback: 'hear' })
        ;(window as unknown as { QVAPP: Window }).QVAPP.postMessage(question)
        setTimeout(resolve, 500)
      }),
  )
  expect(answer).toBeUndefined()
})
