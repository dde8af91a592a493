import { shown } from 'platform/forTests'
import { Route } from 'platform/Route'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { Localized } from 'qv_localizable/Localized'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { setupClient, signIn, testExchange, testPages } from '../../../../../exchange/forTests'
import { take } from '../../../../../exchange/seed/otc'
import { status } from '../../../../../exchange/world/Otc'
import { tradeOn } from '../../actions/tradeOn'
import { localized } from '../../assets/localized'
import { findPair } from '../../calls/markets'
import { OTCNetworkUtils } from '../../calls/OTCNetworkUtils'
import { getPublishedOffers } from '../../calls/offers'
import { QVOtcOrderDetail } from '../../model/QVOtcOrderDetail'
import { actionsOf } from './OrderActions'
import { OTCOrderHomePageState } from './OTCOrderHomePage'
import { OtcOrderDetailPageState } from './OtcOrderDetailState'

let exchange: Exchange
let answer: ReturnType<typeof testPages>
const open: { unmount(): void }[] = []
beforeEach(async () => {
  answer = testPages()
  exchange = testExchange()
  Localized.language = 'en'
  await setupClient()
  await signIn(exchange)
})
afterEach(() => {
  for (const page of open.splice(0)) page.unmount()
})

async function openOrder(id: number, close = () => {}): Promise<OtcOrderDetailPageState> {
  const page = shown(new OtcOrderDetailPageState(id, close))
  open.push(page)
  await vi.waitFor(() => expect(page.order).toBeDefined())
  return page
}

/** Who is signed in is number 10001. */
const orderOf = (status: number, who: 'merchant' | 'customer', adType: 1 | 2, appealUserId?: number) =>
  QVOtcOrderDetail({
    id: 1,
    status,
    adType,
    appealUserId,
    merchantUserId: who === 'merchant' ? 10001 : 10002,
    orderUserId: who === 'merchant' ? 10002 : 10001,
  })

test.each([
  ['a merchant takes an order or not', orderOf(5, 'merchant', 2), 'Reject Accept'],
  ['a customer waits for that', orderOf(5, 'customer', 2), ''],
  ['who buys pays', orderOf(0, 'customer', 2), 'Cancel Paid'],
  ['a merchant who buys does, too', orderOf(0, 'merchant', 1), 'Cancel Paid'],
  ['a merchant who sells may release early', orderOf(0, 'merchant', 2), 'Appeal Release'],
  ['a customer who sells may not', orderOf(0, 'customer', 1), 'Appeal'],
  ['who has paid can still turn back', orderOf(1, 'customer', 2), 'Appeal Cancel'],
  ['who has been paid releases', orderOf(1, 'customer', 1), 'Appeal Release'],
  ['who appeals can end that', orderOf(4, 'customer', 2, 10001), 'Withdraw appeal View appeal'],
  ['the other one can give in: the buyer', orderOf(4, 'customer', 2, 10002), 'Cancel View appeal'],
  ['or the seller', orderOf(4, 'merchant', 2, 10002), 'Release View appeal'],
  ['what is over is over', orderOf(2, 'merchant', 2), ''],
])('%s', (_, order, buttons) => {
  const names = actionsOf(order).map(({ name }) => localized(name))
  expect(names.join(' ')).toBe(buttons)
})

const proofs = { password: '123456', dynamicCode: '111111', googleCode: '' }

test.each([
  // Whose tap, on an offer to sell or to buy coins, in which status; what is asked before; where the order stands then.
  ['merchant', 'sell', 'offered', 'Accept', [], 'unpaid'],
  ['merchant', 'sell', 'offered', 'Reject', [true], 'rejected'],
  ['customer', 'sell', 'unpaid', 'Paid', [true], 'paid'],
  ['customer', 'sell', 'unpaid', 'Cancel', [true], 'cancelled'],
  ['merchant', 'sell', 'unpaid', 'Release', [true, proofs], 'complete'],
  ['customer', 'sell', 'paid', 'Cancel', [true, proofs], 'cancelled'],
  ['customer', 'buy', 'paid', 'Release', [true, proofs], 'complete'],
  ['customer', 'buy', 'appealed', 'Withdraw appeal', [true], 'paid'],
  ['merchant', 'buy', 'appealed', 'Cancel', [true, proofs], 'cancelled'],
] as const)('a %s of an offer to %s, order %s: "%s"', async (who, side, from, name, answers, then) => {
  const { otc, codes } = exchange.world
  const ad = otc.ads.find((one) => one.side === side && one.market.name === 'USDT/CNY')
  if (!ad) throw new Error('There is no such offer')
  const order = take(otc, ad, '10001')
  if (from !== 'offered') otc.accept(order)
  if (from === 'paid' || from === 'appealed') otc.pay(order)
  if (from === 'appealed') {
    order.times = {}
    otc.complain(order, 1, { userId: '10001', content: '', pictures: [] })
  }
  const user = who === 'merchant' ? exchange.world.people.get(ad.userId) : undefined
  if (user) await signIn(exchange, user.nickName)
  codes.send(user?.email ?? 'full@example.com')
  const page = await openOrder(order.id)
  const action = page.order && actionsOf(page.order).find((one) => localized(one.name) === name)
  const acting = page.act(async () => page.order && action?.run(page.order))
  for (const given of answers) await answer(given === true ? 'QVCommonHintDialog' : 'CommonSecurityValidation', given)
  await acting
  expect([order.status, page.order?.status]).toEqual([status[then], status[then]])
})

test('the orders of one market can be looked for, however the page was opened', async () => {
  const page = shown(new OTCOrderHomePageState({}))
  open.push(page)
  await vi.waitFor(() => expect(page.fiats[0]).toBe('CNY'))
  expect(page.coins).toContain('USDT')
})

test('a page follows its order, and an answer that was overtaken changes nothing', async () => {
  const sale = exchange.world.otc.orders.find(({ userId, status }) => userId === '10001' && status === 0)
  if (!sale) throw new Error('There is no such sale')
  const page = await openOrder(sale.id)
  expect([page.order?.status, page.texts.title]).toEqual([0, 'Waiting for payment'])
  exchange.trouble({ as: 'wait', method: 'getOtcOrderDetail', milliseconds: 60 })
  const late = page.load()
  exchange.world.otc.pay(sale)
  await page.load()
  await late
  expect([page.order?.status, page.isTimeOut]).toEqual([1, false])
  exchange.world.otc.release(sale)
  await page.load()
  expect([page.order?.status, page.remaining]).toEqual([2, 0])
})

test('who may have paid is asked before the page closes', async () => {
  const { otc } = exchange.world
  const ad = otc.ads.find(({ side, market }) => side === 'sell' && market.name === 'USDT/CNY')
  if (!ad) throw new Error('Nobody sells')
  const order = otc.place('10001', {
    adId: ad.id,
    price: `${ad.price}`,
    amount: '500',
    isMoney: true,
    payWay: 1,
    toFutures: false,
    channel: 0,
  })
  const close = vi.fn()
  const page = await openOrder(order.id, close)
  const leaves = () => !QVNavigator.stack.at(-1)?.stays?.()
  expect(leaves()).toBe(true)
  otc.accept(order)
  await page.load()
  expect(leaves()).toBe(false)
  // The phone's back on the question is no answer.
  await answer('QVCommonHintDialog', undefined)
  leaves()
  await answer('QVCommonHintDialog', true)
  expect(close).not.toHaveBeenCalled()
  leaves()
  await answer('QVCommonHintDialog', false)
  await vi.waitFor(() => expect(close).toHaveBeenCalled())
})

test('after a release without an answer nothing can be sent until the order has been seen anew', async () => {
  const sale = exchange.world.otc.orders.find(({ userId, status }) => userId === '10001' && status === 1)
  if (!sale) throw new Error('There is no such sale')
  const page = await openOrder(sale.id)
  const steps = vi.fn(async () => {
    exchange.world.otc.release(sale)
    exchange.trouble({ as: 'status', method: 'getOtcOrderDetail' })
  })
  await Promise.all([page.act(steps), page.act(steps)])
  await page.act(steps)
  expect([steps.mock.calls.length, page.isBusy, page.order?.status]).toEqual([1, true, 1])
  await page.load()
  expect([page.isBusy, page.order?.status]).toEqual([false, 2])
})

test('the account to pay to is asked for until it comes', async () => {
  const sale = exchange.world.otc.orders.find(({ userId, status }) => userId === '10001' && status === 0)
  exchange.trouble({ as: 'status', method: 'getOtcUserAccountByOrder' })
  const page = await openOrder(sale?.id ?? 0)
  await vi.waitFor(() => expect(page.other).toBeDefined())
  expect(page.account).toBeUndefined()
  // An answer that has none ends the asking as little as a failure.
  vi.spyOn(OTCNetworkUtils, 'ask').mockResolvedValueOnce([])
  await page.load()
  expect([page.account, page.lacksAccount]).toEqual([undefined, true])
  await page.load()
  await vi.waitFor(() => expect(page.account?.realName).toBe('Li Ming'))
})

test('who signs in next sees nothing of an order that is not theirs', async () => {
  const sale = exchange.world.otc.orders.find(({ userId, status }) => userId === '10001' && status === 1)
  const page = await openOrder(sale?.id ?? 0)
  const late = page.load()
  await signIn(exchange, 'contest')
  await late
  expect(page.order).toBeUndefined()
  await page.load()
  expect([page.order, page.failed]).toEqual([undefined, 'There is no such order'])
})

test('who has gone on while an order is placed is told of it, and stays where they are', async () => {
  await signIn(exchange, 'contest')
  const about = { merchantUserId: '10013', type: '2', status: '1', pageIndex: '1', pageSize: '50' }
  const offers = await getPublishedOffers(about)
  const ad = offers?.find(({ marketName }) => marketName === 'USDT/CNY')
  const pair = ad && (await findPair(ad))
  if (!ad || !pair) throw new Error('Nobody sells')
  const toasts = vi.spyOn(CommonToast, 'show')
  const order = { isBuy: '1', adId: `${ad.id}`, price: ad.price, amount: '500', amountType: '2', payWay: '1' }
  for (const goesOn of [true, false]) {
    exchange.trouble({ as: 'wait', method: 'doOtcOrder', milliseconds: 60 })
    const trading = tradeOn(ad, pair)
    if (!goesOn) await answer('QVCommonHintDialog', false)
    await answer('QVOTCConfirmDialog', { ...order, orderChannel: '0', buyAcctType: '0' })
    await new Promise((resolve) => setTimeout(resolve, 20))
    if (goesOn) void QVNavigator.push(new Route('', { name: 'Other' }))
    await trading
    expect(QVNavigator.stack.at(-1)?.options.name).toBe(goesOn ? 'Other' : 'OTCOrderDetail')
  }
  expect(toasts.mock.calls).toEqual([['Order placed. You find it in your list of orders.']])
})
