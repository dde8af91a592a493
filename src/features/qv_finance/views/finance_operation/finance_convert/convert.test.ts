import { shown } from 'platform/forTests'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../../exchange/exchange'
import { setupClient, signIn, testExchange, testPages } from '../../../../../../exchange/forTests'
import { SmallAssetsState } from '../finance_small_assets/SmallAssets'
import { QuoteState } from './Quote'

let exchange: Exchange
beforeEach(async () => {
  exchange = testExchange()
  testPages()
  await setupClient()
  await signIn(exchange)
})
afterEach(() => vi.useRealTimers())

const held = (coin: string) => `${exchange.world.ledger.balance('10001', 'spot', coin).available}`

test('a quote converts while it holds; later a tap only asks for another one', async () => {
  const close = vi.fn()
  const quote = shown(new QuoteState({ from: 'BTCK', to: 'USDTK', amount: '0.05', price: 1, decimals: 8, close }))
  vi.setSystemTime(Date.now() + 10_001)
  expect(quote.left).toBe(0)
  exchange.trouble({ as: 'html', method: 'getExchangePrice' })
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  await quote.act()
  expect([quote.left, quote.price]).toEqual([0, 1])
  await quote.act()
  expect(quote.left).toBe(10)
  expect(quote.price).toBeGreaterThan(20000)
  expect(held('BTCK')).toBe('0.1')
  await Promise.all([quote.act(), quote.act()])
  expect(held('BTCK')).toBe('0.05')
  expect(close).toHaveBeenCalledWith({ price: quote.price, isDone: true })
})

test('only what is ticked becomes QV, and nothing stays ticked', async () => {
  const page = shown(new SmallAssetsState())
  await vi.waitFor(() => expect(page.exchangeList).toHaveLength(3))
  page.chooseAll(true)
  const [first] = page.exchangeList ?? []
  if (first) page.choose(first, false)
  expect([page.isAllSelect, page.chosen.length]).toEqual([false, 2])
  expect(await page.convert()).toBe('done')
  expect([held('TRX'), held('NEW'), held('HALT')]).toEqual(['0.6', '0', '0'])
  expect([page.exchangeList?.length, page.chosen.length, page.isAllSelect, page.totalConvert]).toEqual([
    1,
    0,
    false,
    '0',
  ])
})
