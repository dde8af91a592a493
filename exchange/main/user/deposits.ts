import type { Call, Method } from '../../call'
import { Refused } from '../../world/Refused'

const coinOf = ({ world, need }: Call) => {
  const coin = world.coins.get(need('currency').toUpperCase())
  if (!coin) throw new Refused('1002', { zh: '没有该币种', en: 'There is no such coin' })
  return coin
}

/** The account to which deposits of a coin go: "1" spot, "2" futures. */
export const getRechargeToConfig: Method = (call) => {
  const { userId } = call.user
  const { code } = coinOf(call)
  return {
    id: code,
    userId,
    fundsType: code,
    rechargeToType: call.world.deposits.goesToFutures(userId, code) ? '2' : '1',
  }
}

export const updateRechargeToConfig: Method = (call) => {
  call.world.deposits.aim(call.user.userId, coinOf(call), call.need('type', '1', '2') === '2')
  call.message = { zh: '设置成功', en: 'Saved' }
}
