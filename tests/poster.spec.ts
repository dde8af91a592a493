import { readFile } from 'node:fs/promises'
import { expect } from '@playwright/test'
import { signIn } from './signIn'
import { test } from './story'

test.use({ viewport: { width: 320, height: 568 }, deviceScaleFactor: 2.625 })

test('an order is shared as a picture without holes, with the code to scan in sight', async ({ page }) => {
  await page.goto('/')
  await expect(page.getByRole('tab')).toHaveCount(5)
  await signIn(page)
  await page.getByRole('tab', { name: 'Trade' }).click()
  await page.getByRole('button', { name: 'Order history' }).click()
  await page.getByRole('tab', { name: 'Order history' }).click()
  const filled = page.getByText('Filled', { exact: true }).filter({ visible: true }).first()
  // A click would scroll there itself, and past the tab.
  await expect(filled).toBeInViewport({ ratio: 1 })
  await filled.click()
  await page.getByRole('button', { name: 'Share' }).click()
  await expect(page.getByRole('img', { name: /^http/ })).toBeInViewport({ ratio: 1 })

  const saving = page.waitForEvent('download')
  await page.getByRole('button', { name: 'Save' }).click()
  const picture = await readFile(await (await saving).path(), 'base64')
  const holes = await page.evaluate(async (picture) => {
    const bitmap = await createImageBitmap(await (await fetch(`data:image/png;base64,${picture}`)).blob())
    const context = new OffscreenCanvas(bitmap.width, bitmap.height).getContext('2d')
    context?.drawImage(bitmap, 0, 0)
    const { data = [] } = context?.getImageData(0, 0, bitmap.width, bitmap.height) ?? {}
    return data.length ? data.filter((value, index) => index % 4 === 3 && value < 255).length : undefined
  }, picture)
  expect(holes).toBe(0)
})
