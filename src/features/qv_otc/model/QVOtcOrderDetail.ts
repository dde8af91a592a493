import { number, or, record, textOrEmpty, wholeId } from 'platform/read'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { localized } from '../assets/localized'

const time = or(number, undefined)

/** An order between two people: the merchant, who advertised, and the customer. */
export const QVOtcOrderDetail = record({
  id: wholeId,
  /** 1: the merchant buys. */
  adType: or(number, 2),
  marketName: textOrEmpty,
  merchantUserId: or(wholeId, undefined),
  merchantNickName: textOrEmpty,
  merchantRealName: textOrEmpty,
  orderUserId: or(wholeId, undefined),
  orderNickName: textOrEmpty,
  orderRealName: textOrEmpty,
  price: textOrEmpty,
  amount: textOrEmpty,
  amountShow: textOrEmpty,
  money: textOrEmpty,
  moneyShow: textOrEmpty,
  status: or(number, undefined),
  amountUnit: textOrEmpty,
  moneyUnit: textOrEmpty,
  payNote: textOrEmpty,
  orderTime: or(number, 0),
  orderTimeShow: textOrEmpty,
  appealId: or(wholeId, undefined),
  appealUserId: or(wholeId, undefined),
  timeOut: time,
  canAppealTime: time,
  paymentTimeOut: time,
  headUrl: textOrEmpty,
  orderChannel: or(number, 0),
})
export type QVOtcOrderDetail = ReturnType<typeof QVOtcOrderDetail>

export const waitReceive = 5
export const waitPay = 0
export const waitConfirm = 1
export const appealing = 4
export const complete = 2
export const cancelled = 3

const statusNames = {
  5: 'order.status_wait_receive',
  0: 'order.status_wait_pay',
  1: 'order.status_wait_confirm',
  2: 'order.status_complete',
  3: 'order.status_order_cancel',
  4: 'order.status_appealing',
  6: 'order.status_order_reject',
  7: 'order.status_order_receive_timeout',
} as const
export const statusName = (status = -1): string =>
  localized(statusNames[status as keyof typeof statusNames] ?? 'home.filter_item_all')

/** Something may still happen to the order. */
export const isLive = ({ status }: QVOtcOrderDetail): boolean =>
  status !== undefined && [waitReceive, waitPay, waitConfirm, appealing].includes(status)

/** It has come so far that the payee's account is known. */
export const hasPayee = ({ status = -1 }: QVOtcOrderDetail): boolean => status >= 0 && status <= 4

/** The money's name for people. */
export const moneyName = ({ moneyUnit }: QVOtcOrderDetail): string =>
  moneyUnit.toUpperCase() === 'CNY' ? 'RMB' : moneyUnit

/** What the user does with the coins. */
export const tradeTypeString = (order: QVOtcOrderDetail): string =>
  localized(sideOf(order).isPayer ? 'advertising.ad_filter_type_buy' : 'advertising.ad_filter_type_sell')

/** Until when the order may stay as it is. */
export const deadlineOf = ({ status, timeOut, paymentTimeOut, canAppealTime }: QVOtcOrderDetail): number | undefined =>
  status === undefined ? undefined : { 5: timeOut, 0: paymentTimeOut, 1: canAppealTime }[status]

/** Where the signed-in user stands in an order. */
export function sideOf(order: QVOtcOrderDetail) {
  const own = QVUserInfoManager.sharedInstance.userId
  const isMerchant = own === String(order.merchantUserId)
  return {
    isMerchant,
    /** The user pays and gets the coins. */
    isPayer: (order.adType === 1) === isMerchant,
    isAppellant: own === String(order.appealUserId),
    other: isMerchant
      ? { userId: order.orderUserId, nickName: order.orderNickName, realName: order.orderRealName }
      : { userId: order.merchantUserId, nickName: order.merchantNickName, realName: order.merchantRealName },
  }
}
