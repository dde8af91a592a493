import { type Call, type Method, Refused } from '../../call'
import { plain } from '../../valuation'
import { decimal, isAbove } from '../../world/Ledger'
import type { SpotMarket } from '../../world/SpotMarket'
import { accountOf, average, type SpotOrder } from '../../world/SpotOrders'
import type { User } from '../../world/users'

const say = (call: Call, chinese: string, english: string) => {
  call.message = call.values.lang === '1' ? chinese : english
}

function checkPassword({ tradeAuthenType, fundPassword }: User, typed = ''): void {
  const isAsked = tradeAuthenType === '3' || (tradeAuthenType === '0' && fundPassword)
  if (isAsked && typed !== fundPassword) throw new Refused('2008', 'The fund password is wrong')
}

/** A coin that is being launched has its rules, except for those on the white list. */
function checkLaunch({ world, user }: Call, market: SpotMarket, isBuy: boolean, price: string, amount: string): void {
  const { launch } = market
  const now = world.now()
  if (!launch || now >= launch.end || user.isWhite) return
  if (launch.openTime > now) throw new Refused('2010', `${market.name} is not open yet`)
  const most = isBuy ? launch.maxBuy : launch.maxSell
  if (Number(amount) > Number(most)) throw new Refused('2011', `One order may be for ${most} ${market.coin} at most`)
  const { available, frozen } = world.ledger.balance(user.userId, 'spot', 'QV')
  if (isAbove(decimal(launch.hold), available.plus(frozen)))
    throw new Refused('2012', `You need ${launch.hold} QV to take part`)
  if (Number(price) > Number(launch.highest) || Number(price) < Number(launch.lowest))
    throw new Refused('2013', `Today's prices are from ${launch.lowest} to ${launch.highest} ${market.quote}`)
}

function place(call: Call, order: { price?: string; amount?: string; triggerPrice?: string }): void {
  const { world, user, values } = call
  const { currencyType, exchangeType, type, acctype, enableExpress, autoRepay, safePwd } = values
  const { price = '', amount = '' } = order
  const market = world.market(currencyType, exchangeType)
  if (type !== '1' && type !== '0') throw new Refused('2001', 'type is "1" for a buy and "0" for a sale')
  if (acctype !== '0' && !market.hasMargin) throw new Refused('2001', `${market.name} has no margin trading`)
  checkPassword(user, safePwd)
  checkLaunch(call, market, type === '1', price, amount)
  world.spot.place(user.userId, {
    ...{ ...order, price, amount, market, side: type === '1' ? 'buy' : 'sell', account: accountOf(acctype, market) },
    ...{ borrows: enableExpress === 'true', repays: autoRepay === 'true' },
  })
  say(call, '委托成功', 'Order placed')
}

export const doEntrust: Method = (call) => place(call, { price: call.values.unitPrice, amount: call.values.number })

export const newPlanEntrust: Method = (call) => {
  const { planPrice, planAmount, triggerPrice = '' } = call.values
  place(call, { price: planPrice, amount: planAmount, triggerPrice })
}

const isPlan = (order: SpotOrder) => order.triggerPrice !== undefined

const cancel =
  (plan: boolean): Method =>
  (call) => {
    const { world, user, values } = call
    const order = world.spot.find(user.userId, values.entrustId ?? '')
    if (isPlan(order) !== plan || order.market !== world.market(values.currencyType, values.exchangeType))
      throw new Refused('1002', 'There is no such order')
    if (order.source === '101') throw new Refused('2014', 'Only its bot can cancel this order')
    world.spot.cancel(order)
    say(call, '撤单成功', 'Order cancelled')
  }
export const cancelEntrust = cancel(false)
export const cancelPlanEntrust = cancel(true)

/** Type "1" cancels what buys, "0" both sides. Without a market all markets are meant. */
export const cancelAllEntrust: Method = (call) => {
  const { world, user, values } = call
  const { market, acctType, type, startTime, endTime } = values
  const wanted = market ? world.marketNamed(market) : undefined
  const orders = world.spot
    .of(user.userId)
    .filter(
      (order) =>
        order.status === '3' &&
        order.source !== '101' &&
        isPlan(order) === (values.isPlan === 'true') &&
        order.account === accountOf(acctType, order.market) &&
        (!wanted || order.market === wanted) &&
        (type !== '1' || order.side === 'buy') &&
        order.time >= Number(startTime || 0) &&
        order.time <= Number(endTime || Number.POSITIVE_INFINITY),
    )
  for (const order of orders) world.spot.cancel(order)
  say(call, `已撤销${orders.length}笔委托`, `${orders.length} orders cancelled`)
}

/** The open orders of one market (record type "0") or its waiting plan orders ("1"). */
export const getEntrustRecord: Method = ({ world, user, values }) => {
  const { recordType, currencyType, exchangeType, acctType, pageIndex = '1', pageSize = '20' } = values
  const market = world.market(currencyType, exchangeType)
  const account = accountOf(acctType, market)
  const orders = world.spot
    .of(user.userId)
    .filter((order) => order.status === '3' && order.market === market && order.account === account)
    .filter((order) => isPlan(order) === (recordType === '1'))
  const first = (Number(pageIndex) - 1) * Number(pageSize)
  const rows = orders.slice(first, first + Number(pageSize)).map((order) => ({
    ...{ entrustId: order.id, submitTime: order.time, type: order.side === 'buy' ? 1 : 0, status: order.status },
    ...{ completeNumber: plain(order.filled), junjia: average(order) },
    ...(order.triggerPrice
      ? {
          ...{
            triggerPrice: plain(order.triggerPrice),
            planPrice: plain(order.price),
            planAmount: plain(order.amount),
          },
          ...{ currencyType: market.coin, exchangeType: market.quote },
        }
      : { unitPrice: plain(order.price), number: plain(order.amount), source: order.source ?? '1' }),
  }))
  return { noTradeCount: orders.length, [recordType === '1' ? 'planOrders' : 'entrustTrades']: rows }
}

/** The fills of an order, the newest first. */
export const entrustDetails: Method = ({ world, user, values: { entrustId = '' } }) => ({
  entrustOrders: world.spot
    .find(user.userId, entrustId)
    .fills.map(({ price, amount, time }) => ({
      ...{ transactionPrice: plain(price), transactionNumber: plain(amount), transactionTime: time },
      transactionTotalMoney: plain(price.times(amount)),
    }))
    .reverse(),
})
