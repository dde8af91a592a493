import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { FuturesPublicWebSocketService } from 'qv_common/websocket/FuturesPublicWebSocketService'
import { SpotWebSocketService } from 'qv_common/websocket/SpotWebSocketService'
import { WebSocketManager } from 'qv_common/websocket/WebSocketManager'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../exchange/exchange'
import { testExchange } from '../../../../exchange/forTests'
import { futuresPrices } from './futuresPrices'
import { MarketPrices, type PriceNews, priceColour } from './MarketPrices'
import { spotPrices } from './spotPrices'

const finger = vi.hoisted(() => ({ isDown: false, moves: false }))
vi.mock('platform/press', () => ({ isTouched: () => finger.isDown, isMoving: () => finger.moves }))

const bitcoin = 'tnxbtcusdt'
const shown = () => spotPrices().of(bitcoin).last

let exchange: Exchange
let calls: string[]
const ends: (() => void)[] = []
beforeEach(() => {
  exchange = testExchange()
  calls = []
  const { fetch } = globalThis
  vi.stubGlobal('fetch', (path: string, init: RequestInit) => {
    const market = new URLSearchParams(String(init.body)).get('market')
    calls.push(market ?? path.slice(path.lastIndexOf('/') + 1))
    return fetch(path, init)
  })
  vi.useFakeTimers()
})
afterEach(async () => {
  for (const end of ends.splice(0)) end()
  SpotWebSocketService.closeWS()
  await vi.advanceTimersByTimeAsync(10)
  vi.useRealTimers()
})
const follow = (symbols: string[], area?: string) => ends.push(spotPrices().follow({ symbols, area }))
const move = (price: number) => {
  // What the exchange does each second would move it on.
  exchange.run()
  exchange.world.marketNamed('BTC/USDT').set(price)
  exchange.tick(0)
}

test('a market shown in three places is asked for once, and has one price', async () => {
  follow([bitcoin])
  follow([bitcoin, 'tnxqvdq'])
  await vi.advanceTimersByTimeAsync(100)
  expect(calls.splice(0)).toEqual([`${bitcoin},tnxqvdq`])
  follow([bitcoin, 'tnxethusdt'], 'USDT')
  await vi.advanceTimersByTimeAsync(100)
  expect(calls.splice(0).sort()).toEqual(['getTickersByArea', 'tnxqvdq'])
  exchange.world.marketNamed('BTC/USDT').set(26000)
  await vi.advanceTimersByTimeAsync(3000)
  expect([calls.length, Number(shown())]).toEqual([2, 26000])
  const stored = () => defaultQVCacheManager.getData('mainCurrencyMarketdataKey')
  expect(stored()).toBe('')
  for (const end of ends.splice(0)) end()
  expect(stored()).toContain('"symbol":"tnxqvdq"')
  calls.length = 0
  await vi.advanceTimersByTimeAsync(9000)
  expect(calls).toEqual([])
})

test('a view that leaves makes the others ask for nothing', async () => {
  follow([bitcoin])
  follow(['tnxqvdq'])
  await vi.advanceTimersByTimeAsync(100)
  ends.shift()?.()
  await vi.advanceTimersByTimeAsync(100)
  expect(calls.splice(0)).toEqual([`${bitcoin},tnxqvdq`])
  await vi.advanceTimersByTimeAsync(3000)
  expect(calls).toEqual(['tnxqvdq'])
})

test('while the socket is open, it tells the prices and nobody asks again', async () => {
  WebSocketManager.openMarketSockets()
  follow([bitcoin])
  await vi.advanceTimersByTimeAsync(200)
  expect(calls.splice(0)).toEqual([bitcoin])
  move(27000)
  await vi.advanceTimersByTimeAsync(9000)
  expect([calls, Number(shown())]).toEqual([[], 27000])
})

test('a line that died silently does not freeze the prices', async () => {
  WebSocketManager.openMarketSockets()
  follow([bitcoin])
  await vi.advanceTimersByTimeAsync(200)
  exchange.silence('', 'open')
  move(27000)
  await vi.advanceTimersByTimeAsync(10_500)
  expect(Number(shown())).toBe(27000)
  move(28000)
  await vi.advanceTimersByTimeAsync(3000)
  expect([Number(shown()), spotPrices().isLost]).toEqual([28000, false])
  SpotWebSocketService.reconnect()
  await vi.advanceTimersByTimeAsync(200)
  calls.length = 0
  move(29000)
  await vi.advanceTimersByTimeAsync(9000)
  expect([calls, Number(shown())]).toEqual([[], 29000])
})

test('where calls die with the socket, the next connection tells the prices', async () => {
  WebSocketManager.openMarketSockets()
  follow([bitcoin])
  await vi.advanceTimersByTimeAsync(200)
  exchange.silence('', 'open')
  exchange.trouble({ as: 'wait', method: 'getTickers', milliseconds: 1e9, times: 1e9 })
  await vi.advanceTimersByTimeAsync(18_000)
  move(27000)
  await vi.advanceTimersByTimeAsync(200)
  expect([Number(shown()), spotPrices().isLost]).toEqual([27000, false])
})

test('what the socket says nothing of, or nothing readable, is asked for every 10 s', async () => {
  const addChannel = vi.fn()
  const ask = vi.fn(async () => [{ symbol: 'a', last: '1' }])
  const prices = new MarketPrices({
    askSymbols: ask,
    askArea: ask,
    pushed: {
      socket: { isOpen: true, isTelling: true, addChannel } as never,
      channel: () => ({ channel: 'a' }),
      read: ({ last }) => [['a', () => ({ symbol: 'a', last: String(last).toUpperCase() })]],
    },
  })
  ends.push(prices.follow({ symbols: ['a'] }))
  const tell = addChannel.mock.lastCall?.[1]
  await vi.advanceTimersByTimeAsync(9900)
  expect(ask).toHaveBeenCalledTimes(1)
  tell({ last: Object.create(null) })
  await vi.advanceTimersByTimeAsync(10_200)
  expect(ask).toHaveBeenCalledTimes(3)
  tell({ last: 2 })
  await vi.advanceTimersByTimeAsync(9800)
  expect([ask.mock.calls.length, prices.of('a').last]).toEqual([3, '2'])
})

test.each(['D', 'd'])('a list of prices may come as %s', async (name) => {
  const addChannel = vi.spyOn(SpotWebSocketService, 'addChannel').mockReturnValue(() => {})
  follow([bitcoin, 'tnxqvdq'])
  await vi.advanceTimersByTimeAsync(100)
  addChannel.mock.lastCall?.[1]({ [name]: [{ c: 'BTC', e: 'USDT', p: '5', d: '4' }] })
  await vi.advanceTimersByTimeAsync(0)
  addChannel.mockRestore()
  expect(shown()).toBe('5')
})

test("a contract is asked for while the socket is connected to another contract's area", async () => {
  WebSocketManager.openFuturesPublicSocket('usdt')
  ends.push(futuresPrices().follow({ symbols: ['BTC_DQ'] }), () => FuturesPublicWebSocketService.closeWS())
  await vi.advanceTimersByTimeAsync(200)
  calls.length = 0
  await vi.advanceTimersByTimeAsync(6000)
  expect(calls).toHaveLength(2)
  WebSocketManager.openFuturesPublicSocket('dq')
  await vi.advanceTimersByTimeAsync(200)
  calls.length = 0
  await vi.advanceTimersByTimeAsync(6000)
  expect(calls).toEqual([])
})

test('while the list moves its prices wait, but not for long', async () => {
  WebSocketManager.openMarketSockets()
  follow([bitcoin])
  await vi.advanceTimersByTimeAsync(200)
  move(26000)
  await vi.advanceTimersByTimeAsync(200)
  finger.moves = true
  move(27000)
  await vi.advanceTimersByTimeAsync(1000)
  expect(Number(shown())).toBe(26000)
  await vi.advanceTimersByTimeAsync(2500)
  expect(Number(shown())).toBe(27000)
  move(28000)
  await vi.advanceTimersByTimeAsync(200)
  finger.moves = false
  await vi.advanceTimersByTimeAsync(200)
  expect(Number(shown())).toBe(28000)
})

test('while a finger is down a long list is told in portions, each market with its newest price', async () => {
  finger.isDown = true
  finger.moves = true
  const addChannel = vi.fn()
  const prices = new MarketPrices({
    askSymbols: async () => [],
    askArea: async () => [],
    pushed: {
      socket: { isOpen: true, addChannel } as never,
      channel: () => ({ channel: 'all' }) as never,
      read: ({ last }) =>
        Array.from({ length: 100 }, (_, index) => [`${index}`, () => ({ symbol: `${index}`, last: String(last) })]),
    },
  })
  ends.push(prices.follow({ symbols: [], area: 'USDT' }))
  const receive = addChannel.mock.lastCall?.[1]
  const told = () => Array.from({ length: 100 }, (_, index) => prices.of(`${index}`).last)
  // What moves has waited so long that all of it is told now.
  await vi.advanceTimersByTimeAsync(3000)
  receive({ last: 1 })
  await vi.advanceTimersByTimeAsync(0)
  expect([told().at(0), told().at(-1)]).toEqual(['1', '--'])
  receive({ last: 2 })
  await vi.advanceTimersByTimeAsync(100)
  finger.isDown = false
  finger.moves = false
  expect(new Set(told())).toEqual(new Set(['2']))
})

test('prices that can no longer be had stay, and are known to be old until others come', async () => {
  follow([bitcoin])
  await vi.advanceTimersByTimeAsync(100)
  const before = shown()
  exchange.trouble({ as: 'status', status: 500, method: 'getTickers' })
  exchange.world.marketNamed('BTC/USDT').set(28000)
  await vi.advanceTimersByTimeAsync(3000)
  expect([spotPrices().isLost, shown()]).toEqual([true, before])
  await vi.advanceTimersByTimeAsync(3000)
  expect([spotPrices().isLost, Number(shown())]).toEqual([false, 28000])
})

test('a frame that comes when the network has gone does not make the prices current', async () => {
  WebSocketManager.openMarketSockets()
  follow([bitcoin])
  await vi.advanceTimersByTimeAsync(200)
  for (const onLine of [false, true]) {
    vi.stubGlobal('navigator', { onLine })
    move(27000)
    await vi.advanceTimersByTimeAsync(200)
    expect(spotPrices().isLost).toBe(!onLine)
  }
})

test('an answer that was overtaken changes no price', async () => {
  let answer = (_: PriceNews[]) => {}
  const askSymbols = () => new Promise<PriceNews[]>((resolve) => (answer = resolve))
  const prices = new MarketPrices({ askSymbols, askArea: askSymbols })
  ends.push(prices.follow({ symbols: ['a'] }))
  const asked = prices.reload()
  prices.take([{ symbol: 'a', last: '2' }])
  answer([{ symbol: 'a', last: '1', vol: '5' }])
  await asked
  expect(prices.of('a')).toMatchObject({ last: '2', vol: '--' })
})

test('of the kept prices the newest stands, until one is told', () => {
  const prices = new MarketPrices({ askSymbols: async () => [], askArea: async () => [] })
  prices.take([{ symbol: 'told', last: '9' }])
  for (const time of [2, 3, 1]) prices.begin(['told', 'kept'].map((symbol) => ({ symbol, last: String(time), time })))
  expect(['told', 'kept'].map((symbol) => prices.of(symbol).last)).toEqual(['9', '3'])
  expect([priceColour(prices.of('kept')), prices.timeOf('kept')]).toEqual(['text-white02', 3])
  prices.take([{ symbol: 'kept', last: '4' }])
  expect(prices.of('kept').last).toBe('4')
})

test('a price wears the colour of its last move until it has stood still', () => {
  const prices = new MarketPrices({ askSymbols: async () => [], askArea: async () => [] })
  const colours = ['1', '2', '1.5', '1.5', ''].map((last, turn) => {
    if (turn === 4) vi.advanceTimersByTime(3000)
    prices.take([{ symbol: 'a', last }])
    return priceColour(prices.of('a'))
  })
  expect(colours).toEqual(['text-white02', 'text-up', 'text-down', 'text-down', 'text-white02'])
})
