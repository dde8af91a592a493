import { type Message, oldMessages } from '../seed/inbox'
import { day } from '../world/Clock'
import { isAbove, negative } from '../world/Ledger'
import { buyerOf, isParty, type OtcOrder, type Status, sellerOf, status } from '../world/Otc'
import { isVerified, type User } from '../world/users'
import type { World } from '../world/World'

interface Sent extends Message {
  /** Tells it from all others of its user. */
  id: string
  time: number
}

/** Deposits that have arrived, and withdrawals that have left or came back. */
function* ofMoney({ ledger }: World, { userId }: User): Generator<Sent> {
  for (const { kind, coin, time, reference, available, frozen } of ledger.entries(userId)) {
    const appParam = `coin=${coin}`
    if (kind === 'deposit' && available && reference) {
      const amount = `<b>${available} ${coin}</b>`
      const [zh, en] = [`<p>充值 ${amount} 已到账。</p>`, `<p>Your deposit of ${amount} has arrived.</p>`]
      yield { id: `1${reference}`, time, type: 100301, appParam, zh, en }
    }
    if (kind === 'withdraw' && frozen && !isAbove(frozen)) {
      const amount = `<b>${negative(frozen)} ${coin}</b>`
      const [zh, en] = available
        ? [
            `<p>提现 ${amount} 未成功，已退回账户。</p>`,
            `<p>Your withdrawal of ${amount} did not go out. You have it back.</p>`,
          ]
        : [`<p>提现 ${amount} 已完成。</p>`, `<p>Your withdrawal of ${amount} is complete.</p>`]
      yield { id: `2${reference}`, time, type: 100302, appParam, zh, en }
    }
  }
}

/** What a side of an order between people has to know or to do. */
function* ofOrder(order: OtcOrder, { userId }: User): Generator<Sent> {
  const { id, times, ad, appeal, cancelledBy } = order
  const isMerchant = userId === ad.userId
  const say = (at: Status, type: number, zh: string, en: string): Sent => ({
    id: `3${id}${at}`,
    time: times[at] ?? 0,
    type,
    appParam: `orderId=${id}`,
    zh: `<p>订单 ${id}：${zh}</p>`,
    en: `<p>Order ${id}: ${en}</p>`,
  })
  if (isMerchant)
    yield say(
      status.offered,
      101301,
      '您有新订单，请在10分钟内处理。',
      'somebody wants to trade with you. Accept or reject it within 10 minutes.',
    )
  if (times[status.unpaid] && !isMerchant)
    yield userId === buyerOf(order)
      ? say(
          status.unpaid,
          101301,
          '商家已接单，请在15分钟内付款。',
          'the merchant has accepted. Pay within 15 minutes.',
        )
      : say(
          status.unpaid,
          101301,
          '商家已接单，将在15分钟内付款。',
          'the merchant has accepted, and has 15 minutes to pay.',
        )
  if (times[status.paid] && userId === sellerOf(order))
    yield say(status.paid, 101301, '买家已付款，请核实后放币。', 'the buyer has paid. Check the money, then release.')
  if (times[status.rejected] && !isMerchant)
    yield say(status.rejected, 101303, '商家未接受您的订单。', 'the merchant has not accepted it.')
  if (times[status.timedOut] && !isMerchant)
    yield say(
      status.timedOut,
      101303,
      '商家未及时接单，订单已失效。',
      'the merchant did not answer in time. It has lapsed.',
    )
  if (times[status.cancelled] && userId !== cancelledBy)
    yield say(status.cancelled, 101303, '订单已取消。', 'it was cancelled.')
  if (appeal && userId !== appeal.userId)
    yield say(status.appealed, 101301, '对方已申诉，请说明情况。', 'the other side has appealed. Tell what happened.')
  if (times[status.complete]) yield say(status.complete, 101303, '交易已完成。', 'the trade is complete.')
}

/** Positions that were closed by force, whole or in part. */
function* ofContracts({ futures, contest, second }: World, { userId }: User): Generator<Sent> {
  for (const contracts of [futures, contest.contracts, second])
    for (const { id, market, changed, source, entrustType } of contracts.ordersOf(userId)) {
      if (source !== '6' || !entrustType) continue
      const isPart = entrustType === '2'
      yield {
        id: `7${id}`,
        time: changed,
        type: 1014,
        zh: `<p>您的 <b>${market.symbol}</b> 仓位已被${isPart ? '部分' : ''}强制平仓。</p>`,
        en: `<p>${isPart ? 'A part of your' : 'Your'} position in <b>${market.symbol}</b> was liquidated.</p>`,
      }
    }
}

function* ofAccount({ begin }: World, user: User): Generator<Sent> {
  const { identity, verification, signIns } = user
  const time = user.decided ?? begin - 20 * day
  if (isVerified(user))
    yield {
      id: `4${verification}`,
      time,
      type: 1006,
      zh: '<p>您的身份认证已通过。</p>',
      en: '<p>Your identity is verified.</p>',
    }
  if (verification === 3) {
    const [zh, en] = ['您的身份认证未通过，请重新提交。', 'Your identity could not be verified. Please try again.']
    yield {
      id: `4${verification}`,
      time,
      type: 1006,
      zh: `<p>${zh}${identity.failReason}</p>`,
      en: `<p>${en} ${identity.failReason}</p>`,
    }
  }
  // The first sign-in on each device is the last in the list.
  const devices = new Map(signIns.map((one) => [one.id, one]))
  for (const { id, name, city, time } of devices.values()) {
    const zh = `<p>您的账户在新设备 ${name}（${city}）登录。如非本人操作，请立即修改密码。</p>`
    const en = `<p>A new device, ${name} in ${city}, has signed in. If that was not you, change your password now.</p>`
    yield { id: `5${id}`, time, type: 1008, zh, en }
  }
}

/** Everything that a user was told personally, the newest first. */
export function inboxOf(world: World, user: User) {
  const { begin, otc } = world
  const old = oldMessages.map((one, index) => ({ ...one, id: `6${index}`, time: begin - one.ago }))
  const orders = otc.orders.filter((order) => isParty(order, user.userId)).flatMap((order) => [...ofOrder(order, user)])
  return [...old, ...orders, ...ofMoney(world, user), ...ofContracts(world, user), ...ofAccount(world, user)]
    .sort((a, b) => b.time - a.time)
    .map(({ id, time, type, appParam = '', zh, en }) => ({
      id: Number(`${user.userId}${id}`),
      type,
      createTime: time,
      content: zh,
      englishContent: en,
      appParam,
      userId: Number(user.userId),
      userName: user.userName,
      read: false,
      delete: false,
    }))
}
