import { expect, type Page } from '@playwright/test'
import { control, signIn } from './signIn'
import { reset, test } from './story'

const button = (page: Page, name: string) => page.getByRole('button', { name })
/** On the market screen, in the tab that is seen. */
const seen = (page: Page, kind: string, hasText: RegExp) =>
  page.locator(`[data-route=QVMarketPage] ${kind}:not([inert] *)`, { hasText })
/** While a page still leaves, a click on what lies below would make the browser scroll there. */
const backOnMarkets = (page: Page) => expect(page.locator('[data-route]')).toHaveCount(2)

test('a market is found, kept, moved to the top and given up again', async ({ page }) => {
  await page.goto('/')
  await signIn(page, 'sms')
  await button(page, 'Markets').click()
  await button(page, 'Search coins').click()
  await page.getByRole('textbox').fill('x')
  for (const market of ['XRP/USDT', 'TRX/USDT']) {
    const star = button(page, market).locator('..').getByRole('button', { name: 'Favourites' })
    await star.click()
    await expect(star).toHaveAttribute('aria-pressed', 'true')
  }
  await button(page, 'Cancel').click()
  await backOnMarkets(page)
  await page.getByRole('tab', { name: 'Favourites' }).click()
  const rows = seen(page, 'button', /^(XRP|TRX)\/USDT/)
  await expect(rows).toHaveText([/^XRP/, /^TRX/])

  await button(page, 'Edit favourites').click()
  // Takes a tap only when the page has come.
  await page.getByRole('tab', { name: 'Spot' }).click()
  await button(page, 'To top').last().click()
  await button(page, 'Done').click()
  await backOnMarkets(page)
  await expect(rows).toHaveText([/^TRX/, /^XRP/])

  await button(page, 'Edit favourites').click()
  await page.getByRole('checkbox', { name: 'Select all' }).click()
  await button(page, 'Delete').click()
  await button(page, 'Confirm').click()
  await expect(page.getByText('Nothing here yet')).toBeVisible()
})

test('a list in another order is shown from its top', async ({ page, exchange }, { title }) => {
  await reset(exchange, title, { markets: 60 })
  await page.goto('/')
  await button(page, 'Markets').click()
  const first = seen(page, 'button', /^BTC\/USDT/)
  await first.hover()
  await page.mouse.wheel(0, 1500)
  await expect(first).not.toBeInViewport()
  // The screen is full of rows, and a screen reader meets them from the top to the bottom.
  const places = () =>
    seen(page, 'button', /^\w+\/USDT/).evaluateAll((rows) => rows.map((row) => row.getBoundingClientRect().top))
  await expect
    .poll(async () => {
      const tops = await places()
      return (
        Math.min(...tops) < 200 && Math.max(...tops) > 700 && String(tops) === String(tops.toSorted((a, b) => a - b))
      )
    })
    .toBe(true)
  await seen(page, 'button', /^Price$/).click()
  await expect(first).toBeInViewport()

  // What comes under a pointer that is already down is not meant.
  await first.hover()
  const top = await first.boundingBox()
  await page.mouse.down()
  await control(page, 'price', { market: 'TRX/USDT', price: 900_000 })
  const other = seen(page, 'button', /^TRX/)
  await expect.poll(() => other.boundingBox()).toEqual(top)
  await page.mouse.up()
  await other.click()
  await expect(page.getByRole('heading', { name: 'TRX / USDT' })).toBeVisible()
  await page.goBack()
  await backOnMarkets(page)
})

test('lists and the chart page have one price, which stays without a network and then goes on', async ({ page }) => {
  await page.goto('/')
  await button(page, 'Markets').click()
  const row = seen(page, 'button', /^TRX\/USDT/)
  await expect(row).toContainText('%')
  await control(page, 'clock', { stop: true })
  await control(page, 'price', { market: 'TRX/USDT', price: 0.0987 })
  await expect(row).toContainText('0.09870')

  const warning = seen(page, 'p', /^No connection: prices may be old/)
  await page.context().setOffline(true)
  await expect(warning).toBeVisible()
  await control(page, 'price', { market: 'TRX/USDT', price: 0.0876 })
  await expect(row).toContainText('0.09870')
  await page.context().setOffline(false)
  await expect(row).toContainText('0.08760')
  await expect(warning).toBeHidden()

  await row.click()
  await expect(page.locator('[data-route]').last().getByText('0.08760').first()).toBeVisible()
})
