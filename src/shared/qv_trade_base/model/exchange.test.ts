import { at, listOf } from 'platform/read'
import { General } from 'qv_common/network/General'
import { beforeAll, expect, test } from 'vitest'
import { testExchange } from '../../../../exchange/forTests'
import { FundBigRecord } from './FundBigRecord'
import { FundDistribute } from './FundDistribute'
import { QVDepthModel } from './QVDepthModel'
import { QVMarketChartModel } from './QVMarketChartModel'
import { QVTickerDataModel } from './QVTickerDataModel'
import { QVTopTickerDataModel } from './QVTopTickerDataModel'
import { QVTradeRecordModel } from './QVTradeRecordModel'

// The readers are strict, so whatever they read has the right kinds.

const pair = { currencyType: 'BTC', exchangeType: 'USDT' }
const marketName = 'BTC/USDT'
const member =
  <T>(name: string, read: (value: unknown) => T) =>
  (reply: unknown) =>
    at(name, read)((reply as Record<string, unknown>)[name])

async function ask<T>(...call: Parameters<typeof General.doRequest<T>>): Promise<T> {
  return (await General.doRequest(...call)).data
}

beforeAll(() => testExchange().tick(60_000))

test('book, bars, trades and ticker show the same price', async () => {
  const book = await ask('trans', 'marketDepth', { ...pair, length: '10', depth: '' }, QVDepthModel.fromJson)
  const bars = member('chartData', listOf(QVMarketChartModel.fromHttpJson))
  const [newest, before] = await ask('trans', 'indexMarketChart', { ...pair, step: '60', size: '1000' }, bars)
  const params = { marketName: 'BTCUSDT', lastId: '0' }
  const trades = await ask('trans', 'getLastTrades', params, listOf(QVTradeRecordModel.fromHttpJson))
  const [ticker] = await ask('ticker', 'getTickersByArea', { area: 'USDT' }, listOf(QVTickerDataModel.fromJson))
  const last = Number(book.currentPrice)
  expect([newest?.closePrice, Number(trades.at(-1)?.price), Number(ticker?.last)]).toEqual([last, last, last])
  expect(newest && before && newest.time - before.time).toBe(60)
  expect(book.asks[0]?.price).toBeGreaterThan(book.bids[0]?.price ?? last)
  expect(Number(ticker?.sell)).toBe(book.asks[0]?.price)
})

test('rankings go by gain, by loss or by turnover, in the money asked for', async () => {
  const rank = (params: object) =>
    ask('trans', 'topData', { area: 'all', ...params }, listOf(QVTopTickerDataModel.fromJson))
  const rates = (rows: QVTopTickerDataModel[]) => rows.map(({ riseRate }) => Number(riseRate))
  const [gains, losses] = [await rank({ dir: '0', rate: 'usd' }), await rank({ dir: '1', rate: 'usd' })]
  expect(rates(gains)).toEqual(rates(losses).reverse())
  expect(rates(gains)[0]).toBeGreaterThan(rates(losses)[0] ?? 0)
  const byTurnover = await rank({ turnover: 'true', rate: 'cny' })
  expect(byTurnover.every(({ marketShowName }) => marketShowName.endsWith('/DQ'))).toBe(true)
  expect(Number(byTurnover[0]?.turnover)).toBeGreaterThan(Number(byTurnover.at(-1)?.turnover))
})

test('the funds of a market', async () => {
  const fund = await ask('analysis', 'getFundDistribute', { marketName }, member('obj', FundDistribute.fromJson))
  const { smallBuyPercent, middleBuyPercent, largeBuyPercent, ...figures } = FundDistribute.figures(fund)
  const sold = figures.smallSellPercent + figures.middleSellPercent + figures.largeSellPercent
  expect(smallBuyPercent + middleBuyPercent + largeBuyPercent + sold).toBeCloseTo(1, 3)
  const large = await ask('analysis', 'getBigRecord', { marketName }, member('array', listOf(FundBigRecord.fromJson)))
  expect(large).toHaveLength(20)
})
