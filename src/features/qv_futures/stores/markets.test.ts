import { FuturesPublicWebSocketService } from 'qv_common/websocket/FuturesPublicWebSocketService'
import { Live } from 'qv_common/websocket/Live'
import { WebSocketManager } from 'qv_common/websocket/WebSocketManager'
import { QVDatabase } from 'qv_database/QVDatabase'
import { FuturesMarketModel } from 'qv_trade_base/model/FuturesMarketModel'
import { FuturesMarketModelEx } from 'qv_trade_base/utils/futures_database_api'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../exchange/exchange'
import { signIn, testExchange } from '../../../../exchange/forTests'
import { tables } from '../calls/FuturesConfigRemoteService'
import { requestNotice } from '../calls/requestNotice'
import { diffMarketChoice } from '../pages/marketSearch/marketChoices'
import { QvDiff } from '../QvDiff'
import { QvFutures } from '../QvFutures'
import { QvFuturesProvider } from './QvFuturesProvider'

const families = {
  futures: new QvFutures().interfaces.getKLineDataPresenterInterface(),
  diff: new QvDiff().interfaces.getKLineDataPresenterInterface(),
}
type Family = keyof typeof families

let exchange: Exchange
const ends: (() => void)[] = []
beforeEach(async () => {
  exchange = testExchange()
  await tables.markets()
  vi.useFakeTimers()
})
afterEach(async () => {
  for (const end of ends.splice(0)) end()
  FuturesPublicWebSocketService.closeWS()
  await pass()
  vi.useRealTimers()
})
const pass = (milliseconds = 300) => vi.advanceTimersByTimeAsync(milliseconds)
const market = (family: Family = 'futures') =>
  exchange.world[family === 'diff' ? 'secondMarkets' : 'contractMarkets'].get('BTC_USDT')
const move = (price: number) => {
  // What was due before.
  exchange.tick(0)
  market()?.set(price)
  exchange.tick(0)
}

test.each<[Family, number]>([
  ['futures', 60],
  ['futures', 14400],
  ['diff', 60],
  ['diff', 604800],
])('%s: bars, book, trades and prices agree, and follow the price, every %i s', async (family, seconds) => {
  const source = await families[family].open('btc', 'usdt')
  const [bars, book, trades] = [new Live(source.bars(seconds)), new Live(source.book()), new Live(source.trades)]
  const markPrice = source.markPrice && new Live(source.markPrice)
  for (const live of [bars, book, trades, markPrice]) if (live) ends.push(live.follow())
  ends.push(source.prices.follow({ symbols: [source.symbol] }))
  await pass()
  const shown = () => [bars.value?.[0]?.closePrice, Number(trades.value?.[0]?.price)]
  const last = market(family)?.last
  expect([source.symbol, source.priceDecimal, source.amountDecimal]).toEqual(['BTC_USDT', 2, 3])
  expect(shown()).toEqual([last, last])
  expect([bars.value?.length, (bars.value?.[0]?.time ?? 0) - (bars.value?.[1]?.time ?? 0)]).toEqual([999, seconds])

  WebSocketManager.openFuturesPublicSocket('usdt')
  await pass()
  move(26000)
  await pass(3000)
  // It may have moved on by itself.
  const now = market(family)?.last
  expect(now).not.toBe(last)
  expect(shown()).toEqual([now, now])
  expect(bars.value).toHaveLength(999)
  expect(book.value?.asks[0]?.price).toBeGreaterThan(book.value?.bids[0]?.price ?? 26000)
  // What the second contract costs is its mark price.
  expect(Number(markPrice?.value)).toBe(market(family)?.mark)
  expect(Number(source.prices.of('BTC_USDT').last)).toBe(family === 'diff' ? market(family)?.mark : now)
})

/** The paths that are asked for from now on. */
function watchCalls(): string[] {
  const paths: string[] = []
  const { fetch } = globalThis
  vi.stubGlobal('fetch', (path: string, init: RequestInit) => {
    paths.push(new URL(path, 'http://localhost').pathname)
    return fetch(path, init)
  })
  return paths
}

test.each([
  ['usdt', undefined, 'U', '/usdt/'],
  ['dq', '0', 'DQ', '/dq/'],
  ['usdt', '1', 'competition', undefined],
  ['dq', '1', 'DQ', '/dq/'],
])('a contract in %s, code %s, opens in the area %s, and so do its prices', async (payer, code, area, path) => {
  const paths = watchCalls()
  const { prices, symbol } = await families.futures.open('btc', payer, code)
  ends.push(prices.follow({ symbols: [symbol] }))
  await pass()
  const asked = paths.find((one) => one.endsWith('ticker'))
  expect([QvFuturesProvider.shareInstance.areaType, /\/(usdt|dq)\//.exec(asked ?? '')?.[0]]).toEqual([area, path])
  expect(Number(prices.of(symbol).last)).toBeGreaterThan(0)
})

test('the competition is compared with none of the other areas', async () => {
  const compared = async (code?: string) => {
    let symbols: string[] = []
    const source = await families.futures.open('btc', 'usdt', code)
    await source.compare?.(async (rows) => {
      symbols = rows.map(({ symbol }) => symbol)
      return undefined
    })
    return symbols.sort()
  }
  expect(await compared()).toEqual(['BTC_DQ', 'BTC_USDT'])
  expect(await compared('1')).toEqual(['BTC_USDT'])
})

test('of the announcements only those about contracts come', async () => {
  const titles = async () => (await requestNotice()).map(({ englishTitle }) => englishTitle)
  const alone = await titles()
  await signIn(exchange)
  expect([alone, await titles()]).toEqual([['Funding rates change', 'A perpetual contract for XRP'], alone])
})

test('the markets are fetched again when the device has lost them, and otherwise only if they changed', async () => {
  const versions: unknown[] = []
  const { fetch } = globalThis
  vi.stubGlobal('fetch', (path: string, init: RequestInit) => {
    versions.push(new URL(path, 'http://localhost').searchParams.get('version'))
    return fetch(path, init)
  })
  expect(await tables.markets()).toBe(true)
  await QVDatabase.sharedInstance.delete(FuturesMarketModel)
  expect(await tables.markets()).toBe(true)
  exchange.trouble({ as: 'status', method: 'getMarketList' })
  expect(await tables.markets()).toBe(false)
  expect(versions).toEqual(['1', '0', '1'])
  expect((await FuturesMarketModelEx.getMarketPairs('BTC_USDT')).priceDecimal).toBe(2)
})

test('the second contract’s book and bars are asked for, and only the full screen hears its bars', async () => {
  const subscribe = vi.spyOn(FuturesPublicWebSocketService, 'addChannel')
  const source = await families.diff.open('btc', 'usdt')
  WebSocketManager.openFuturesPublicSocket('usdt')
  const lives = [new Live(source.book()), new Live(source.bars(60)), new Live(source.bars(3600, true))]
  for (const live of lives) ends.push(live.follow())
  await pass()
  expect(lives.every(({ value }) => value)).toBe(true)
  expect(subscribe.mock.calls.map(([{ channel }]) => channel)).toEqual(['BTC_USDT.KLine_h1'])
})

test('the second contract’s markets are no empty list when they were refused, and can be asked for again', async () => {
  const { lists, asked, search } = diffMarketChoice(() => {})
  exchange.trouble({ as: 'refuse', method: 'symbols' })
  await asked?.load()
  expect([lists[0]?.rows(), search('btc'), asked?.failed]).toEqual([undefined, undefined, true])
  await asked?.load()
  expect(search('btc')).toMatchObject([{ symbol: 'BTC_USDT' }])
})

test('a list that is refused at the first start, or cannot be stored, is fetched again', async () => {
  const provider = QvFuturesProvider.shareInstance
  const database = QVDatabase.sharedInstance
  await database.delete(FuturesMarketModel)
  exchange.trouble({ as: 'refuse', code: '4711', method: 'getMarketList', times: 2 })
  expect(await tables.markets()).toBe(true)
  const loaded = provider.setup()
  await vi.waitFor(() => expect(provider.loading.hasFailed).toBe(true))
  const { insertObjects } = database
  vi.spyOn(database, 'insertObjects').mockRejectedValueOnce(new Error('The disk is full'))
  const tries = provider.loadedTables
  provider.loading.retry()
  await vi.waitFor(() => expect([provider.loadedTables, provider.loading.hasFailed]).toEqual([tries + 1, true]))
  database.insertObjects = insertObjects
  provider.loading.retry()
  await loaded
  expect(await database.objects(FuturesMarketModel)).not.toEqual([])
})
