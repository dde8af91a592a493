import type { Call, Method } from '../../call'
import { checkFundPassword } from '../../shared/passwords'
import { pageOf } from '../../shared/records'
import { plain } from '../../shared/valuation'
import { decimal, zero } from '../../world/Ledger'
import { lifetime, type RedPacket } from '../../world/RedPackets'
import { Refused } from '../../world/Refused'

/** A red packet for whoever scans its code. */
export const createRedPack: Method = (call) => {
  const { world, user, values } = call
  const coin = world.coins.get(call.need('currencyName').toUpperCase())
  if (!coin) throw new Refused('2001', { zh: '没有该币种', en: 'There is no such coin' })
  const isRandom = call.need('type', '1', '2') === '1'
  const count = Number(call.need('num'))
  checkFundPassword(user, values.safePassword)
  if (values.googleCode) world.codes.checkAuthenticator(values.googleCode)
  else world.codes.check(user.email || user.mobileNumber, values.dynamicCode)
  const packet = world.redPackets.send(coin, {
    kind: 'channel',
    owner: user.userId,
    groupId: '',
    receiver: '',
    greeting: values.message ?? '',
    total: isRandom ? decimal(call.need('totalAmount')) : decimal(call.need('singleAmount')).times(decimal(count)),
    count,
    isRandom,
  })
  return { rpId: packet.id, packetEndTime: packet.time + lifetime, recommendCode: user.invitationCode }
}

/** Gives a share to whoever has scanned the whole code. Asked again, it answers the same. */
export const takeRedPack: Method = (call) => {
  const { world, user } = call
  const packet = world.redPackets.find(call.need('rpId'))
  const isWhole = call.values.recommendCode === world.people.get(packet.owner)?.invitationCode
  if (packet.kind !== 'channel' || !isWhole)
    throw new Refused('2004', { zh: '这不是给您的红包', en: 'This is for somebody else' })
  world.redPackets.take(packet, user.userId)
  const own = packet.taken.find(({ userId }) => userId === user.userId)
  if (own) return { amount: plain(own.amount), currencyName: packet.coin }
  if (packet.isExpired) throw new Refused('2004', { zh: '红包已过期', en: 'This red packet has expired' })
  throw new Refused('2004', { zh: '红包已被领完', en: 'All shares of this red packet are taken' })
}

const rows = (
  { world, values }: Call,
  isOwn: (packet: RedPacket) => boolean,
  amountOf: (packet: RedPacket) => string,
) =>
  pageOf(
    world.redPackets.all.filter((packet) => packet.kind === 'channel' && isOwn(packet)),
    { pageIndex: values.pageNo, pageSize: values.pageSize },
  ).map((packet) => ({
    id: packet.id,
    rpId: packet.id,
    userId: packet.owner,
    nickName: world.people.get(packet.owner)?.nickName ?? '',
    amount: amountOf(packet),
    currencyName: packet.coin,
    createTime: packet.time,
    message: packet.greeting,
    receivedNum: packet.taken.length,
    num: packet.count,
    type: packet.isRandom ? 1 : 2,
    status: 1,
  }))

/** What the user has taken from such packets. */
export const userRecords: Method = (call) => {
  const own = ({ taken }: RedPacket) => taken.find(({ userId }) => userId === call.user.userId)
  return {
    results: rows(
      call,
      (packet) => !!own(packet),
      (packet) => plain(own(packet)?.amount ?? zero),
    ),
  }
}

/** The packets that the user has sent. */
export const redpacklist: Method = (call) => ({
  results: rows(
    call,
    ({ owner }) => owner === call.user.userId,
    ({ total }) => plain(total),
  ),
})
