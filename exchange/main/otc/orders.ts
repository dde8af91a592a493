import type { Call, Method } from '../../call'
import { checkCustomer } from '../../shared/customers'
import { checkProofs } from '../../shared/passwords'
import { pageOf } from '../../shared/records'
import { timeText } from '../../shared/timeText'
import { plain } from '../../shared/valuation'
import { decimal } from '../../world/Ledger'
import { buyerOf, isLive, type OtcOrder, patience, type Status, sellerOf, status } from '../../world/Otc'
import { Refused } from '../../world/Refused'

const names = ['Waiting for payment', 'Paid', 'Completed', 'Cancelled', 'Appealed', 'Offered', 'Rejected', 'Timed out']
const show = (time?: number) => (time ? timeText(time) : '')

function record({ world }: Call, order: OtcOrder) {
  const { ad, times } = order
  const { market } = ad
  const [merchant, customer] = [world.people.get(ad.userId), world.people.get(order.userId)]
  const deadline = (of: Status) => (times[of] ?? 0) + (patience[of] ?? 0)
  return {
    id: order.id,
    adId: ad.id,
    adType: ad.side === 'buy' ? 1 : 2,
    marketName: market.name,
    merchantUserId: Number(ad.userId),
    merchantNickName: merchant?.nickName,
    merchantRealName: merchant?.identity.realName,
    orderUserId: Number(order.userId),
    orderNickName: customer?.nickName,
    orderRealName: customer?.identity.realName,
    price: plain(order.price),
    priceShow: plain(order.price),
    amount: plain(order.amount),
    amountShow: plain(order.amount),
    money: plain(order.money),
    moneyShow: plain(order.money),
    amountUnit: market.coin,
    moneyUnit: market.fiat,
    status: order.status,
    showStatus: names[order.status],
    payWay: String(order.payWay),
    orderChannel: order.channel,
    payNote: market.fiat === 'CNY' ? String(order.id) : '',
    orderTime: order.time,
    orderTimeShow: show(order.time),
    cancelTime: times[status.cancelled],
    cancelTimeShow: show(times[status.cancelled]),
    confirmPayTime: times[status.paid],
    confirmPayTimeShow: show(times[status.paid]),
    confirmReceiveTime: times[status.complete],
    confirmReceiveTimeShow: show(times[status.complete]),
    appealId: order.appeal?.id ?? 0,
    hasAppeal: order.appeal ? 1 : 0,
    timeOut: deadline(status.offered),
    ...(order.appeal && { appealUserId: Number(order.appeal.userId) }),
    ...(times[status.unpaid] && { paymentTimeOut: deadline(status.unpaid) }),
    ...(times[status.paid] && { canAppealTime: deadline(status.paid) }),
  }
}

const wanted = (call: Call) => call.world.otc.find(call.user.userId, call.need('orderId'))

export const doOtcOrder: Method = (call) => {
  const { world, user, values, need } = call
  const isSale = need('isBuy', '1', '2') === '2'
  const unfinished = world.otc.of(user.userId, false).filter((order) => isLive(order) && order.ad.side === 'sell')
  if (!isSale && unfinished.length >= 3)
    throw new Refused('2026', { zh: '您有3笔未完成的订单', en: 'You have 3 unfinished orders. Finish one first.' })
  if (isSale) checkProofs(call, { code: true })
  const ad = world.otc.ads.find(({ id }) => String(id) === need('adId'))
  const isMoney = need('amountType', '1', '2') === '2'
  const money = isMoney ? need('amount') : `${ad?.price.times(decimal(need('amount'))) ?? 0}`
  if (ad) checkCustomer(world.otc, ad, user.userId, money, world.now())
  const order = world.otc.place(user.userId, {
    adId: Number(need('adId')),
    price: need('price'),
    amount: need('amount'),
    isMoney,
    channel: Number(values.orderChannel ?? 0),
    payWay: Number(values.payWay ?? -1),
    toFutures: values.buyAcctType === '1',
    accountId: values.reAccountId ? Number(values.reAccountId) : undefined,
  })
  return { otcOrder: record(call, order) }
}

export const getOtcOrderDetail: Method = (call) => ({ otcOrderDetail: record(call, wanted(call)) })

export const getOtcOrderList: Method = (call) => {
  const { world, user, values, need } = call
  const { status: asked = '-1', marketName } = values
  const orders = world.otc
    .of(user.userId, need('isMerchant', '0', '1') === '1')
    .filter((order) => asked === '-1' || order.status === Number(asked))
    .filter((order) => !marketName || order.ad.market.name === marketName)
  return { otcOrderList: pageOf(orders, values).map((order) => record(call, order)) }
}

/** The merchant takes an order, or does not. */
export const processOrder: Method = (call) => {
  const order = wanted(call)
  if (order.ad.userId !== call.user.userId) throw new Refused('2024', 'Only the merchant can do that')
  const { otc } = call.world
  ;(call.need('status', '1', '2') === '1' ? otc.accept : otc.reject)(order)
}

export const confirmPay: Method = (call) => {
  const order = wanted(call)
  if (buyerOf(order) !== call.user.userId) throw new Refused('2024', 'Only the buyer pays')
  call.world.otc.pay(order)
}

export const cancelOrder: Method = (call) => {
  const order = wanted(call)
  if (order.status !== status.unpaid)
    call.world.codes.check(call.user.email || call.user.mobileNumber, call.values.mobileCode)
  call.world.otc.cancel(order, call.user.userId)
}

export const confirmReceive: Method = (call) => {
  const order = wanted(call)
  if (sellerOf(order) !== call.user.userId) throw new Refused('2024', 'Only the seller releases')
  checkProofs(call, { code: false })
  call.world.otc.release(order)
}
