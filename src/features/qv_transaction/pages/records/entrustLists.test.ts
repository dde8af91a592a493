import { format } from 'date-fns'
import { shown } from 'platform/forTests'
import { wait } from 'platform/timer'
import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { overlay } from 'qv_common/widgets/overlay'
import type { PagedList } from 'qv_common/widgets/PagedList'
import { Localized } from 'qv_localizable/Localized'
import { spotPrices } from 'qv_trade_base/common/spotPrices'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { signIn, testExchange } from '../../../../../exchange/forTests'
import type { Trouble } from '../../../../../exchange/trouble'
import { QVEntrustModel } from '../../model/QVEntrustModel'
import { orderRecords } from './orderTabs'
import { QVEntrustDetailPageState } from './QVEntrustDetailPage'
import { QVEntrustHistoryPageState } from './QVEntrustHistoryPage'
import { QVEntrustLimitPageState } from './QVEntrustLimitPage'
import { QVEntrustPlanPageState } from './QVEntrustPlanPage'

const pair = { currency: 'ETH', exchange: 'DQ' }
let exchange: Exchange

/** The user's own orders, as the exchange knows them. */
const open = (side: 'buy' | 'sell', isPlan = false) =>
  exchange.world.spot
    .of('10001')
    .filter(
      (order) =>
        order.status === '3' && order.account === 'spot' && order.side === side && !!order.triggerPrice === isPlan,
    ).length

async function loadAll({ list }: { list: PagedList<QVEntrustModel> }) {
  await list.onRefresh()
  while (list.hasMore) await list.onLoading()
  return list.recordList ?? []
}
const choose = (side: 'all' | 'buy' | 'sell') => vi.spyOn(QVActionDialog, 'show').mockResolvedValueOnce(side)

beforeEach(async () => {
  vi.restoreAllMocks()
  Localized.changeLocale('en')
  exchange = testExchange()
  await signIn(exchange)
  const market = exchange.world.market('ETH', 'DQ')
  for (const price of ['17000', '18000'])
    exchange.world.spot.place('10001', { market, side: 'sell', price, amount: '0.1' })
  vi.spyOn(QVCommonHintDialog, 'showDefaultWithIcon').mockResolvedValue(true)
})

test.each([
  ['open', () => new QVEntrustLimitPageState('spot', pair), 44],
  ['plan', () => new QVEntrustPlanPageState('crossLever', pair), 84],
  ['past', () => new QVEntrustHistoryPageState('lever'), 69],
])('the %s orders come page by page, each once and the newest first', async (_, create, count) => {
  const orders = await loadAll(create())
  expect(new Set(orders.map(({ entrustId }) => entrustId)).size).toBe(count)
  expect(orders).toHaveLength(count)
  const times = orders.map(({ time }) => time)
  expect(times).toEqual([...times].sort().reverse())
})

test('cancel all takes back what the list stands for, and nothing else', async () => {
  // More sales than a page holds.
  const market = exchange.world.market('ETH', 'DQ')
  for (let price = 19000; price < 19020; price++)
    exchange.world.spot.place('10001', { market, side: 'sell', price: String(price), amount: '0.01' })
  const limit = new QVEntrustLimitPageState('spot', pair)
  await limit.list.onRefresh()
  const plans = open('buy', true)
  choose('sell')
  await limit.tradeSideFilterOnTap()
  await limit.revokeAllOnTap()
  expect([open('buy'), open('sell')]).toEqual([42, 0])
  exchange.world.spot.place('10001', { market, side: 'sell', price: '19000', amount: '0.01' })
  choose('buy')
  await limit.tradeSideFilterOnTap()
  onTestFinished(limit.list.follow())
  const renew = vi.spyOn(limit.list, 'renew')
  await limit.revokeAllOnTap()
  expect([open('buy'), open('sell'), open('buy', true)]).toEqual([0, 1, plans])
  expect(limit.list.recordList).toEqual([])
  expect(renew).toHaveBeenCalledTimes(1)
})

test('who has no sales and cancels all of them keeps the buys, though the exchange leaves out the empty list', async () => {
  for (const order of exchange.world.spot.of('10001'))
    if (order.side === 'sell' && order.status === '3') exchange.world.spot.cancel(order)
  exchange.trouble({ as: 'sparse', absent: 'null', method: 'openOrders', times: 1e9 })
  const limit = new QVEntrustLimitPageState('spot', pair)
  await limit.list.onRefresh()
  const buys = open('buy')
  choose('sell')
  await limit.tradeSideFilterOnTap()
  expect(limit).toMatchObject({ filter: { tradeType: 'sell' }, list: { recordList: [] } })
  await limit.revokeAllOnTap()
  expect(open('buy')).toBe(buys)
})

test('what a past order has gained follows the price', async () => {
  const orders = await loadAll(new QVEntrustHistoryPageState('spot'))
  const order = orders.find((one) => one.market === 'BTC/USDT' && QVEntrustModel.hasTrade(one)) as QVEntrustModel
  const page = shown(new QVEntrustDetailPageState(order))
  for (const [price, sign] of [
    ['1', QVEntrustModel.isBuy(order) ? '-' : '+'],
    ['9000000', QVEntrustModel.isBuy(order) ? '+' : '-'],
  ] as const) {
    exchange.world.market('BTC', 'USDT').set(Number(price))
    await spotPrices().reload()
    expect([page.lastPrice, page.plText[0]]).toEqual([expect.stringMatching(`^${price}`), sign])
  }
  page.unmount()
})

/** What the user was told last. */
const said = () => overlay.content.text

test.each([
  ['all', {}, 'Orders cancelled: 2'],
  ['one', { times: 1, code: '2004', message: 'It is closed' }, 'Orders cancelled: 1\nNot cancelled: 1\nIt is closed'],
  ['the network', { onLine: false }, 'Orders cancelled: 0\nNot cancelled: 2\nNo connection. Please try again later.'],
  ['none', { times: 2, as: 'status', status: 502 }, 'Orders cancelled: 0\nWithout an answer: 2. Check the list.'],
])('who cancels all sales hears of %s', async (_, trouble, words) => {
  const limit = new QVEntrustLimitPageState('spot', pair)
  choose('sell')
  await limit.tradeSideFilterOnTap()
  onTestFinished(limit.list.follow())
  const tell = vi.spyOn(QVCommonHintDialog, 'show').mockResolvedValue(undefined)
  vi.spyOn(QVCommonHintDialog, 'showDefaultWithIcon').mockImplementation(async () => {
    if ('onLine' in trouble) vi.stubGlobal('navigator', trouble)
    return true
  })
  if ('times' in trouble) exchange.trouble({ as: 'refuse', method: 'cancelEntrust', ...trouble } as Trouble)
  await limit.revokeAllOnTap()
  vi.stubGlobal('navigator', undefined)
  expect(tell.mock.lastCall?.[0].content ?? said()).toBe(words)
  expect(limit.list.recordList).toHaveLength(open('sell'))
})

test('sales are cancelled four at a time, or the last ones would end in the time-out', async () => {
  const market = exchange.world.market('ETH', 'DQ')
  for (let price = 19000; price < 19010; price++)
    exchange.world.spot.place('10001', { market, side: 'sell', price: String(price), amount: '0.01' })
  const limit = new QVEntrustLimitPageState('spot', pair)
  choose('sell')
  await limit.tradeSideFilterOnTap()
  const request = fetch
  let running = 0
  const together = new Set<number>()
  vi.stubGlobal('fetch', async (path: string, init: RequestInit) => {
    if (!path.includes('cancelEntrust')) return request(path, init)
    together.add(++running)
    await wait(5)
    return request(path, init).finally(() => running--)
  })
  await limit.revokeAllOnTap()
  expect([Math.max(...together), open('sell')]).toEqual([4, 0])
})

test('when another user signs in no further order is cancelled, and they hear nothing of those that were', async () => {
  const market = exchange.world.market('ETH', 'DQ')
  for (let price = 19000; price < 19010; price++)
    exchange.world.spot.place('10001', { market, side: 'sell', price: String(price), amount: '0.01' })
  const limit = new QVEntrustLimitPageState('spot', pair)
  choose('sell')
  await limit.tradeSideFilterOnTap()
  exchange.trouble({ as: 'wait', method: 'cancelEntrust', times: 4, milliseconds: 100 })
  const toast = vi.spyOn(CommonToast, 'show')
  const cancelling = limit.revokeAllOnTap()
  await vi.waitFor(() => expect(open('sell')).toBe(8), { interval: 5 })
  await signIn(exchange, 'shop2')
  await cancelling
  expect([open('sell'), toast.mock.calls]).toEqual([8, []])
})

test.each([[0], [1]])('without the whole list of sales none is cancelled (page %i fails)', async (page) => {
  const market = exchange.world.market('ETH', 'DQ')
  for (let price = 19000; price < 19020; price++)
    exchange.world.spot.place('10001', { market, side: 'sell', price: String(price), amount: '0.01' })
  const limit = new QVEntrustLimitPageState('spot', pair)
  choose('sell')
  await limit.tradeSideFilterOnTap()
  const request = fetch
  let asked = 0
  vi.stubGlobal('fetch', (path: string, init: RequestInit) =>
    path.includes('openOrders') && asked++ === page ? Promise.reject(new Error('offline')) : request(path, init),
  )
  await limit.revokeAllOnTap()
  expect(said()).toBe('The orders could not be loaded. None was cancelled.')
  expect(open('sell')).toBe(22)
})

test('a list keeps its length when one of its orders is cancelled, so none moves under the finger', async () => {
  const limit = new QVEntrustLimitPageState('spot', pair)
  const orders = await loadAll(limit)
  await limit.entrustRevokeOnPress(orders[30] as QVEntrustModel)
  expect(limit.list.recordList?.map(({ entrustId }) => entrustId)).toEqual(
    orders.toSpliced(30, 1).map(({ entrustId }) => entrustId),
  )
})

test('who has cancelled an order finds it in the history, though that was loaded before', async () => {
  const { current, history } = orderRecords('spot', { ...pair, useCustomConfig: true })
  await Promise.all([current.list.onRefresh(), history.list.onRefresh()])
  onTestFinished(history.list.follow())
  const [order] = current.list.recordList ?? []
  await current.entrustRevokeOnPress(order as QVEntrustModel)
  await history.list.settled()
  expect(history.list.recordList?.map(({ entrustId }) => entrustId)).toContain(order?.entrustId)
})

test('a plan order is cancelled that stands below many that are over', async () => {
  const market = exchange.world.market('BTC', 'USDT')
  const place = () =>
    exchange.world.spot.place('10001', { market, side: 'buy', price: '9000', amount: '0.1', triggerPrice: '9000' })
  const [below, ...above] = Array.from({ length: 25 }, place)
  for (const order of above) exchange.world.spot.cancel(order)
  const plan = new QVEntrustPlanPageState('spot', { currency: 'BTC', exchange: 'USDT' }, { useCustomConfig: true })
  await plan.list.onRefresh()
  await plan.revokeAllOnTap()
  expect(below?.status).toBe('1')
})

test('of some days exactly the plan orders listed are cancelled, whenever those days begin on the phone', async () => {
  const market = exchange.world.market('BTC', 'USDT')
  const now = exchange.world.now()
  const orders = Array.from({ length: 25 }, (_, index) => {
    const order = { market, side: 'buy', price: '9000', amount: '0.1', triggerPrice: '9000' } as const
    return Object.assign(exchange.world.spot.place('10001', order), { time: index ? now : now - 86_400_000 })
  })
  const plan = new QVEntrustPlanPageState('spot', { currency: 'BTC', exchange: 'USDT' }, { useCustomConfig: true })
  const today = format(now, 'yyyy-M-d')
  await plan.choose({ startTime: today, endTime: today, startTimeStamp: now - 2 * 86_400_000, endTimeStamp: now })
  await plan.revokeAllOnTap()
  expect(orders.filter(({ status }) => status === '3')).toEqual(orders.slice(0, 1))
})

test('plan orders are only asked about when one can be cancelled', async () => {
  const plan = new QVEntrustPlanPageState('spot', { currency: 'BTC', exchange: 'USDT' }, { useCustomConfig: true })
  await plan.list.onRefresh()
  await plan.revokeAllOnTap()
  expect(QVCommonHintDialog.showDefaultWithIcon).not.toHaveBeenCalled()
})

test('a filter whose orders cannot be loaded gives way to the one before', async () => {
  const limit = new QVEntrustLimitPageState('spot', pair, { useCustomConfig: true })
  await limit.list.onRefresh()
  exchange.trouble({ as: 'refuse', method: 'openOrders' })
  choose('sell')
  await limit.tradeSideFilterOnTap()
  expect(limit.filter).toMatchObject({ tradeType: 'all', currency: 'ETH' })
  expect(limit.list.recordList).toHaveLength(20)
})
