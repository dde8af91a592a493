import { homeTabs } from 'qv_module_service/homeTabs'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { QVTransPairsModelEx } from 'qv_trade_base/utils/database_api'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../exchange/exchange'
import { testExchange } from '../../../../exchange/forTests'
import { QVTransaction } from '../QVTransaction'
import { QVTransactionProvider } from './QVTransactionProvider'

const module = new QVTransaction()
const count = async () => (await QVTransPairsModelEx.getAllTransPairs()).length
let exchange: Exchange

beforeEach(async () => {
  exchange = testExchange()
  await module.setup()
})
afterEach(() => {
  vi.useRealTimers()
})

test('the markets are stored before anyone hears of them, and those that changed replace only themselves', async () => {
  const provider = new QVTransactionProvider()
  const heard: unknown[] = []
  QVModuleService.addObserverHandle(
    'MarketListFetchComplete',
    async (done) => heard.push(done, await count()),
    'qv_transaction',
  )
  await provider.updateMarketInfo()
  const all = exchange.world.spotMarkets.size
  await vi.waitFor(() => expect(heard).toEqual([true, all]))
  expect(await module.interfaces.getAreaList()).toEqual(['USDT', 'DQ'])
  await provider.updateMarketInfo()
  expect(await count()).toBe(all)
  exchange.trouble({ as: 'refuse', method: 'getNewAllPairsV3' })
  expect(await provider.updateMarketInfo()).toBe(false)
  await vi.waitFor(() => expect(heard).toEqual([true, all, true, all, false, all]))
})

test('who needs a market while the list is on its way waits for that one', async () => {
  const provider = new QVTransactionProvider()
  const fetch = vi.spyOn(provider, 'requestTransPair')
  const find = vi.fn().mockResolvedValueOnce(undefined).mockResolvedValueOnce('a market')
  const [, found] = await Promise.all([provider.updateMarketInfo(), provider.find(find)])
  expect([found, fetch.mock.calls.length]).toEqual(['a market', 1])
})

test('after a failure the markets are asked for again sooner', async () => {
  const provider = new QVTransactionProvider()
  const fetch = vi.spyOn(provider, 'updateMarketInfo').mockResolvedValueOnce(false).mockResolvedValue(true)
  vi.useFakeTimers()
  await provider.setup()
  await vi.advanceTimersByTimeAsync(10_000)
  expect(fetch).toHaveBeenCalledTimes(2)
  await vi.advanceTimersByTimeAsync(59_000)
  expect(fetch).toHaveBeenCalledTimes(2)
  await vi.advanceTimersByTimeAsync(1000)
  expect(fetch).toHaveBeenCalledTimes(3)
  vi.clearAllTimers()
})

test('another module opens the trading tab on a market, a side and an account', async () => {
  vi.stubGlobal('history', { go() {} })
  await new QVTransactionProvider().updateMarketInfo()
  const provider = QVTransactionProvider.shareInstance
  const calls: unknown[][] = []
  const call = (...values: unknown[]) => void calls.push(values)
  provider.transactionPage = { changeMarket: call, changeTradeType: call, changeCategory: call }
  await module.pages.TradePage({ currency: 'ETH', type: '2', tradeType: '0' })
  expect(calls).toEqual([['ETH', 'DQ', { type: 'crossLever' }], [false]])
  expect(provider).toMatchObject({ defaultCurrency: 'ETH', pageCategory: 'lever', leverType: 'cross' })
  expect(homeTabs.chosen).toBe('trans')
  // The contracts' code changes neither the segment nor the kind of margin.
  await module.pages.TradePage({ currency: 'BTC', exchange: 'USDT', type: '3' })
  expect(calls.splice(0).slice(2)).toEqual([['BTC', 'USDT', { type: 'futures' }], [true]])
  expect(provider).toMatchObject({ defaultCurrency: 'BTC', pageCategory: 'lever', leverType: 'cross' })
  // What is no market changes none.
  await module.pages.TradePage({ currency: 'NONE' })
  expect(calls).toEqual([[true]])
})
