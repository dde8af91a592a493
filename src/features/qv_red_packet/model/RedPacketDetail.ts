import { listOf, or, record, text } from 'platform/read'

const word = or(text, '')

const GrabRedEnvelope = record({
  grabUserName: word,
  grabUserUid: word,
  grabTime: word,
  bestLuckFlag: word,
  grabAmount: word,
  /** "0" while it is being credited, "1" when it is in the spot account. */
  grabAmountStatus: word,
  grabUserAvatarFileName: word,
})

const RedEnvelopeInfo = record({
  count: word,
  currency: word,
  redPacketDesc: word,
  grabCount: word,
  grabTotalAmount: word,
  ownerUid: word,
  ownerName: word,
  ownerAvatarFileName: word,
  redEnvelopeId: word,
  /** "1" open, "0" all taken, "2" expired, "3" a coupon taken by its receiver. */
  status: word,
  toGroupId: word,
  totalAmount: word,
  toUserUid: word,
  spendTime: word,
  /** "1" shared by chance, "3" and "4" coupons. */
  type: word,
})

/** A red packet as the chat engine and the record list know it. */
export const RedPacketDetail = record({
  /** "1" when the viewer has a share. */
  userGrabRedFlag: word,
  selfGrabAmount: word,
  redEnvelopeInfo: or(RedEnvelopeInfo, undefined),
  grabRedEnvelopeList: or(listOf(GrabRedEnvelope), []),
})
export type RedPacketDetail = ReturnType<typeof RedPacketDetail>
