import { listOf, number, or, record, text } from 'platform/read'
import { payWayName, payWayOf } from '../store/QVOtcPayWayStore'

const optionalText = or(text, '')

/** Where money can be sent to somebody. */
export const QVOtcUserAccount = record({
  id: or(number, 0),
  type: or(number, -1),
  account: optionalText,
  realName: optionalText,
  bankName: optionalText,
  /** A branch, or where a bank abroad is. */
  address: optionalText,
  swftCode: optionalText,
  signleAddress: optionalText,
  note: optionalText,
  /** The picture of a payment code. */
  realUrl: optionalText,
})
export type QVOtcUserAccount = ReturnType<typeof QVOtcUserAccount>

export const AccountsReply = record({ userAccount: or(listOf(QVOtcUserAccount), []) })

export const accountName = ({ bankName, type }: QVOtcUserAccount): string => bankName || payWayName(payWayOf(type))
