import { shown } from 'platform/forTests'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { registerFeatureModule } from 'qv_module_service/registry'
import { QVTransPairsModelEx } from 'qv_trade_base/utils/database_api'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../../exchange/exchange'
import { testExchange } from '../../../../../../exchange/forTests'
import { QVTransaction } from '../../../QVTransaction'
import { QVTransactionProvider } from '../../../stores/QVTransactionProvider'
import { openSpotMarket } from '../spotMarkets'
import { CoinInfoPageState, percentOf } from './CoinInfoPage'
import { QVOrderBookViewState } from './QVOrderBookView'
import { storedBook } from './storedBook'
import { TransactionFundDataPageState } from './TransactionFundDataPage'

let exchange: Exchange
const open: { unmount(): void }[] = []
beforeEach(async () => {
  exchange = testExchange()
  await new QVTransactionProvider().requestTransPair()
})
afterEach(() => {
  for (const page of open.splice(0)) page.unmount()
})

async function book() {
  const page = shown(new QVOrderBookViewState(await openSpotMarket('BTC', 'USDT')))
  open.push(page)
  return page
}

test('another merge step keeps the rows until its own come, and what comes late for the old one is not shown', async () => {
  const page = await book()
  await vi.waitFor(() => expect(page.book?.asks).toHaveLength(10))
  const before = page.book
  exchange.trouble({ as: 'wait', method: 'marketDepth', milliseconds: 50 })
  page.merge('0.1')
  expect(page.book).toBe(before)
  await Promise.resolve()
  page.merge('10')
  const isMerged = () => page.book?.asks.every(({ price }) => price % 10 === 0)
  await vi.waitFor(() => expect(isMerged()).toBe(true))
  await new Promise((go) => setTimeout(go, 100))
  expect(isMerged()).toBe(true)
})

test('a market opened before the list of markets came takes over its decimals and merge steps', async () => {
  registerFeatureModule('qv_transaction', new QVTransaction())
  await QVTransPairsModelEx.deleteAndUpdate([])
  exchange.trouble({ as: 'refuse', method: 'getNewAllPairsV3' })
  const page = await book()
  expect(page.step).toBe('')
  await new QVTransactionProvider().updateMarketInfo()
  await vi.waitFor(() => expect(page.step).toBe('0.01'))
  expect(page.source).toMatchObject({ priceDecimal: 2, marketDepth: ['0.01', '0.1', '1', '10'] })
})

test('a coin is explained before the exchange has told where its site is', async () => {
  const page = shown(new CoinInfoPageState('btc'))
  open.push(page)
  await vi.waitFor(() => expect(page.info?.coinName).toBe('BTC'))
})

test('without the exchange the book seen last is shown, each side in its place', async () => {
  const first = await book()
  await vi.waitFor(() => expect(first.book).toBeDefined())
  open.pop()?.unmount()
  exchange.trouble({ as: 'status', method: 'marketDepth', times: 9 })
  const page = await book()
  await vi.waitFor(() => expect(page.book).toEqual({ ...first.book, currentPrice: '--' }))
  defaultQVCacheManager.saveData('transactionKlineOrderBookBidsCacheBTCUSDT', '[{')
  expect(storedBook('BTCUSDT')).toBeUndefined()
})

test('flows that are none, or no numbers, leave their chart as it was', async () => {
  const { funds } = await openSpotMarket('BTC', 'USDT')
  if (!funds) throw new Error('A spot market has funds')
  const { flow } = new TransactionFundDataPageState(funds).lives
  await flow.load()
  const before = flow.value
  expect(before).toHaveLength(48)
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  for (const array of [
    [],
    [
      [1, '2'],
      [0, 'x'],
    ],
  ]) {
    vi.stubGlobal('fetch', async () => Response.json({ array }))
    await flow.load()
    expect(flow.value).toBe(before)
  }
})

test.each([
  ['0.4567', '45.67%'],
  ['0.5', '50.00%'],
  ['12%', '12%'],
  ['', '--%'],
])('a share of %j reads %s', (share, text) => expect(percentOf(share)).toBe(text))
