import type { Call, Method } from '../call'
import { address } from '../shared/addresses'
import { checkFundPassword } from '../shared/passwords'
import { plain } from '../shared/valuation'
import { decimal, isAbove } from '../world/Ledger'
import type { RedPacket } from '../world/RedPackets'
import { Refused } from '../world/Refused'

/** The most that one coupon packet may hold. */
const limit = 500
const kindOf = ({ need }: Call) => (need('couponType', '1', '2') === '1' ? 'bonus' : 'deduction')

/** What the user has of the coupons of a type, by coins. */
export const couponCurrency: Method = (call) => {
  const { world, user, isChinese } = call
  const kind = kindOf(call)
  return [...world.coins.values()].flatMap(({ code, names }) => {
    const { available } = world.ledger.balance(user.userId, `coupons ${kind}`, code)
    if (!isAbove(available)) return []
    const icon = address('img1', `/coin/${code}.svg`)
    return { name: code, amount: plain(available), icon, name_cn: isChinese ? names.zh : code, packetLimit: limit }
  })
}

/** Gives a part of a coupon to somebody, who has a day to take it. */
export const sendCoupon: Method = (call) => {
  const { world, user, values, need } = call
  checkFundPassword(user, values.safePassword)
  world.codes.checkAuthenticator(values.googleCode)
  const [coin, receiver] = [world.coins.get(need('currencyName')), world.people.get(need('receiveUserId'))]
  if (!coin || !receiver || receiver === user)
    throw new Refused('2001', { zh: '无法发送给该用户', en: 'This cannot be sent to this user' })
  const total = decimal(need('amount'))
  if (isAbove(total, decimal(limit)))
    throw new Refused('2003', { zh: `单个红包最多${limit}`, en: `One packet holds ${limit} at most` })
  const packet = world.redPackets.send(coin, {
    kind: kindOf(call),
    owner: user.userId,
    groupId: '',
    receiver: receiver.userId,
    greeting: values.message ?? '',
    total,
    count: 1,
    isRandom: false,
  })
  return { orderId: packet.id }
}

function couponOf({ world, user, need }: Call): RedPacket {
  const packet = world.redPackets.find(need('orderId'))
  if (!['bonus', 'deduction'].includes(packet.kind) || ![packet.owner, packet.receiver].includes(user.userId))
    throw new Refused('1002', { zh: '订单不存在', en: 'There is no such order' })
  return packet
}

/** Opens a coupon: its receiver gets it. */
export const getCouponByOrder: Method = (call) => {
  const packet = couponOf(call)
  if (packet.receiver === call.user.userId) call.world.redPackets.take(packet, packet.receiver)
  const amount = packet.taken[0]?.amount
  return amount ? [{ id: Number(packet.id), name: packet.coin, amount: plain(amount) }] : []
}

/** 1 waits to be taken, 2 is too late, 3 is taken. */
export const getCouponStatus: Method = (call) => {
  const { taken, isExpired, total } = couponOf(call)
  return { status: taken.length ? '3' : isExpired ? '2' : '1', amount: plain(total) }
}
