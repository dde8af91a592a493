import { asTextOrEmpty, record } from 'platform/read'

/** A red packet of a chat that the user has sent or taken from. */
export const RedPacketRecordInfo = record({
  redEnvelopeId: asTextOrEmpty,
  ownerName: asTextOrEmpty,
  /** "0" one amount, "1" shared by chance, "3" a bonus, "4" a credit for fees. */
  type: asTextOrEmpty,
  amount: asTextOrEmpty,
  currency: asTextOrEmpty,
  sendTime: asTextOrEmpty,
  count: asTextOrEmpty,
  grabCount: asTextOrEmpty,
})
export type RedPacketRecordInfo = ReturnType<typeof RedPacketRecordInfo>

/** The same for a packet that is taken by its code. */
export const WXRedPacketRecordInfo = record({
  id: asTextOrEmpty,
  /** By which others take from it. */
  rpId: asTextOrEmpty,
  nickName: asTextOrEmpty,
  /** "1" shared by chance, "2" the same for everyone. */
  type: asTextOrEmpty,
  amount: asTextOrEmpty,
  currencyName: asTextOrEmpty,
  createTime: asTextOrEmpty,
  num: asTextOrEmpty,
  receivedNum: asTextOrEmpty,
  /** Of a share: "0" on its way, "1" arrived, "2" too late. */
  status: asTextOrEmpty,
})
export type WXRedPacketRecordInfo = ReturnType<typeof WXRedPacketRecordInfo>
