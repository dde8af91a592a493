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
