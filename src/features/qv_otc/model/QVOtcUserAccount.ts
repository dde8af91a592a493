import { number, or, record, textOrEmpty, wholeId } from 'platform/read'

/** Where money can be sent to somebody. */
export const QVOtcUserAccount = record({
  id: or(wholeId, 0),
  type: or(number, -1),
  account: textOrEmpty,
  realName: textOrEmpty,
  bankName: textOrEmpty,
  /** A branch, or where a bank abroad is. */
  address: textOrEmpty,
  swftCode: textOrEmpty,
  signleAddress: textOrEmpty,
  note: textOrEmpty,
  /** The picture of a payment code. */
  realUrl: textOrEmpty,
})
export type QVOtcUserAccount = ReturnType<typeof QVOtcUserAccount>
