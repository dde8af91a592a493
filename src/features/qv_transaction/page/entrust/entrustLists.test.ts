import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { signIn, testExchange } from '../../../../../exchange/forTests'
import type { QVEntrustModel } from '../../model/QVEntrustModel'
import type { EntrustRecords } from './child_view/EntrustRecords'
import { QVEntrustHistoryPageState } from './child_view/QVEntrustHistoryPage'
import { QVEntrustLimitPageState } from './child_view/QVEntrustLimitPage'
import { QVEntrustPlanPageState } from './child_view/QVEntrustPlanPage'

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

async function loadAll({ list }: EntrustRecords) {
  await list.onRefresh()
  while (list.hasMore) await list.onLoading()
  return list.recordList ?? []
}
const choose = (side: 'all' | 'buy' | 'sell') => vi.spyOn(QVActionDialog, 'show').mockResolvedValueOnce(side)

beforeEach(async () => {
  vi.restoreAllMocks()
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
  choose('buy')
  await limit.tradeSideFilterOnTap()
  await limit.revokeAllOnTap()
  expect([open('buy'), open('buy', true)]).toEqual([0, plans])
  expect(limit.list.recordList).toEqual([])
})

test('a list keeps its length when one of its orders is cancelled, so none moves under the finger', async () => {
  const limit = new QVEntrustLimitPageState('spot', pair)
  const orders = await loadAll(limit)
  await limit.entrustRevokeOnPress(orders[30] as QVEntrustModel)
  expect(limit.list.recordList?.map(({ entrustId }) => entrustId)).toEqual(
    orders.toSpliced(30, 1).map(({ entrustId }) => entrustId),
  )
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
  expect(limit.choice).toMatchObject({ tradeType: 'all', currency: 'ETH' })
  expect(limit.list.recordList).toHaveLength(20)
})
