import { format } from 'date-fns'
import type { Call, Method } from '../call'
import { isWithin } from '../records'
import { plain } from '../valuation'
import { accountOf, average, type SpotOrder } from '../world/SpotOrders'

const pageSize = 20

function row(order: SpotOrder) {
  // A plan order that was triggered tells how the order fares that came of it.
  const { filled, value, fee } = order.placed ?? order
  return {
    ...{
      entrustId: order.id,
      market: order.market.name,
      status: order.status,
      direction: order.side === 'buy' ? 1 : 0,
    },
    ...{ unitPrice: plain(order.price), numbers: plain(order.amount), avgPrice: average(order.placed ?? order) },
    ...{ completedNumber: plain(filled), completeTotalMoney: plain(value), fee: plain(fee), useQvFee: 0 },
    triggerPrice: order.triggerPrice ? plain(order.triggerPrice) : '',
    time: format(order.time, 'yyyy-MM-dd HH:mm:ss'),
  }
}

/** The orders of one kind of account, the newest first; a page begins below the id that ended the one before. */
function page({ world, user, values }: Call, side: string | undefined, isWanted: (order: SpotOrder) => boolean) {
  const { market, type, perId, start, end } = values
  const wanted = market ? world.marketNamed(market) : undefined
  const orders = world.spot
    .of(user.userId)
    .filter(
      (order) =>
        isWanted(order) &&
        order.account === accountOf(type, order.market) &&
        (!wanted || order.market === wanted) &&
        (!side || order.side === side) &&
        (!perId || Number(order.id) < Number(perId)) &&
        isWithin(order.time, start, end),
    )
    .slice(0, pageSize)
  return { perId: orders.at(-1)?.id ?? '', orders: orders.map(row) }
}
const sides: Record<string, 'buy' | 'sell'> = { 1: 'buy', 0: 'sell' }
const planSides: Record<string, 'buy' | 'sell'> = { 3: 'buy', 4: 'sell' }

export const openOrders: Method = (call) =>
  page(call, sides[call.values.direction ?? ''], ({ status, triggerPrice }) => !triggerPrice && status === '3')

/** Those that wait, and what became of the others. */
export const planOrders: Method = (call) =>
  page(call, planSides[call.values.options ?? ''], ({ triggerPrice }) => triggerPrice !== undefined)

export const historyOrders: Method = (call) =>
  page(call, sides[call.values.direction ?? ''], ({ status, triggerPrice }) => !triggerPrice && status !== '3')
