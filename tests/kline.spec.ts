import { expect, type Page } from '@playwright/test'
import { control, signIn } from './signIn'
import { test } from './story'

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).last()
const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true })
const chart = (page: Page) => page.getByRole('img', { name: 'Price chart' }).last()

test('a market is studied upright and lying, kept, compared with another one, and that one sold', async ({ page }) => {
  await page.goto('/')
  await signIn(page, 'google')
  await button(page, 'Markets').click()
  await page.getByRole('button', { name: /^ETH\/USDT/ }).click()
  await expect(chart(page)).toBeVisible()
  await button(page, 'Favourite').click()
  await expect(button(page, 'Favourite')).toHaveAttribute('aria-pressed', 'true')

  await tab(page, 'More').click()
  await button(page, '2h').click()
  await expect(tab(page, '2h')).toHaveAttribute('aria-selected', 'true')
  await button(page, 'BOLL').click()
  await control(page, 'clock', { stop: true })
  await control(page, 'price', { market: 'ETH/USDT', price: 1234.5 })
  await expect(page.locator('[data-route]').last().getByText('1234.50').first()).toBeVisible()
  // A mouse reads the newest bar at the right end of the chart; a finger does after a moment's rest.
  const { x = 0, y = 0, width = 0 } = (await chart(page).boundingBox()) ?? {}
  await page.mouse.move(x + width - 80, y + 100)
  await expect(page.getByRole('definition').filter({ hasText: '1234.50' })).toBeVisible()

  await button(page, 'Full screen').click()
  await expect(tab(page, '1h')).toHaveAttribute('aria-selected', 'true')
  await tab(page, 'Days').click()
  await button(page, '3D').click()
  await expect(tab(page, '3D')).toHaveAttribute('aria-selected', 'true')
  await button(page, 'Leave full screen').click()
  await expect(tab(page, '2h')).toHaveAttribute('aria-selected', 'true')

  await button(page, 'Compare markets').click()
  await page.getByRole('button', { name: /^ETH \/ DQ/ }).click()
  await expect(page.getByRole('heading', { name: 'ETH / DQ' })).toBeVisible()
  await expect(tab(page, '2h')).toHaveAttribute('aria-selected', 'true')
  await button(page, 'Sell').click()
  await expect(page.getByRole('heading', { name: 'ETH/DQ' })).toBeVisible()
  await expect(button(page, 'Sell')).toBeVisible()
})

test('the price is there before the library that draws, which is fetched again when it fails', async ({ page }) => {
  const wanted: (() => void)[] = []
  await page.route(/QVKLineView/, async (route) => {
    await new Promise<void>((go) => wanted.push(go))
    await (wanted.length > 1 ? route.continue() : route.abort())
  })
  await page.goto('/')
  await button(page, 'Markets').click()
  await page.getByRole('button', { name: /^ETH\/USDT/ }).click()
  await expect(
    page
      .locator('[data-route]')
      .last()
      .getByText(/^\d+\.\d\d$/)
      .first(),
  ).toBeVisible()
  await expect(chart(page)).toHaveCount(0)
  wanted[0]?.()
  await expect.poll(() => wanted.length).toBe(2)
  wanted[1]?.()
  await expect(chart(page)).toBeVisible()
})

test('a finger that points at the chart does not pull the page, and none drags the lying chart away', async ({
  page,
  context,
}) => {
  await page.goto('/')
  await button(page, 'Markets').click()
  await page.getByRole('button', { name: /^ETH\/USDT/ }).click()
  await expect(chart(page)).toBeVisible()
  const hand = await context.newCDPSession(page)
  const touch = (type: string, ...places: [x: number, y: number][]) =>
    hand.send('Input.dispatchTouchEvent', {
      type: type as 'touchMove',
      touchPoints: places.map(([x, y], id) => ({ x, y, id })),
    })
  const pulled = () => page.locator('[data-route]').last().locator('[style*="translateY"]').count()
  const { x = 0, y = 0 } = (await chart(page).boundingBox()) ?? {}
  const [left, top] = [x + 150, y + 40]
  for (const gesture of ['pull', 'point', 'zoom']) {
    await touch('touchStart', [left, top])
    if (gesture === 'point') await expect(page.getByRole('definition').filter({ hasText: '%' }).first()).toBeVisible()
    const other = (down: number): [number, number][] => (gesture === 'zoom' ? [[left + 60, top + 2 * down]] : [])
    if (gesture === 'zoom') await touch('touchStart', [left, top], ...other(0))
    for (let down = 0; down < 60; down += 10) await touch('touchMove', [left, top + down], ...other(down))
    expect(await pulled(), gesture).toBe(gesture === 'pull' ? 1 : 0)
    await touch('touchEnd')
    await expect.poll(pulled).toBe(0)
  }

  await button(page, 'Full screen').click()
  await expect(button(page, 'Leave full screen')).toBeVisible()
  await expect.poll(() => page.evaluate(() => !!document.fullscreenElement)).toBe(true)
  await touch('touchStart', [5, 300])
  for (let x = 5; x < 300; x += 20) await touch('touchMove', [x, 300])
  await touch('touchEnd')
  await page.waitForTimeout(500)
  await button(page, 'Leave full screen').click()
  await expect(button(page, 'Full screen')).toBeVisible()
  await expect.poll(() => page.evaluate(() => !!document.fullscreenElement)).toBe(false)
})
