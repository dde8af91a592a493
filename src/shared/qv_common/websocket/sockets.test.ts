import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../exchange/exchange'
import { signIn, testExchange } from '../../../../exchange/forTests'
import { QVUserInfoManager } from '../model/QVUserInfoManager'
import {
  QVWSDepthGeneralChannel,
  QVWSKLineChannel,
  QVWSSingleTickerChannel,
  QVWSTickerChannel,
  WSFuturesGeneralChannel,
} from './channels'
import { DiffWebSocketService } from './DiffWebSocketService'
import { FuturesPrivateWebSocketService } from './FuturesPrivateWebSocketService'
import { FuturesPublicWebSocketService } from './FuturesPublicWebSocketService'
import { SpotWebSocketService } from './SpotWebSocketService'
import { WebSocketManager } from './WebSocketManager'

let exchange: Exchange
let sent: object[]

beforeEach(async () => {
  vi.useFakeTimers()
  exchange = testExchange()
  sent = []
  const { connect } = exchange
  exchange.connect = (...client) => {
    const line = connect(...client)
    const receive = (text: string) => {
      sent.push(JSON.parse(text))
      line.receive(text)
    }
    return { ...line, receive }
  }
})
afterEach(() => {
  for (const socket of [SpotWebSocketService, DiffWebSocketService]) socket.closeWS()
  FuturesPublicWebSocketService.closeWS()
  vi.useRealTimers()
})
const pass = (milliseconds = 100) => vi.advanceTimersByTimeAsync(milliseconds)

test('subscriptions made before, during and after a broken connection all bring data', async () => {
  const seen: string[] = []
  const follow = (name: string) =>
    SpotWebSocketService.addChannel(QVWSSingleTickerChannel(name, 'USDT'), () => seen.push(name))
  const ends = [follow('BTC')]
  WebSocketManager.openMarketSockets()
  await pass()
  expect(seen).toEqual(['BTC'])
  exchange.dropSockets()
  expect(SpotWebSocketService.isOpen).toBe(false)
  ends.push(follow('ETH'))
  follow('QV')()
  seen.length = 0
  sent.length = 0
  await pass(5100)
  expect(seen).toEqual(['BTC', 'ETH'])
  const frame = { binary: true, isZip: true, event: 'addChannel' }
  expect(sent).toEqual([
    { ...frame, channel: 'top_single_btcusdt' },
    { ...frame, channel: 'top_single_ethusdt' },
  ])
  for (const end of ends) end()
  expect(sent.slice(2)).toMatchObject([{ event: 'removeChannel' }, { event: 'removeChannel' }])
  sent.length = 0
  await pass(3000)
  expect(sent).toEqual([{ binary: false, isZip: false, event: 'addChannel', channel: 'ping' }, { action: 'ping' }])
})

test('ticker lists of one channel share a subscription, and no one loses a symbol to another', async () => {
  WebSocketManager.openMarketSockets()
  await pass()
  const follow = (symbols: string) =>
    SpotWebSocketService.addChannel(QVWSTickerChannel('top_choise', { symbols }), () => {})
  const news = () => sent.splice(0).map((frame) => Object.values(frame).slice(2).join(' '))
  const first = follow('btcusdt,ethusdt')
  const second = follow('ethusdt,qvusdt')
  const third = follow('xrpusdt')
  expect(news()).toEqual([
    'addChannel top_choise btcusdt,ethusdt',
    'removeChannel top_choise btcusdt,ethusdt',
    'addChannel top_choise btcusdt,ethusdt,qvusdt',
    'removeChannel top_choise btcusdt,ethusdt,qvusdt',
    'addChannel top_choise btcusdt,ethusdt,qvusdt,xrpusdt',
  ])
  second()
  expect(news()).toEqual(['removeChannel top_choise ethusdt,qvusdt', 'addChannel top_choise btcusdt,ethusdt,xrpusdt'])
  third()
  first()
  expect(news().at(-1)).toBe('removeChannel top_choise btcusdt,ethusdt')
})

test('books and tickers are handed over once in 100 ms, bars one by one', async () => {
  WebSocketManager.openMarketSockets()
  await pass()
  const [books, bars]: [unknown[], unknown[][]] = [[], []]
  const hourAgo = exchange.world.now() - 3600_000
  const ends = [
    SpotWebSocketService.addChannel(QVWSDepthGeneralChannel('BTC', '0.1', 'USDT'), ({ b }) => books.push(b)),
    SpotWebSocketService.addChannel(QVWSKLineChannel('BTC', '15min', 'USDT', hourAgo), ({ D }) =>
      bars.push(...(D as [][])),
    ),
  ]
  for (let i = 0; i < 5; i++) exchange.tick()
  await pass()
  expect(books).toHaveLength(1)
  const times = bars.map(([time]) => time as number)
  expect(times.length).toBeGreaterThanOrEqual(9)
  expect(times).toEqual(times.toSorted((a, b) => a - b))
  for (const end of ends) end()
})

test('contract data follows the area, and survives a change of it', async () => {
  WebSocketManager.openFuturesPublicSocket('usdt')
  const marks: object[] = []
  const end = FuturesPublicWebSocketService.addChannel(
    WSFuturesGeneralChannel({ symbols: 'All', channel: '.mark' }),
    ({ data }) => marks.push(Object.keys(data as object)),
  )
  await pass()
  WebSocketManager.openFuturesPublicSocket('dq')
  await pass()
  expect(marks).toEqual([expect.arrayContaining(['BTC_USDT']), ['ETH_DQ', 'BTC_DQ']])
  end()
})

test('private contract data comes to the signed-in user, with a new log-in after each connection', async () => {
  const funds: unknown[] = []
  const channel = WSFuturesGeneralChannel({ channel: 'Fund.change', data: { futuresAccountType: '1' } })
  const end = FuturesPrivateWebSocketService.addChannel(channel, ({ data }) => funds.push(data))
  const tell = async (userId: string, data: object) => {
    exchange.world.tell({ userId, channel: 'Fund.change', futuresAccountType: '1', data })
    await pass()
  }
  WebSocketManager.openFuturesPrivateSocket('usdt')
  await pass()
  expect(sent).toEqual([])
  await signIn(exchange, 'full')
  WebSocketManager.openFuturesPrivateSocket('usdt')
  await pass()
  await tell('10001', { amount: '1' })
  await tell('10002', { amount: '2' })
  expect(sent.map((frame) => Object.keys(frame))).toEqual([
    ['action', 'token', 'timestamp', 'sign', 'edition'],
    ['action', 'channel', 'futuresAccountType'],
  ])
  exchange.dropSockets('private')
  await pass(15100)
  await tell('10001', { amount: '3' })
  expect(funds).toEqual([{ amount: '1' }, { amount: '3' }])
  // A new connection in place of a dead one tells of the same account.
  await FuturesPrivateWebSocketService.enterCompetition(1)
  sent.splice(0)
  FuturesPrivateWebSocketService.reconnect()
  await pass()
  expect(sent).toMatchObject([{ action: 'login', subAccount: { periodId: 1 } }, { action: 'subscribe' }])

  QVUserInfoManager.sharedInstance.token = 'no session of the exchange'
  WebSocketManager.openFuturesPrivateSocket('usdt')
  await pass()
  expect(FuturesPrivateWebSocketService.isOpen).toBe(false)
  // Once the user has a contract account, the exchange may let the same session in.
  sent.splice(0)
  WebSocketManager.openFuturesPrivateSocket('usdt')
  await pass()
  expect(sent).toMatchObject([{ action: 'login' }])
  QVUserInfoManager.sharedInstance.token = ''
  WebSocketManager.openFuturesPrivateSocket('usdt')
  await pass()
  expect(FuturesPrivateWebSocketService.status).toBe('closed')
  end()
})

test('a contract topic is subscribed with each of its parameters, and ends with none but its own', async () => {
  await signIn(exchange, 'full')
  WebSocketManager.openFuturesPrivateSocket('usdt')
  await pass()
  const heard: unknown[] = []
  const follow = (symbol: string) =>
    FuturesPrivateWebSocketService.addChannel(
      WSFuturesGeneralChannel({ channel: 'Positions.change', data: { futuresAccountType: '1', symbol } }),
      ({ data }) => heard.push((data as { symbol: string }).symbol),
    )
  const tell = async (symbol: string) => {
    exchange.world.tell({
      userId: '10001',
      channel: 'Positions.change',
      futuresAccountType: '1',
      symbol,
      data: { symbol },
    })
    await pass()
    return heard.splice(0)
  }
  const [bitcoin, again, ether] = [follow('BTC_USDT'), follow('BTC_USDT'), follow('ETH_USDT')]
  expect(sent.splice(0).filter((frame) => 'channel' in frame)).toHaveLength(2)
  expect([await tell('BTC_USDT'), await tell('ETH_USDT')]).toEqual([
    ['BTC_USDT', 'BTC_USDT', 'BTC_USDT'],
    ['ETH_USDT', 'ETH_USDT', 'ETH_USDT'],
  ])
  exchange.dropSockets('private')
  await pass(15_100)
  expect(await tell('ETH_USDT')).toHaveLength(3)
  ether()
  expect([await tell('BTC_USDT'), await tell('ETH_USDT')]).toEqual([['BTC_USDT', 'BTC_USDT'], []])
  bitcoin()
  expect(await tell('BTC_USDT')).toEqual(['BTC_USDT'])
  again()
  FuturesPrivateWebSocketService.closeWS()
})

test.each([
  [QVWSDepthGeneralChannel('BTC', '0.01', 'USDT'), { channel: 'dish_depth_001_btcusdtdefault' }],
  [QVWSDepthGeneralChannel('BTC', '', 'USDT'), { channel: 'dish_length_20_btcusdtdefault' }],
  [QVWSKLineChannel('BTC', '15min', 'DQ', 5), { channel: 'btcdq_kline_15min', data: { lastTime: '5' } }],
  [
    WSFuturesGeneralChannel({ symbols: 'BTC_USDT', channel: '.DepthWhole', size: 20 }),
    { channel: 'BTC_USDT.DepthWhole', data: { size: 20 } },
  ],
])('%j', (channel, expected) => {
  expect(channel).toEqual(expected)
})
