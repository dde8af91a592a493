import { expect } from '@playwright/test'
import { test } from './story'

test('before any script has come, the home screen stands there as the client will draw it', async ({ page }) => {
  await page.addInitScript(() => {
    for (const [name, choice] of Object.entries({ userLanguage: 'id', themeStyle: 'light' }))
      localStorage.setItem(`qv_super_simplecache${name}`, `#${Date.now() + 60_000}#"${choice}"`)
  })
  await page.route(/\.js$/, () => {})
  await page.goto('/', { waitUntil: 'commit' })
  const home = page.getByText('Beranda')
  const ground = page.locator('html')
  await expect(home).toBeVisible()
  const colour = await ground.evaluate((element) => getComputedStyle(element).backgroundColor)
  await page.unrouteAll()
  await page.reload()
  await expect(page.getByRole('tab', { name: 'Beranda' })).toBeVisible()
  await expect(home).toHaveCount(1)
  await expect(ground).toHaveCSS('color-scheme', 'light')
  await expect(ground).toHaveCSS('background-color', colour)
})

test('the first screen waits for a small script', async ({ page }) => {
  await page.goto('/')
  const size = await page.evaluate(() => {
    const script = document.querySelector<HTMLScriptElement>('script[type=module]')?.src ?? ''
    return (performance.getEntriesByName(script)[0] as PerformanceResourceTiming).encodedBodySize / 1000
  })
  expect(size, 'kB, compressed: let what is not seen at the start load on demand').toBeLessThan(150)
})

test('a client that cannot be loaded says so and can be tried again', async ({ page }) => {
  await page.route(/\/index-.*\.js/, (route) => route.abort())
  await page.goto('/')
  await expect(page.getByText('The app cannot start')).toBeVisible()
  await page.unrouteAll()
  await page.getByRole('button', { name: 'Try again' }).click()
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible()
})
