import type { Method } from '../../call'
import { isParty, status } from '../../world/Otc'
import { Refused } from '../../world/Refused'
import { getUserAssets } from '../vip/assets'

const channels = ['phone', 'email', 'qq', 'alipay', 'wechat', 'whatsApp', 'telegram', 'skype', 'other']

/** How to reach somebody. Only who trades with them may know. */
export const getOtcUserContact: Method = ({ world, user, need }) => {
  const wanted = need('merchantUserId')
  const isPartner = world.otc.orders.some((order) => isParty(order, wanted) && isParty(order, user.userId))
  if (wanted !== user.userId && !isPartner)
    throw new Refused('1004', { zh: '仅交易双方可查看联系方式', en: 'Only trade partners see contact details' })
  return { userContact: world.otc.contacts.get(wanted) }
}

export const setOtcUserContact: Method = (call) => {
  const { world, user, values } = call
  world.otc.contacts.set(user.userId, Object.fromEntries(channels.map((name) => [name, values[name] ?? ''])))
  call.message = { zh: '保存成功', en: 'Saved' }
}

/** Nobody can order on the offers of who has stopped; running orders go on. */
export const settingStopAcceptOrder: Method = (call) => {
  const { world, user, need } = call
  const stops = need('isOpen', '0', '1') === '1'
  if (user.merchantType < 3)
    throw new Refused('2033', { zh: '仅认证商家可以暂停接单', en: 'Only certified merchants can stop taking orders' })
  if (stops) world.otc.stopped.add(user.userId)
  else world.otc.stopped.delete(user.userId)
  call.message = stops
    ? { zh: '已暂停接单', en: 'You take no more orders' }
    : { zh: '已恢复接单', en: 'You take orders again' }
}

const demands = { requireRegisterDays: 30, requireCompletedOrderNum: 10, requireNetAssetsCNY: 5000 }

/** What an ordinary merchant must have at least, and the most money that each kind of merchant may trade at once. */
export const getOtcSetting: Method = () => ({
  ...demands,
  ordinaryBusinessMaxMoney: 500_000,
  certifiedBusinessMaxMoney: 5_000_000,
})

/** Makes the user an ordinary merchant. */
export const applyBusiness: Method = (call) => {
  const { world, user } = call
  if (user.merchantType > 1) throw new Refused('2034', { zh: '您已是商家', en: 'You are a merchant already' })
  const { userAccount } = getUserAssets(call) as { userAccount: { totalInRmb: string } }
  const done = world.otc.orders.filter((order) => order.status === status.complete && isParty(order, user.userId))
  const isRich = Number(userAccount.totalInRmb) >= demands.requireNetAssetsCNY
  if (!user.mobileNumber || !isRich || done.length < demands.requireCompletedOrderNum)
    throw new Refused('2035', { zh: '您尚未满足申请条件', en: 'You do not meet all conditions yet' })
  user.merchantType = 2
  call.message = { zh: '申请成功，您已成为商家', en: 'You are a merchant now' }
}
