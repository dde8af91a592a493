import type { Method } from '../../call'
import { pageOf } from '../../shared/records'
import { plain } from '../../shared/valuation'

/** What is too small to trade, and how much QV it brings. */
export const getExchangeList: Method = ({ world, user }) =>
  world.conversions.smallOnes(user.userId).map(({ id, coin, amount, received, fee }) => ({
    currencyId: id,
    currencyName: coin,
    available: plain(amount),
    qvConvert: plain(received),
    qvFee: plain(fee),
  }))

export const coinSmallExchange: Method = (call) => {
  call.world.conversions.convertSmall(call.user.userId, call.need('currencyIds').split(',').map(Number))
  call.message = { zh: '兑换成功', en: 'Converted' }
}

export const records: Method = ({ world, user, values: { pageNo, pageSize } }) => {
  const own = world.conversions.small.filter(({ userId }) => userId === user.userId)
  return pageOf(own.toReversed(), { pageIndex: pageNo, pageSize }).map(({ coin, amount, received, fee, time }) => ({
    currencyName: coin,
    userId: user.userId,
    userName: user.userName,
    createTime: String(time),
    exchangeAmount: plain(amount),
    exchangeQv: plain(received),
    qvFee: plain(fee),
  }))
}
