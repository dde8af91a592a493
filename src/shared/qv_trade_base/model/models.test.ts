import { expect, test } from 'vitest'
import { FundDistribute } from './FundDistribute'
import { FuturesAssetsModel } from './FuturesAssetsModel'
import { FuturesCurrencyModel } from './FuturesCurrencyModel'
import { FuturesDepthModel } from './FuturesDepthModel'
import { FuturesEntrustModel } from './FuturesEntrustModel'
import { FuturesMarginOpen } from './FuturesMargin'
import { FuturesMarketModel } from './FuturesMarketModel'
import { FuturesPositions } from './FuturesPositions'
import { FuturesTickerModel } from './FuturesTickerModel'
import { QVDepthModel } from './QVDepthModel'
import { QVMarketChartModel } from './QVMarketChartModel'
import { QVTickerDataModel, rise } from './QVTickerDataModel'

test("a ticker's figures become texts", () => {
  const ticker = { last: '2.50', riseRate: -1.5 }
  expect(QVTickerDataModel.fromJson({ symbol: 'tnxqvdq', time: 7, ticker })).toMatchObject({
    symbol: 'tnxqvdq',
    last: '2.50',
    riseRate: '-1.5',
    vol: '',
    date: '7',
    exeByRate: 1,
  })
})

test.each([
  ['1.5', '+1.5%', 'text-up'],
  ['-2', '-2%', 'text-down'],
  ['0.00', '0.00%', 'text-white02'],
  ['', '--%', 'text-white02'],
])('a change of %j reads %s', (rate, text, colour) => expect(rise(rate)).toEqual({ text, colour }))

test('an order book skips short rows, whichever source it has', () => {
  const asks = [{ price: 100, amount: 2 }]
  const rows = [['100', 2], ['99']]
  expect(QVDepthModel.fromJson({ asks: rows, bids: [], currentPrice: '1' })).toEqual({
    asks,
    bids: [],
    currentPrice: '1',
  })
  expect(QVDepthModel.fromWSJson({ s: rows, b: [], c: 1e-7 })).toEqual({ asks, bids: [], currentPrice: '0.0000001' })
  expect(FuturesDepthModel.fromJson({ asks: rows })).toEqual({ asks, bids: [] })
  expect(FuturesDepthModel.fromJson({ ask: [{ price: '100', quantity: '2' }] })).toEqual({ asks, bids: [] })
  expect(QVDepthModel.fromJson({ asks: rows, currentPrice: '1' })).toMatchObject({ asks, bids: [] })
})

test('a bar has another order in each source', () => {
  const bar = { time: 120, openPrice: 1, closePrice: 2, highPrice: 4, lowPrice: 0.5, vol: 10 }
  expect(QVMarketChartModel.fromWsJson([120999, 1, 4, 0.5, 2, 10])).toEqual(bar)
  expect(QVMarketChartModel.fromHttpJson([120, 0, 'x', 1, 2, 4, 0.5, 10])).toEqual(bar)
  expect(QVMarketChartModel.fromHttpJson([120, 0, 0, 1, 2, 4, 0.5]).time).toBe(0)
})

test('without any trade every share of the funds is 0', () => {
  const fund = FundDistribute.fromJson({ buyVolume: 30, sellVolume: 10, smallTransBuyVolume: 4 })
  expect(FundDistribute.figures(fund)).toMatchObject({ totalInflow: 40, smallInflow: 4, smallBuyPercent: 0.1 })
  expect(FundDistribute.figures(FundDistribute.fromJson({})).largeSellPercent).toBe(0)
})

test('the smallest sizes keep their digits and their side', () => {
  const position = FuturesPositions.fromJson({ side: 2, amount: 5e-7, unrealizedPnl: 1.5e-8 })
  expect(position).toMatchObject({ amount: '0.0000005', unrealizedPnl: '0.000000015' })
  expect(FuturesPositions.isShort(position)).toBe(false)
  const written = { ...position, amount: '-5e-7' }
  expect([FuturesPositions.isShort(written), FuturesPositions.amountZ(written)]).toEqual([true, '5e-7'])
})

test.each([
  ['1', '2', 0.5],
  ['1', '0', 0],
  ['0.5', 'x', 0.5],
  ['0.5', '', 0.5],
  ['--', '2', 0],
])('of an order over %2$s, %1$s is %3$d filled', (tradeAmount, amount, part) =>
  expect(FuturesEntrustModel.progress(FuturesEntrustModel.fromJson({ tradeAmount, amount }))).toBe(part),
)

test('contract rows', () => {
  expect(FuturesMarketModel.fromJson({ leverage: 1, isSupportMixMargin: true, depth: ['0.1', 1e-7] })).toMatchObject({
    leverage: 1,
    isSupportMixMargin: 1,
    onlyWhitelistVisible: 0,
    depthString: '0.1,0.0000001',
    checkPriceDecimal: 3,
  })
  expect(FuturesCurrencyModel.fromJson({ name: 'usdt', contractType: 1 }).nameContractType).toBe('usdt_1')
  expect(FuturesMarginOpen.fromJson({ marketId: 100, level: 2 }).marketIdLevel).toBe('100_2')
  expect(FuturesTickerModel.fromJson('BTC_USDT', [1, 2, 3, null, 5, 6, 7])).toMatchObject({
    low: '3',
    last: '',
    lastRmb: '',
  })
})

test.each([
  ['open', 'rise', '1', '1'],
  ['open', 'fall', '2', '-1'],
  ['close', 'rise', '3', '-1'],
  ['close', 'fall', '4', '1'],
])('an order of the second back end to %s on a %s', (offset, direction, side, type) => {
  const order = FuturesEntrustModel.fromJson({
    entrust_id: 5,
    symbol: 'btc-usdt',
    quantity: '2',
    entrust_quantity: 'null',
    price: '9',
    limit_price: '8',
    make_amount: '1',
    market_quantity: '',
    time: 1700000000,
    typ: 'limit',
    offset,
    direction,
  })
  expect(order).toMatchObject({ id: '5', amount: '2', price: '8', avgPrice: '--', tradeAmount: '1', side, type })
  expect(order.createTime).toBe('1700000000000')
  expect(FuturesEntrustModel.progress(order)).toBe(0.5)
  expect(FuturesEntrustModel.currencyName(order)).toBe('btc')
})

test('an order of the futures back end', () => {
  const order = FuturesEntrustModel.fromJson({ symbol: null, id: 1, side: 6, action: 31, showStatus: '6', amount: 'x' })
  expect(order).toMatchObject({ id: '1', side: '6', canCancel: undefined })
  expect(FuturesEntrustModel.actionName(order)).toBe('IOC')
  expect(FuturesEntrustModel.optionString(order)).toBe('撤销失败')
  expect(FuturesEntrustModel.entrustTypeString2(order)).toBe('限价')
  expect(FuturesEntrustModel.sourceTypeString(order)).toBe('--')
  expect(FuturesEntrustModel.time(order)).toBe('--')
})

const long = { side: '1', amount: '2', avgPrice: '100', leverage: '10', marginRate: '0.05' }

test.each([
  [long, '110', '20.00', '100.00'],
  [long, '90', '-20.00', '-100.00'],
  [{ ...long, side: '2', amount: '-2' }, '90', '20.00', '100.00'],
  [{ ...long, side: '0' }, '110', '-20.00', '-100.00'],
  [long, '', '0.00', '0.00'],
  [{ ...long, avgPrice: '' }, '110', '0.00', '0.00'],
  [{ ...long, avgPrice: '0' }, '110', '220.00', '0.00'],
])('the profit of %o at %s', (map, price, profit, rate) => {
  const position = FuturesPositions.fromJson(map)
  expect(FuturesPositions.operatorUnrealizedPnl(position, price)).toBe(profit)
  expect(FuturesPositions.operatorReturnRate(position, price)).toBe(rate)
  expect(FuturesPositions.operatorMarginRate(position)).toBe('5.00')
})

test('a position of the second back end', () => {
  const position = FuturesPositions.fromJson({
    oder_id: 3,
    symbol: 'KBTC_KUSD',
    direction: 'fall',
    quantity: '1',
    cash: 7,
  })
  expect(position).toMatchObject({ id: '3', side: '0', marginMode: '2', liquidatePrice: '--', margin: '7', mode: '' })
  expect(FuturesPositions.isDemo(position)).toBe(true)
})

test('of an asset that does not say what is free, nothing is', () => {
  const asset = FuturesAssetsModel.fromJson({ currencyName: 'USDT', amount: '500', crossWalletBalance: null })
  expect(asset).toMatchObject({ amount: '500', crossWalletBalance: '0.00', availableBalance: '0.00' })
})
