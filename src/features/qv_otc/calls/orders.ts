import { type Id, number, or, record, recordsOf } from 'platform/read'
import type { Look } from 'qv_common/network/moveMoney'
import type { QVOtcAdItem } from '../model/QVOtcAdItem'
import { appealing, QVOtcOrderDetail } from '../model/QVOtcOrderDetail'
import { QVOtcUser } from '../model/QVOtcUser'
import { member, OTCNetworkUtils, type Params } from './OTCNetworkUtils'

const Unfinished = record({
  unfinishedOrderAmount: or(number, 0),
  priceProtectLimit: or(number, 0),
  merchantOrderCount: or(number, 0),
  otcUser: QVOtcUser,
})

export const placeOrder = (params: Params, look: Look) =>
  OTCNetworkUtils.sendOnce('doOtcOrder', params, member('otcOrder', QVOtcOrderDetail), look)

/** Fails with a `QVNetworkError`. */
export async function getOrder(orderId: Id): Promise<QVOtcOrderDetail> {
  const read = member('otcOrderDetail', QVOtcOrderDetail)
  return (await OTCNetworkUtils.request('getOtcOrderDetail', { orderId: String(orderId) }, read)).data
}

export const getOrders = (params: Params) =>
  OTCNetworkUtils.ask('getOtcOrderList', params, member('otcOrderList', recordsOf(QVOtcOrderDetail)))

/** What stands between the user and an order on an offer. */
export const getUnfinishedOrders = ({ userId, merchantOrderLimit }: QVOtcAdItem) =>
  OTCNetworkUtils.ask('getUnfinishedOrderAmount', { adUserId: String(userId), merchantOrderLimit }, Unfinished)

const idOf = ({ id }: QVOtcOrderDetail) => ({ orderId: String(id) })
const withAppeal = (order: QVOtcOrderDetail) => ({
  ...idOf(order),
  appealId: order.status === appealing ? String(order.appealId) : '0',
})

/** A merchant accepts an order ("1"), or rejects it ("2"). */
export const processOrder = (order: QVOtcOrderDetail, status: '1' | '2') =>
  OTCNetworkUtils.act('processOrder', { ...idOf(order), status })

/** Says that the user has paid. */
export const confirmPay = (order: QVOtcOrderDetail) => OTCNetworkUtils.act('confirmPay', idOf(order))

export const cancelOrder = (order: QVOtcOrderDetail, mobileCode: string) =>
  OTCNetworkUtils.act('cancelOrder', { ...withAppeal(order), mobileCode })

/** Hands over the coins: the money is there. */
export const confirmReceive = (order: QVOtcOrderDetail, safePwd: string) =>
  OTCNetworkUtils.act('confirmReceive', { ...withAppeal(order), safePwd })
