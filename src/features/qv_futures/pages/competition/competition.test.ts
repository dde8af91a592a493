import { shown } from 'platform/forTests'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { FuturesPrivateWebSocketService as socket } from 'qv_common/websocket/FuturesPrivateWebSocketService'
import { WebSocketManager } from 'qv_common/websocket/WebSocketManager'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { signIn, testExchange, testPages } from '../../../../../exchange/forTests'
import { decimal } from '../../../../../exchange/world/Ledger'
import { FuturesFundRemoteService } from '../../calls/FuturesFundRemoteService'
import { FuturesTradeRemoteService } from '../../calls/FuturesTradeRemoteService'
import { areas } from '../../model/areas'
import { countDown, timeOf } from '../../model/countDown'
import { explainContest } from './explainContest'
import { FuturesCompetitionState, timeLeft } from './FuturesCompetitionDialog'

const hour = 3600_000
let exchange: Exchange

beforeEach(async () => {
  exchange = testExchange()
  await signIn(exchange, 'sms')
  const userId = QVUserInfoManager.sharedInstance.userId ?? ''
  exchange.world.ledger.enter(userId, 'futures 1', 'USDT', 'deposit', { available: decimal('500') })
})
afterEach(() => socket.closeWS())

const order = () =>
  FuturesTradeRemoteService.doOrder('', { symbol: 'ETH_USDT', side: '1', action: '2', price: '', amount: '0.1' })

test('an order outside the competition says how it stands, and others speak for themselves', async () => {
  const closeDialog = testPages()
  const { contest, clock } = exchange.world
  contest.set(clock.now + hour, clock.now + 2 * hour)
  const early = await order()
  expect(early?.data).toMatchObject({ serverTime: contest.begins })
  expect(early && explainContest(early)).toBe(true)
  await closeDialog('FuturesCompetitionDialog')
  // The time may come as a text, or not at all.
  for (const data of [{ serverTime: String(contest.begins) }, {}]) {
    explainContest({ code: '14309', message: '', data })
    await closeDialog('FuturesCompetitionDialog')
  }
  contest.set(clock.now - hour, clock.now + hour)
  const late = await order()
  expect(late && explainContest(late)).toBe(false)
})

test('a ticket turns into money to compete with, and the socket tells of that', async () => {
  WebSocketManager.openFuturesPrivateSocket('usdt')
  await vi.waitFor(() => expect(socket.isOpen).toBe(true))
  const state = shown(
    new FuturesCompetitionState({ startTime: 0, status: 1, hasTicket: false, periodId: 7, close: () => {} }),
  )
  await state.buyTicket()
  expect(state.dialogStatus).toBe('buy_success')
  const heard = vi.fn()
  socket.addChannel({ channel: 'Fund.change', data: { futuresAccountType: '1' } }, heard)
  expect((await order())?.code).toBe('10000')
  await vi.waitFor(() => expect(heard).toHaveBeenCalled())
  const balance = await FuturesFundRemoteService.getBalance(areas.competition)
  expect(Number(balance?.find(({ currencyName }) => currencyName === 'USDT')?.amount)).toBeLessThan(100)
  state.unmount()
})

test('times are counted down in hours, never below none', () => {
  expect([30 * hour, 10_000, 9_999, 0, -5].map((left) => timeLeft(left, 0))).toEqual([
    '30:00:00',
    '00:00:10',
    '00:00:09',
    '00:00:00',
    '00:00:00',
  ])
  expect([25 * hour, 1000, 0].map((left) => countDown(left, 0))).toEqual(['01:00:00', '00:00:00', '00:00:00'])
  const noon = Date.UTC(2026, 0, 5, 12)
  expect(['2026-01-05T20:00:00', '2026-01-05 20:00:00', '2026-01-05T12:00:00Z', ''].map(timeOf)).toEqual([
    noon,
    noon,
    noon,
    0,
  ])
})
