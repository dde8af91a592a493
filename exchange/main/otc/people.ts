import type { Call, Method } from '../../call'
import { address } from '../../shared/addresses'
import { ordersWith } from '../../shared/customers'
import { checkProofs } from '../../shared/passwords'
import { pageOf } from '../../shared/records'
import { day } from '../../world/Clock'
import { isLive, isParty, status } from '../../world/Otc'
import type { PayAccount } from '../../world/OtcMarket'
import { Refused } from '../../world/Refused'
import { isVerified, type User } from '../../world/users'

const version = 1

/** Pay ways: number, Chinese and English name, and the form of their accounts (1 bank, 2 abroad, 3 with a code, 4 other). */
const payWays: [number: number, zh: string, en: string, form: number][] = [
  [1, '银行转账', 'Bank transfer', 1],
  [2, '支付宝', 'Alipay', 3],
  [3, '微信支付', 'WeChat Pay', 3],
  [4, '国际电汇', 'Wire transfer', 2],
  [11, '转数快', 'FPS', 3],
  [15, '数字人民币', 'e-CNY', 4],
  [16, '现金当面交易', 'Cash', 4],
  [21, '越南银行转账', 'Bank transfer (VN)', 1],
  [22, 'MoMo', 'MoMo', 3],
  [23, 'ZaloPay', 'ZaloPay', 3],
  [24, 'Viettel Money', 'Viettel Money', 3],
]

export const getOtcPayway: Method = ({ values: { ver } }) => ({
  ver: version,
  ...(Number(ver) !== version && {
    payway: payWays.map(([accountType, payName, enPayName, type], index) => ({
      id: index + 1,
      accountType,
      payName,
      enPayName,
      type,
      addTime: 0,
      updateTime: 0,
      iconUrl: address('img1', '/pay'),
    })),
  }),
})

const account = (one: PayAccount) => ({
  id: one.id,
  type: one.type,
  account: one.account,
  realName: one.realName,
  createTime: one.time,
  bankName: one.bankName,
  address: one.address,
  swftCode: one.swiftCode,
  note: one.note,
  ...(one.qrCode && { payQRCodeUrl: one.qrCode, realUrl: address('img1', one.qrCode) }),
})

export const getOtcUserAccount: Method = ({ world, user }) => ({
  userAccount: world.otc.accounts.filter(({ userId }) => userId === user.userId).map(account),
})
export const getOtcUserAccountByCurrency = getOtcUserAccount

/** Where the money of an order goes. */
export const getOtcUserAccountByOrder: Method = ({ world, user, need }) => {
  const order = world.otc.find(user.userId, need('orderId'))
  return { userAccount: order.status === status.offered ? [] : [account(order.account)] }
}

function otcUser({ world, guest }: Call, user: User) {
  const own = world.otc.orders.filter((order) => isParty(order, user.userId))
  const done = own.filter((order) => order.status === status.complete)
  const recent = done.filter(({ time }) => time > world.now() - 30 * day)
  const ended = own.filter((order) => !isLive(order)).length
  const verified = isVerified(user)
  return {
    userId: Number(user.userId),
    nickName: user.nickName,
    headUrl: user.headUrl,
    // With the log-in name others could try passwords.
    ...(guest === user && { userName: user.userName, realName: user.identity.realName }),
    registerTime: Date.UTC(2023, 0, 1),
    type: user.merchantType,
    hasAuthen: verified,
    hasAdvancedAuthen: verified,
    hasMobileAuthen: !!user.mobileNumber,
    hasEmailAuthen: !!user.email,
    stopAcceptOrder: world.otc.stopped.has(user.userId),
    totalTradeTimes: done.length,
    last30dTradeTimes: recent.length,
    last30dTradeRatio: `${ended ? Math.round((100 * done.length) / ended) : 0}%`,
    last30dBuyTradeTimes: recent.filter((order) => order.userId === user.userId && order.ad.side === 'sell').length,
    ...(done[0] && { firstTradeTime: done[0].time }),
  }
}

export const getMerchantInfo: Method = (call) => {
  const user = call.world.people.get(call.need('merchantUserId'))
  if (!user) throw new Refused('3004', { zh: '该用户不存在', en: 'There is no such user' })
  const { world, guest } = call
  const isBlocked = world.otc.blocks.some((block) => block.userId === guest?.userId && block.blocked === user.userId)
  return { merchantInfo: otcUser(call, user), isBlackUser: isBlocked ? 1 : 0 }
}

/** What a user has to set up before the first trade. */
export const getFirstSetStep: Method = ({ world, user }) => ({
  isSetNickname: user.nickName !== '',
  isSetContact: true,
  isSetAccount: world.otc.accounts.some(({ userId }) => userId === user.userId),
})

export const getUnfinishedOrderAmount: Method = (call) => {
  const { world, user, need } = call
  const merchant = need('adUserId')
  const days = Number(call.values.merchantOrderLimit)
  const bought = world.otc.of(user.userId, false).filter(({ ad }) => ad.side === 'sell')
  const ad = world.otc.ads.find(({ userId }) => userId === merchant)
  return {
    unfinishedOrderAmount: bought.filter(isLive).length,
    priceProtectLimit: ad?.protection ?? 0,
    merchantOrderCount: days ? ordersWith(world.otc, user.userId, merchant, world.now() - days * day) : 0,
    otcUser: otcUser(call, user),
  }
}

const banks: Record<string, string[]> = {
  '': ['中国工商银行', '中国建设银行', '招商银行', '中国农业银行'],
  '21': ['Vietcombank', 'Techcombank', 'BIDV'],
}

export const getRechargeBank: Method = ({ values: { payType = '' } }) => ({
  rechargeBanks: (banks[payType] ?? []).map((name, index) => ({ id: index + 1, name })),
})

/** A new account. The exchange keeps three of a bank, and one of anything else. */
export const setOtcAccount: Method = (call) => {
  const { world, user, values, need } = call
  checkProofs(call, { code: true })
  const type = Number(need('type'))
  const same = world.otc.accounts.filter((one) => one.userId === user.userId && one.type === type)
  if (same.length >= (type === 1 || type === 21 ? 3 : 1) && user.merchantType < 3)
    throw new Refused('2027', { zh: '该收款方式数量已达上限', en: 'You have enough accounts of this kind' })
  const { bankName = '', address = '', swftCode = '', payQRCodeUrl = '', note } = values
  world.otc.addAccount({
    userId: user.userId,
    type,
    account: need('account'),
    realName: need('realName'),
    bankName,
    address,
    swiftCode: swftCode,
    note,
    qrCode: payQRCodeUrl,
  })
  call.message = { zh: '保存成功', en: 'Saved' }
}

export const deleteOtcAccount: Method = (call) => {
  const { world, user, need } = call
  checkProofs(call, { code: true })
  const { accounts } = world.otc
  const place = accounts.findIndex(({ id, userId }) => String(id) === need('accountId') && userId === user.userId)
  if (place < 0) throw new Refused('1002', { zh: '没有该收款方式', en: 'There is no such account' })
  accounts.splice(place, 1)
  call.message = { zh: '删除成功', en: 'Deleted' }
}

/** With whom a user doesn't trade, the last one first. */
export const getBlackUserList: Method = ({ world, user, values }) => {
  const blocks = world.otc.blocks.filter(({ userId }) => userId === user.userId).toReversed()
  return pageOf(blocks, { ...values, pageIndex: values.pageNo }).map(({ blocked, time }, index) => ({
    id: index + 1,
    total: blocks.length,
    createTime: time,
    userId: Number(blocked),
    nickName: world.people.get(blocked)?.nickName,
    headImg: world.people.get(blocked)?.headUrl,
  }))
}

export const addBlackUser: Method = (call) => {
  const { world, user, need } = call
  const blocked = need('blackUserId')
  if (!world.people.get(blocked) || blocked === user.userId)
    throw new Refused('3004', { zh: '该用户不存在', en: 'There is no such user' })
  const others = world.otc.blocks.filter((block) => block.userId !== user.userId || block.blocked !== blocked)
  world.otc.blocks = [...others, { userId: user.userId, blocked, time: world.now() }]
  call.message = { zh: '拉黑成功', en: 'Blocked' }
}

export const deleteBlackUser: Method = (call) => {
  const { world, user, need } = call
  const blocked = need('blackUserId')
  world.otc.blocks = world.otc.blocks.filter((block) => block.userId !== user.userId || block.blocked !== blocked)
  call.message = { zh: '已解除拉黑', en: 'Unblocked' }
}

export const report: Method = (call) => {
  const { world, user, need } = call
  need('contract')
  world.otc.reports.push({
    userId: user.userId,
    about: need('reportedUserId'),
    type: need('type', '1', '2', '3'),
    text: need('descr'),
    pictures: need('attachments').split(','),
  })
  call.message = { zh: '举报已提交', en: 'Thank you. We will look into it.' }
}
