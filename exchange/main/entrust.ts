import type { Call, Method } from '../call'
import { isWithin } from '../shared/records'
import { ordersOf } from '../shared/spotOrders'
import { timeText } from '../shared/timeText'
import { plain } from '../shared/valuation'
import { average, isPlan, type SpotOrder } from '../world/SpotOrder'

const pageSize = 20

function row(order: SpotOrder) {
  // A plan order that was triggered tells how the order fares that came of it.
  const { filled, value, fee } = order.placed ?? order
  return {
    entrustId: order.id,
    market: order.market.name,
    status: order.status,
    direction: order.side === 'buy' ? 1 : 0,
    unitPrice: plain(order.price),
    numbers: plain(order.amount),
    avgPrice: average(order.placed ?? order),
    completedNumber: plain(filled),
    completeTotalMoney: plain(value),
    fee: plain(fee),
    useQvFee: 0,
    triggerPrice: order.triggerPrice ? plain(order.triggerPrice) : '',
    time: timeText(order.time),
  }
}

/** The orders of one kind of account, the newest first; a page begins below the id that ended the one before. */
function page(call: Call, side: 'buy' | 'sell' | undefined, isWanted: (order: SpotOrder) => boolean) {
  const { perId, start, end } = call.values
  const orders = ordersOf(call, { ...call.values, side })
    .filter((order) => isWanted(order) && isWithin(order.time, start, end))
    .filter(({ id }) => !perId || Number(id) < Number(perId))
    .slice(0, pageSize)
  return { perId: orders.at(-1)?.id ?? '', orders: orders.map(row) }
}
const sides: Record<string, 'buy' | 'sell'> = { 1: 'buy', 0: 'sell' }
const planSides: Record<string, 'buy' | 'sell'> = { 3: 'buy', 4: 'sell' }

export const openOrders: Method = (call) =>
  page(call, sides[call.values.direction ?? ''], (order) => !isPlan(order) && order.status === '3')

/** Those that wait, and what became of the others. */
export const planOrders: Method = (call) => page(call, planSides[call.values.options ?? ''], isPlan)

export const historyOrders: Method = (call) =>
  page(call, sides[call.values.direction ?? ''], (order) => !isPlan(order) && order.status !== '3')
