import type { Call, Method } from '../../call'
import { day } from '../../world/Clock'
import { isParty, status } from '../../world/Otc'
import { Refused } from '../../world/Refused'

function askedFor({ world, need }: Call) {
  const user = world.people.get(need('fdUserId'))
  if (!user) throw new Refused('1002', { zh: '用户不存在', en: 'There is no such user' })
  return user
}

/** What the chat shows of a partner. */
export const getFdUserInfo: Method = (call) => {
  const { userId, nickName, headUrl, vipLevel } = askedFor(call)
  return { userInfo: { userId, nickName, headUrl, vipLevel } }
}

/** Their orders with other people in the last 30 days. */
export const getUserHistory30d: Method = (call) => {
  const { userId } = askedFor(call)
  const since = call.world.now() - 30 * day
  const orders = call.world.otc.orders.filter((order) => order.time > since && isParty(order, userId))
  const ended = orders.filter((order) => order.status === status.complete)
  const completeRate = orders.length ? `${Math.round((ended.length / orders.length) * 100)}%` : '--'
  return { orderCount: String(orders.length), completeRate }
}
