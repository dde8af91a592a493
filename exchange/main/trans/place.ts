import type { Call, Method } from '../../call'
import { isWithin } from '../../shared/records'
import { ordersOf } from '../../shared/spotOrders'
import { decimal, isAbove } from '../../world/Ledger'
import { Refused } from '../../world/Refused'
import type { SpotMarket } from '../../world/SpotMarket'
import { accountOf, gridBot, isPlan } from '../../world/SpotOrder'
import type { User } from '../../world/users'

function checkPassword({ tradeAuthenType, fundPassword }: User, typed = ''): void {
  const isAsked = tradeAuthenType === '3' || (tradeAuthenType === '0' && fundPassword)
  if (isAsked && typed !== fundPassword)
    throw new Refused('2008', { zh: '资金密码错误', en: 'The fund password is wrong' })
}

/** A coin that is being launched has its rules, except for those on the white list. */
function checkLaunch({ world, user }: Call, market: SpotMarket, isBuy: boolean, price: string, amount: string): void {
  const { launch } = market
  const now = world.now()
  if (!launch || now >= launch.end || user.isWhite) return
  if (launch.openTime > now)
    throw new Refused('2010', { zh: `${market.name}尚未开放交易`, en: `${market.name} is not open yet` })
  const most = isBuy ? launch.maxBuy : launch.maxSell
  if (Number(amount) > Number(most))
    throw new Refused('2011', {
      zh: `单笔最多${most} ${market.coin}`,
      en: `One order may be for ${most} ${market.coin} at most`,
    })
  const { available, frozen } = world.ledger.balance(user.userId, 'spot', 'QV')
  if (isAbove(decimal(launch.hold), available.plus(frozen)))
    throw new Refused('2012', { zh: `持有${launch.hold} QV才能参与`, en: `You need ${launch.hold} QV to take part` })
  if (Number(price) > Number(launch.highest) || Number(price) < Number(launch.lowest))
    throw new Refused('2013', {
      zh: `今日价格范围为${launch.lowest}至${launch.highest} ${market.quote}`,
      en: `Today's prices are from ${launch.lowest} to ${launch.highest} ${market.quote}`,
    })
}

function place(call: Call, order: { price?: string; amount?: string; triggerPrice?: string }): void {
  const { world, user, values } = call
  const { currencyType, exchangeType, enableExpress, autoRepay, safePwd } = values
  const { price = '', amount = '' } = order
  const market = world.market(currencyType, exchangeType)
  const isBuy = call.need('type', '0', '1') === '1'
  const acctype = call.need('acctype', '0', '1', '2')
  if (acctype !== '0' && !market.hasMargin)
    throw new Refused('2001', { zh: `${market.name}不支持杠杆交易`, en: `${market.name} has no margin trading` })
  checkPassword(user, safePwd)
  checkLaunch(call, market, isBuy, price, amount)
  world.spot.place(user.userId, {
    ...order,
    price,
    amount,
    market,
    side: isBuy ? 'buy' : 'sell',
    account: accountOf(acctype, market),
    borrows: enableExpress === 'true',
    repays: autoRepay === 'true',
  })
  call.message = { zh: '委托成功', en: 'Order placed' }
}

export const doEntrust: Method = (call) => place(call, { price: call.values.unitPrice, amount: call.values.number })

export const newPlanEntrust: Method = (call) => {
  const { planPrice, planAmount, triggerPrice = '' } = call.values
  place(call, { price: planPrice, amount: planAmount, triggerPrice })
}

const cancel =
  (plan: boolean): Method =>
  (call) => {
    const { world, user, values } = call
    const order = world.spot.find(user.userId, values.entrustId ?? '')
    if (isPlan(order) !== plan || order.market !== world.market(values.currencyType, values.exchangeType))
      throw new Refused('1002', { zh: '没有该委托', en: 'There is no such order' })
    if (order.source === gridBot)
      throw new Refused('2014', { zh: '该委托只能由网格机器人撤销', en: 'Only its bot can cancel this order' })
    world.spot.cancel(order)
    call.message = { zh: '撤单成功', en: 'Order cancelled' }
  }
export const cancelEntrust = cancel(false)
export const cancelPlanEntrust = cancel(true)

/** Type "1" cancels what buys, "0" both sides. Without a market all markets are meant. */
export const cancelAllEntrust: Method = (call) => {
  const { market, acctType, startTime, endTime } = call.values
  const side = call.need('type', '0', '1') === '1' ? 'buy' : undefined
  const wantsPlans = call.need('isPlan', 'true', 'false') === 'true'
  const orders = ordersOf(call, { market, type: acctType, side })
    .filter(({ status, source }) => status === '3' && source !== gridBot)
    .filter((order) => isPlan(order) === wantsPlans && isWithin(order.time, startTime, endTime))
  for (const order of orders) call.world.spot.cancel(order)
  call.message = { zh: `已撤销${orders.length}笔委托`, en: `${orders.length} orders cancelled` }
}
