import { type AddressInfo, connect, createServer } from 'node:net'
import { expect, type Page } from '@playwright/test'
import { control, signIn } from './signIn'
import { test } from './story'

const field = (page: Page, name: string) => page.getByRole('textbox', { name })
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name })
/** The order button is the last one of its name; the first chooses the side. */
const order = (page: Page, side: string) => page.getByRole('button', { name: side, exact: true }).last()
const book = (page: Page) => page.getByRole('region', { name: 'Order book' })

async function openMarket(page: Page, market: string): Promise<void> {
  await page.getByRole('tab', { name: 'Trade' }).click()
  await page.getByRole('button', { name: 'choose a market' }).click()
  await page.getByPlaceholder('Search').fill(market.split('/')[0] ?? '')
  await page.getByRole('button', { name: new RegExp(`^${market}`) }).click()
  await expect(page.getByRole('heading', { name: market })).toBeVisible()
}

async function place(page: Page, side: string): Promise<void> {
  await order(page, side).click()
  await button(page, 'Tap again to confirm').click()
  await field(page, 'Fund password').fill('123456')
  await button(page, 'Confirm').click()
}

test('from a price in the book to a filled order, and half of it sold again', async ({ page }) => {
  await page.goto('/')
  await signIn(page, 'closed')
  await openMarket(page, 'XRP/USDT')
  await expect(page.getByText(/^5000\.0+ USDT$/)).toBeVisible()
  const rows = book(page).getByRole('button', { name: /^\d/ })
  const best = await rows.first().textContent()
  await expect(rows.first()).not.toHaveText(best ?? '')

  await rows.last().click()
  await expect(field(page, 'Price (USDT)')).not.toHaveValue('')
  await expect(field(page, 'Amount (XRP)')).not.toHaveValue('')
  await field(page, 'Price (USDT)').fill('0.5')
  await field(page, 'Amount (XRP)').fill('2000')
  await expect(field(page, 'Total (USDT)')).toHaveValue(/^1000\.0+$/)
  await place(page, 'Buy')
  await expect(page.getByText('Open orders (1)')).toBeVisible()
  await expect(page.getByText(/^4000\.0+ USDT$/)).toBeVisible()

  await control(page, 'price', { market: 'XRP/USDT', price: 0.49 })
  await expect(page.getByText('Open orders (0)')).toBeVisible()
  await button(page, 'Sell').first().click()
  await expect(page.getByText(/^199\d\.\d+ XRP$/)).toBeVisible()

  await field(page, 'Price (USDT)').fill('0.9')
  await page.getByRole('slider').fill('50')
  await expect(field(page, 'Amount (XRP)')).toHaveValue(/^99\d/)
  await place(page, 'Sell')
  await expect(page.getByText('Open orders (1)')).toBeVisible()
  await button(page, 'Cancel').click()
  await expect(page.getByText('Open orders (0)')).toBeVisible()
  await expect(page.getByText(/^199\d\.\d+ XRP$/)).toBeVisible()
})

test('a double tap cancels one order, not the next one as well', async ({ page }) => {
  await page.goto('/')
  await signIn(page)
  await page.getByRole('tab', { name: 'Trade' }).click()
  await button(page, 'Order history').click()
  // Takes a tap only when the page has come.
  await page.getByRole('tab', { name: 'Open orders' }).click()
  const rows = button(page, /^Cancel: /)
  await expect(rows.first()).toBeVisible()
  const next = (await rows.nth(1).getAttribute('aria-label')) ?? ''
  let cancelled = 0
  page.on('request', (request) => {
    if (request.url().includes('/cancelEntrust')) cancelled++
  })
  const { x, y } = (await rows.first().boundingBox()) ?? { x: 0, y: 0 }
  // As soon as the next one is under the finger: on a busy machine a tap from here would come too late for a double tap.
  const second = page.waitForFunction(
    ([x, y, next]) => {
      const button = document.elementFromPoint(x, y)?.closest('button')
      if (button?.ariaLabel !== next) return false
      button.click()
      return true
    },
    [x + 20, y + 14, next] as const,
  )
  await page.touchscreen.tap(x + 20, y + 14)
  await second
  await page.waitForTimeout(600)
  expect(cancelled).toBe(1)
  await page.touchscreen.tap(x + 20, y + 14)
  await expect(rows.first()).not.toHaveAttribute('aria-label', next)
})

test('a tap on an order cancels no other one that takes its place at that moment', async ({ page }) => {
  await page.goto('/')
  await signIn(page)
  await openMarket(page, 'ETH/DQ')
  const rows = button(page, /^Cancel: /)
  await expect(rows.first()).toBeVisible()
  let cancelled = 0
  page.on('request', (request) => {
    if (request.url().includes('/cancelEntrust')) cancelled++
  })
  await page.route('**/getEntrustRecord*', async (route) => {
    const response = await route.fetch()
    const json = await response.json()
    // The newest one was filled as another device placed one.
    Object.assign(json.datas.entrustTrades?.[0] ?? {}, { entrustId: '1', unitPrice: '9000' })
    await route.fulfill({ response, json })
  })
  await page.evaluate(async () => {
    const top = () =>
      [...document.querySelectorAll('button')].find(({ ariaLabel }) => ariaLabel?.startsWith('Cancel: '))
    while (!top()?.ariaLabel?.includes('9000'))
      await new Promise((go) => new MutationObserver(go).observe(document, { subtree: true, childList: true }))
    top()?.click()
  })
  await page.waitForTimeout(500)
  expect(cancelled).toBe(0)
  await rows.first().click()
  await expect.poll(() => cancelled).toBe(1)
  await page.unrouteAll({ behavior: 'ignoreErrors' })
})

test('nor does a tap at the end of the page, where the orders above come down', async ({ page }) => {
  await page.goto('/')
  await signIn(page)
  await openMarket(page, 'ETH/DQ')
  const rows = button(page, /^Cancel: /)
  await rows.last().evaluate((button) => {
    for (let box = button.parentElement; box; box = box.parentElement) box.scrollTop = box.scrollHeight
  })
  let cancelled = 0
  page.on('request', (request) => {
    if (request.url().includes('/cancelEntrust')) cancelled++
  })
  const { x, y } = (await rows.nth(-2).boundingBox()) ?? { x: 0, y: 0 }
  await page.route('**/getEntrustRecord*', async (route) => {
    const response = await route.fetch()
    const json = await response.json()
    // One that is no longer open.
    json.datas.noTradeCount -= json.datas.entrustTrades?.splice(-2, 1).length ?? 0
    await route.fulfill({ response, json })
  })
  await page.evaluate(
    async ([x, y]) => {
      const under = () => document.elementFromPoint(x, y)?.closest('button')
      for (const before = under()?.ariaLabel; under()?.ariaLabel === before; )
        await new Promise((go) => new MutationObserver(go).observe(document, { subtree: true, childList: true }))
      under()?.click()
    },
    [x + 20, y + 14] as const,
  )
  await page.waitForTimeout(500)
  expect(cancelled).toBe(0)
  await page.touchscreen.tap(x + 20, y + 14)
  await expect.poll(() => cancelled).toBe(1)
  await page.unrouteAll({ behavior: 'ignoreErrors' })
})

test('an order whose answer is lost is not sent again, and found among the open ones', async ({ page }) => {
  await page.goto('/')
  await signIn(page, 'busy1')
  await openMarket(page, 'XRP/USDT')
  let sent = 0
  await page.route('**/doEntrust*', async (route) => {
    sent++
    await route.fetch()
    await route.abort()
  })
  await field(page, 'Price (USDT)').fill('0.1')
  await field(page, 'Amount (XRP)').fill('100')
  await place(page, 'Buy')
  await expect(page.getByText('The exchange has not answered')).toBeVisible()
  await button(page, 'OK').click()
  await expect(page.getByText('Open orders (1)')).toBeVisible()
  expect(sent).toBe(1)
})

test('an order that the browser sends again by itself is placed once', async ({ page, baseURL }) => {
  let sent = 0
  // Browsers do so when a connection that they had kept breaks before the reply.
  const line = createServer((near) => {
    const far = connect(Number(new URL(baseURL ?? '').port), 'localhost')
    let isBroken = false
    near.on('data', (data) => {
      if (data.includes('/doEntrust')) isBroken = ++sent === 1
      far.write(data)
    })
    far.on('data', (data) => (isBroken ? near.destroy() : near.write(data)))
    near.on('close', () => far.destroy()).on('error', () => {})
    far.on('close', () => near.destroy()).on('error', () => {})
  }).listen(0)
  await page.goto(`http://localhost:${(line.address() as AddressInfo).port}`)
  await signIn(page, 'shop4')
  await openMarket(page, 'XRP/USDT')
  await field(page, 'Price (USDT)').fill('0.1')
  await field(page, 'Amount (XRP)').fill('100')
  await place(page, 'Buy')
  await button(page, 'OK').click()
  await expect(page.getByText('Open orders (1)')).toBeVisible()
  expect(sent).toBe(2)
  await page.close()
  line.close()
})

test('while a call has no answer its tab is held, and only that', async ({ page }) => {
  await page.goto('/')
  await signIn(page)
  await openMarket(page, 'ETH/DQ')
  await control(page, 'trouble', { method: 'cancelEntrust', as: 'wait', milliseconds: 20_000 })
  await button(page, /^Cancel: /)
    .first()
    .click()
  const sign = page.getByRole('status').filter({ hasText: 'Loading' })
  await expect(sign).toBeVisible()
  await page.getByRole('tab', { name: 'Assets' }).click()
  await expect(sign).toBeHidden()
  await button(page, 'Withdraw').click()
  await page.goBack()
  await page.getByRole('tab', { name: 'Trade' }).click()
  await expect(sign).toBeVisible()
})

test('without a network the page says so, and it goes on by itself', async ({ page, context }) => {
  let cut: (() => Promise<void>)[] = []
  await page.routeWebSocket('**/gateway/**', (socket) => {
    const server = socket.connectToServer()
    cut.push(async () => {
      await server.close()
      await socket.close()
    })
  })
  await page.goto('/')
  await page.getByRole('tab', { name: 'Trade' }).click()
  const price = book(page).getByRole('button', { name: /^\d/ }).first()
  await expect(price).toBeVisible()
  await context.setOffline(true)
  for (const end of cut) await end()
  cut = []
  // The tabs behind this one say so, too.
  const note = page.getByText('No connection: prices may be old').filter({ visible: true })
  await expect(note).toBeVisible()
  await context.setOffline(false)
  await expect(note).toBeHidden({ timeout: 8000 })
  const shown = await price.textContent()
  await expect(price).not.toHaveText(shown ?? '')
})

test('pulled past its end, the list of the latest orders leads on to all of them', async ({ page, context }) => {
  await page.goto('/')
  await signIn(page)
  await openMarket(page, 'ETH/DQ')
  await button(page, /^Trigger orders \(\d+\)/).click()
  await button(page, /^See all orders/).scrollIntoViewIfNeeded()
  const hand = await context.newCDPSession(page)
  const touch = (type: string, ...places: number[]) =>
    hand.send('Input.dispatchTouchEvent', {
      type: type as 'touchMove',
      touchPoints: places.map((y) => ({ x: 180, y })),
    })
  await touch('touchStart', 650)
  for (let y = 650; y > 350; y -= 20) await touch('touchMove', y)
  await touch('touchEnd')
  await expect(page.getByRole('tab', { name: 'Trigger orders' })).toHaveAttribute('aria-selected', 'true')
  await expect(button(page, /^ETH\/DQ$/)).toBeVisible()
})
