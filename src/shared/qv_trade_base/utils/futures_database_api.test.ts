import { listOf } from 'platform/read'
import { beforeAll, expect, test } from 'vitest'
import type { Call } from '../../../../exchange/call'
import * as config from '../../../../exchange/futures/config'
import * as market from '../../../../exchange/futures/public'
import { World } from '../../../../exchange/world/World'
import { FuturesCurrencyModel } from '../model/FuturesCurrencyModel'
import { FuturesDepthModel } from '../model/FuturesDepthModel'
import { FuturesFeeRatioModel } from '../model/FuturesFeeRatioModel'
import { FuturesMarginMaintain, FuturesMarginOpen } from '../model/FuturesMargin'
import { FuturesMarketModel } from '../model/FuturesMarketModel'
import { FuturesTickerModel } from '../model/FuturesTickerModel'
import {
  FuturesCurrencyModelEx,
  FuturesFeeRatioModelEx,
  FuturesMarginMaintainEx,
  FuturesMarginOpenEx,
  FuturesMarketModelEx,
  FuturesTickerModelEx,
} from './futures_database_api'

const call = (values = {}) => ({ world: new World(), values }) as unknown as Call
const rows = <T>(reply: unknown, list: string, read: (row: unknown) => T): T[] =>
  listOf(read)((reply as Record<string, unknown>)[list])
const symbols = async (markets: Promise<FuturesMarketModel[]>) => (await markets).map(({ symbol }) => symbol)

beforeAll(async () => {
  const [open, maintain] = [config.getMargin(call({ type: '1' })), config.getMargin(call({ type: '2' }))]
  await Promise.all([
    FuturesMarketModelEx.deleteAndUpdate(rows(config.getMarketList(call()), 'marketList', FuturesMarketModel.fromJson)),
    FuturesCurrencyModelEx.update(rows(config.getCurrencyList(call()), 'currencyList', FuturesCurrencyModel.fromJson)),
    FuturesFeeRatioModelEx.update(rows(config.getFeeRatioList(call()), 'feeRatioList', FuturesFeeRatioModel.fromJson)),
    FuturesMarginOpenEx.deleteAndUpdate(rows(open, 'marginList', FuturesMarginOpen.fromJson)),
    FuturesMarginMaintainEx.deleteAndUpdate(rows(maintain, 'marginList', FuturesMarginMaintain.fromJson)),
  ])
})

test('only users on the white list see every market of an area', async () => {
  const { getAllMarketPairs, getMarketPairsBySearch, getFuturesMarketPairsByCurrency } = FuturesMarketModelEx
  expect(await symbols(getAllMarketPairs())).toEqual(['ETH_USDT', 'BTC_USDT', 'KETH_KUSD', 'KBTC_KUSD'])
  expect(await symbols(getAllMarketPairs({ isWhite: 1 }))).toContain('QV_USDT')
  expect(await symbols(getMarketPairsBySearch(' bt ', { category: 2 }))).toEqual(['BTC_DQ'])
  expect(await symbols(getFuturesMarketPairsByCurrency('btc'))).toEqual(['BTC_USDT', 'BTC_DQ'])
})

test('a market is found by its symbol or id; an unknown one has none', async () => {
  const { getMarketPairs, getMarketPairsById } = FuturesMarketModelEx
  const bitcoin = await getMarketPairs('BTC_USDT')
  expect(bitcoin).toMatchObject({ isSupportMixMargin: 1, leverage: 1 })
  expect(FuturesMarketModel.depth(bitcoin)[0]).toBe('0.01')
  expect(await getMarketPairsById(bitcoin.id)).toEqual(bitcoin)
  expect(await getMarketPairs('QV_USDT')).toMatchObject({ id: '101', symbol: '', amountDecimal: 8 })
})

test('coins and margin tiers are found', async () => {
  expect(await FuturesCurrencyModelEx.getCurrencyDataForCoinName('usdt')).toMatchObject({ name: 'usdt', show: 1 })
  const { id } = await FuturesMarketModelEx.getMarketPairs('BTC_USDT')
  const tiers = await FuturesMarginOpenEx.getAllByMarketId(id)
  expect(tiers.map(({ maxLeverage }) => maxLeverage)).toEqual(['100', '50', '25', '10', '5'])
  expect(await FuturesMarginMaintainEx.getMarginMaintain('1', id)).toMatchObject({ marginRate: '0.00500' })
  expect(await FuturesMarginMaintainEx.getMarginMaintain('9', id)).toMatchObject({ marginRate: '' })
})

test('tickers and books of the exchange are read, and the later ticker stays', async () => {
  const tickers = market.ticker(call()) as Record<string, string[]>
  const read = Object.entries(tickers).map(([symbol, figures]) => FuturesTickerModel.fromJson(symbol, figures))
  await FuturesTickerModelEx.update(read)
  await FuturesTickerModelEx.update([FuturesTickerModel.fromJson('BTC_USDT', ['1'])])
  expect(await FuturesTickerModelEx.getAllTickerData()).toHaveLength(read.length)
  expect(await FuturesTickerModelEx.getTickerData('BTC_USDT')).toMatchObject({ first: '1', last: '' })
  const depth = FuturesDepthModel.fromJson(market.depth(call({ symbol: 'BTC_USDT', size: '5' })))
  expect([depth.asks.length, depth.bids.length]).toEqual([5, 5])
})
