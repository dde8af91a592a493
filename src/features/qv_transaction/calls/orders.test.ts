import { moneyMoves } from 'qv_common/network/moneyMoves'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../exchange/exchange'
import { signIn, testExchange } from '../../../../exchange/forTests'
import { requestEntrustDataByMarket, requestEntrustPlanDataByMarket } from './orderRecords'
import { requestCancelEntrust, requestCreateLimitOrder, requestCreatePlanOrder } from './orders'

let exchange: Exchange
beforeEach(async () => {
  exchange = testExchange()
  await signIn(exchange)
})
const pair = { currency: 'QV', exchange: 'USDT' }
const order = {
  ...pair,
  category: 'spot',
  tradeType: 'buy',
  price: '0.1',
  amount: '50',
  tradePassword: '123456',
} as const
const frozen = (coin: string, account: 'spot' | 'cross' = 'spot') =>
  Number(exchange.world.ledger.balance('10001', account, coin).frozen)

test('a limit order freezes its cost until it is cancelled; a plan order freezes nothing', async () => {
  const before = frozen('USDT')
  expect(await requestCreateLimitOrder(order)).toMatchObject({ code: '1000', message: 'Order placed' })
  await requestCreatePlanOrder({ ...order, triggerPrice: '0.2' })
  expect(frozen('USDT') - before).toBeCloseTo(5)
  const open = await requestEntrustDataByMarket('spot', pair)
  expect(open).toMatchObject({ noTradeCount: 1, data: [{ type: '1', unitPrice: '0.1', number: '50', status: '3' }] })
  const plans = await requestEntrustPlanDataByMarket('spot', pair)
  expect(plans).toMatchObject({ noTradeCount: 1, data: [{ planPrice: '0.1', planAmount: '50', triggerPrice: '0.2' }] })
  const entrustId = open?.data?.[0]?.entrustId ?? ''
  // Each kind has a method of its own.
  expect(await requestCancelEntrust({ ...pair, entrustId }, 'plan')).toBe(false)
  const moves = moneyMoves.count
  expect(await requestCancelEntrust({ ...pair, entrustId }, 'limit')).toBe(true)
  expect(frozen('USDT') - before).toBeCloseTo(0)
  // Or an open page of the wallet would go on showing the order's money as frozen.
  expect(moneyMoves.count).toBe(moves + 1)
})

test('a margin order borrows and repays as the user has chosen', async () => {
  const wanted = { ...order, category: 'crossLever', amount: '210000', autoBorrow: true, autoRepay: false } as const
  expect(await requestCreateLimitOrder({ ...wanted, autoBorrow: false })).toMatchObject({ code: '2002' })
  expect(await requestCreateLimitOrder(wanted)).toMatchObject({ code: '1000' })
  expect(exchange.world.spot.of('10001')[0]).toMatchObject({ account: 'cross', borrows: true, repays: false })
})

test.each([
  [{ tradePassword: '1' }, 'The fund password is wrong'],
  [{ amount: '0' }, 'Price and amount must be above 0'],
  [{ currency: 'NEW', price: '1' }, 'NEW/USDT is not open yet'],
  [{ tradeType: 'sell', amount: '1e9' }, 'Insufficient QV balance'],
] as const)('%o is refused', async (change, message) => {
  expect(await requestCreateLimitOrder({ ...order, ...change })).toMatchObject({ message })
})

test.each([
  ['a proxy in the place of the exchange', { code: 503, msg: 'Service busy' }, { mayBeDone: true }],
  ['a refusal', { isSuc: false, des: 'It rests' }, { mayBeDone: false, message: 'It rests' }],
])('%s is not taken for a placed order', async (_, answer, reply) => {
  vi.stubGlobal('fetch', async () => Response.json(answer))
  expect(await requestCreateLimitOrder(order)).toMatchObject(reply)
})

test('a launch has its rules from the first minute on', async () => {
  exchange.tick(6 * 60_000)
  const place = (change: object) => requestCreateLimitOrder({ ...order, currency: 'NEW', price: '1', ...change })
  expect(await place({ amount: '1001' })).toMatchObject({ code: '2011' })
  expect(await place({ price: '1.6' })).toMatchObject({ code: '2013' })
  expect(await place({})).toMatchObject({ code: '1000' })
})
