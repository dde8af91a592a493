import { address } from '../shared/addresses'
import { pageOf } from '../shared/records'
import { timeText } from '../shared/timeText'
import { plain } from '../shared/valuation'
import { decimal, zero } from '../world/Ledger'
import { lifetime, type PacketKind, type RedPacket } from '../world/RedPackets'
import { Refused } from '../world/Refused'
import type { World } from '../world/World'
import { nameOf } from './contacts'
import type { ChatCall } from './server'

/** From this value on, in USDT, a packet needs a code besides the fund password. */
const limit = decimal(100)

/** The spot balances, by coin numbers of the chat product's own. */
export const balances = ({ world, user }: ChatCall) => ({
  datas: [...world.coins.values()].flatMap(({ code, digits }, index) => {
    const { available, frozen } = world.ledger.balance(user.userId, 'spot', code)
    const total = available.plus(frozen)
    if (total.compare(zero) === 0) return []
    return {
      total: plain(total),
      freeze: plain(frozen),
      available: plain(available),
      name: code.toLowerCase(),
      currencyTypeId: String(index + 1),
      unitDecimal: String(digits),
      icon: address('img1', `/coin/${code}.svg`),
    }
  }),
})

function coinOf({ world, values }: ChatCall) {
  const coin = [...world.coins.values()][Number(values.currencyTypeId ?? values.coinId) - 1]
  if (!coin) throw new Refused('100004', { zh: '没有该币种', en: 'There is no such coin' })
  return coin
}

export const needsCode = (call: ChatCall) => ({
  needCheck:
    decimal(call.values.amount || '0')
      .times(call.world.worth(coinOf(call).code))
      .compare(limit) >= 0,
})

export function sendPacket(call: ChatCall) {
  const { world, user, values, decrypt } = call
  const { transPassword = '', captchaType, captcha, toGroupId = '', toUserUid = '', redPacketDesc = '' } = values
  if (decrypt(transPassword) !== user.fundPassword)
    throw new Refused('100005', { zh: '资金密码错误', en: 'The fund password is wrong' })
  if (captchaType === '1') world.codes.checkAuthenticator(captcha)
  else if (captchaType === '2') world.codes.check(user.email || user.mobileNumber, captcha)
  else if (needsCode({ ...call, values: { ...values, amount: values.totalAmount ?? '' } }).needCheck)
    throw new Refused('100006', { zh: '请输入验证码', en: 'Enter a code' })
  const { members } = world.chats.find(user.userId, toGroupId || toUserUid)
  const packet = world.redPackets.send(coinOf(call), {
    owner: user.userId,
    groupId: toGroupId,
    receiver: toGroupId ? '' : ([...members].find((one) => one !== user.userId) ?? ''),
    greeting: redPacketDesc,
    total: decimal(values.totalAmount || '0'),
    count: Number(values.count || 1),
    isRandom: values.type === '1',
  })
  return { redEnvelopeId: packet.id, redPacketDesc, fingerPrint: `packet${packet.id}` }
}

/** The chat's message for a coupon that the exchange has sent already. Asked again, it answers the same. */
export function sendCouponMessage({ world, user, values }: ChatCall) {
  const packet = world.redPackets.find(values.orderId ?? '')
  if (packet.owner !== user.userId || packet.receiver !== values.toUid)
    throw new Refused('100007', { zh: '订单不存在', en: 'There is no such order' })
  return {
    redEnvelopeId: packet.id,
    redPacketDesc: packet.greeting,
    redPacketType: kinds[packet.kind],
    toUserUid: packet.receiver,
    fingerPrint: `packet${packet.id}`,
    expireTime: packet.time + lifetime,
  }
}

/** Coupons have types of their own. */
const kinds: Partial<Record<PacketKind, string>> = { bonus: '3', deduction: '4' }

function statusOf({ kind, isExpired, taken, count }: RedPacket): string {
  if (taken.length === count) return kinds[kind] ? '3' : '0'
  return isExpired ? '2' : '1'
}
const sum = (taken: RedPacket['taken']) => taken.reduce((sum, { amount }) => sum.plus(amount), zero)

/** A packet as one person sees it. All values are texts. */
export function detailOf(world: World, packet: RedPacket, userId: string) {
  const { taken, count } = packet
  const own = taken.find((one) => one.userId === userId)
  const best = taken.reduce((a, b) => (a && a.amount.compare(b.amount) >= 0 ? a : b), taken[0])
  return {
    userGrabRedFlag: own ? '1' : '0',
    selfGrabAmount: own ? plain(own.amount) : '',
    redEnvelopeInfo: {
      count: String(count),
      currency: packet.coin,
      redPacketDesc: packet.greeting,
      grabCount: String(taken.length),
      grabTotalAmount: plain(sum(taken)),
      ownerUid: packet.owner,
      ownerName: nameOf(world, packet.owner),
      ownerAvatarFileName: '',
      redEnvelopeId: packet.id,
      status: statusOf(packet),
      toGroupId: packet.groupId,
      totalAmount: plain(packet.total),
      type: kinds[packet.kind] ?? (packet.isRandom ? '1' : '0'),
      toUserUid: packet.receiver,
      spendTime: `${Math.round(((taken.at(-1)?.time ?? packet.time) - packet.time) / 1000)} s`,
    },
    grabRedEnvelopeList: taken.map((one) => ({
      grabUserName: nameOf(world, one.userId),
      grabUserUid: one.userId,
      grabTime: String(one.time),
      bestLuckFlag: one === best ? '1' : '0',
      grabAmount: plain(one.amount),
      grabAmountStatus: '1',
      grabUserAvatarFileName: '',
    })),
  }
}

/** A packet for somebody whom it is meant for, or who has sent it. */
export function packetFor({ redPackets, chats }: World, userId: string, id: string): RedPacket {
  const packet = redPackets.find(id)
  const { groupId, owner, receiver } = packet
  const mayOpen = groupId ? chats.get(groupId)?.members.has(userId) : userId === receiver
  if (mayOpen || userId === owner) return packet
  throw new Refused('2004', { zh: '这不是给您的红包', en: 'This is for somebody else' })
}

export const packetDetail = ({ world, user: { userId }, values }: ChatCall) =>
  detailOf(world, packetFor(world, userId, values.redEnvelopeId ?? ''), userId)

/** "0" asks for what the user has received, "1" for what they have sent. */
export function packetRecords({ world, user: { userId }, values }: ChatCall) {
  const isSent = values.queryType === '1'
  const own = ({ taken }: RedPacket) => taken.filter((one) => one.userId === userId)
  const packets = world.redPackets.all.filter(
    (packet) => packet.kind !== 'channel' && (isSent ? packet.owner === userId : own(packet).length),
  )
  const amount = (packet: RedPacket) => (isSent ? packet.total : sum(own(packet)))
  const total = packets.reduce((all, packet) => all.plus(amount(packet).times(world.worth(packet.coin))), zero)
  return {
    totalAmount: total.over(world.worth('BTC')).formatNum(8),
    totalCount: String(packets.length),
    redEnvelopeRecordList: pageOf(packets, { pageIndex: values.currentPage, pageSize: values.pageSize }).map(
      (packet) => ({
        redEnvelopeId: packet.id,
        ownerName: nameOf(world, packet.owner),
        ownerUid: packet.owner,
        type: kinds[packet.kind] ?? (packet.isRandom ? '1' : '0'),
        amount: plain(amount(packet)),
        currency: packet.coin,
        sendTime: timeText(packet.time),
        count: String(packet.count),
        grabCount: String(packet.taken.length),
      }),
    ),
  }
}
