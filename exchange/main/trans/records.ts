import type { Method } from '../../call'
import { pageOf } from '../../shared/records'
import { ordersOf } from '../../shared/spotOrders'
import { plain } from '../../shared/valuation'
import { average, isPlan, type SpotOrder } from '../../world/SpotOrder'

function row(order: SpotOrder) {
  const { id, side, market, price, amount, filled, triggerPrice, source = '1' } = order
  return {
    entrustId: id,
    submitTime: order.time,
    type: side === 'buy' ? 1 : 0,
    status: order.status,
    completeNumber: plain(filled),
    junjia: average(order),
    ...(triggerPrice
      ? {
          triggerPrice: plain(triggerPrice),
          planPrice: plain(price),
          planAmount: plain(amount),
          currencyType: market.coin,
          exchangeType: market.quote,
        }
      : { unitPrice: plain(price), number: plain(amount), source }),
  }
}

/** The open orders of one market (record type "0") or its waiting plan orders ("1"). */
export const getEntrustRecord: Method = (call) => {
  const { currencyType, exchangeType, acctType } = call.values
  const wantsPlans = call.need('recordType', '0', '1') === '1'
  const market = call.world.market(currencyType, exchangeType).name
  const orders = ordersOf(call, { market, type: acctType }).filter(
    (order) => order.status === '3' && isPlan(order) === wantsPlans,
  )
  return {
    noTradeCount: orders.length,
    [wantsPlans ? 'planOrders' : 'entrustTrades']: pageOf(orders, call.values).map(row),
  }
}

/** The fills of an order, the newest first. */
export const entrustDetails: Method = ({ world, user, values: { entrustId = '' } }) => ({
  entrustOrders: world.spot
    .find(user.userId, entrustId)
    .fills.map(({ price, amount, time }) => ({
      transactionPrice: plain(price),
      transactionNumber: plain(amount),
      transactionTime: time,
      transactionTotalMoney: plain(price.times(amount)),
    }))
    .reverse(),
})
