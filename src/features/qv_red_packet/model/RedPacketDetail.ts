import { or, record, recordsOf, textOrEmpty } from 'platform/read'

const GrabRedEnvelope = record({
  grabUserName: textOrEmpty,
  grabUserUid: textOrEmpty,
  grabTime: textOrEmpty,
  bestLuckFlag: textOrEmpty,
  grabAmount: textOrEmpty,
  /** "0" while it is being credited, "1" when it is in the spot account. */
  grabAmountStatus: textOrEmpty,
  grabUserAvatarFileName: textOrEmpty,
})

const RedEnvelopeInfo = record({
  count: textOrEmpty,
  currency: textOrEmpty,
  redPacketDesc: textOrEmpty,
  grabCount: textOrEmpty,
  grabTotalAmount: textOrEmpty,
  ownerUid: textOrEmpty,
  ownerName: textOrEmpty,
  ownerAvatarFileName: textOrEmpty,
  redEnvelopeId: textOrEmpty,
  /** "1" open, "0" all taken, "2" expired, "3" a coupon taken by its receiver. */
  status: textOrEmpty,
  toGroupId: textOrEmpty,
  totalAmount: textOrEmpty,
  toUserUid: textOrEmpty,
  spendTime: textOrEmpty,
  /** "1" shared by chance, "3" and "4" coupons. */
  type: textOrEmpty,
})

/** A red packet as the chat engine and the record list know it. */
export const RedPacketDetail = record({
  /** "1" when the viewer has a share. */
  userGrabRedFlag: textOrEmpty,
  selfGrabAmount: textOrEmpty,
  redEnvelopeInfo: or(RedEnvelopeInfo, undefined),
  grabRedEnvelopeList: recordsOf(GrabRedEnvelope),
})
export type RedPacketDetail = ReturnType<typeof RedPacketDetail>
