import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../exchange/exchange'
import { testExchange } from '../../../../exchange/forTests'
import { QVWSKLineChannel } from './channels'
import { type Feed, Live } from './Live'
import { SpotWebSocketService } from './SpotWebSocketService'
import { WebSocketManager } from './WebSocketManager'

let exchange: Exchange
beforeEach(() => {
  vi.useFakeTimers()
  exchange = testExchange()
})
afterEach(() => {
  SpotWebSocketService.closeWS()
  vi.useRealTimers()
})
const pass = (milliseconds = 200) => vi.advanceTimersByTimeAsync(milliseconds)

test('what needs a beginning is asked for first, then pushed, and asked for while the socket is shut or silent', async () => {
  const hour = 3600_000
  const known = hour * (Math.floor(exchange.world.now() / hour) - 2)
  const ask = vi.fn(async () => [known])
  const bars = new Live<number[]>({
    ask,
    pushed: {
      socket: SpotWebSocketService,
      channel: (held) => held && QVWSKLineChannel('BTC', '60min', 'USDT', held.at(-1) ?? 0),
      read: ({ D }, held = []) => [...new Set([...held, ...(D as number[][]).map(([time = 0]) => time)])],
    },
  })
  WebSocketManager.openMarketSockets()
  await pass()
  const end = bars.follow()
  await pass()
  expect([ask.mock.calls.length, bars.value?.length]).toEqual([1, 3])
  exchange.dropSockets()
  await pass(4000)
  expect([ask.mock.calls.length, bars.value]).toEqual([3, [known]])
  await pass(2000)
  expect(bars.value).toHaveLength(3)
  exchange.silence('', 'open')
  await pass(10_000)
  ask.mockClear()
  await pass(6000)
  expect(ask).toHaveBeenCalledTimes(2)
  end()
  ask.mockClear()
  await pass(10_000)
  expect(ask).not.toHaveBeenCalled()
})

test('what its own topic says nothing of for 10 s is asked for, though the socket tells other things', async () => {
  const addChannel = vi.fn()
  const ask = vi.fn(async () => 'asked')
  const socket = { isOpen: true, isTelling: true, addChannel } as never
  const book = new Live({ ask, pushed: { socket, channel: () => ({ channel: 'book' }), read: ({ s }) => String(s) } })
  const end = book.follow()
  await pass(3000)
  addChannel.mock.lastCall?.[1]({ s: 'told' })
  await pass(9900)
  expect([ask.mock.calls.length, book.value]).toEqual([1, 'told'])
  await pass(10_000)
  expect([ask.mock.calls.length, book.value]).toEqual([2, 'asked'])
  end()
  await pass(20_000)
  expect(ask).toHaveBeenCalledTimes(2)
})

test('it is lost when it cannot be had, and a late answer does not undo a newer one', async () => {
  const answers: ((answer?: string) => void)[] = []
  const feed: Feed<string> = { ask: () => new Promise((resolve) => answers.push(resolve)) }
  const live = new Live(feed)
  const asked = [live.load(), live.load(), live.load()]
  answers[1]?.('new')
  answers[0]?.('old')
  await Promise.all(asked.slice(0, 2))
  expect([live.value, live.isLost]).toEqual(['new', false])
  answers[2]?.()
  expect(await asked[2]).toBe(false)
  expect([live.value, live.isLost]).toEqual(['new', true])
  const before = live.load()
  live.change()
  answers[3]?.('old')
  await before
  expect(live.value).toBe('new')
})
