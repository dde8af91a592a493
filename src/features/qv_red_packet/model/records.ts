import { asText, or, record } from 'platform/read'

const word = or(asText, '')

/** A red packet of a chat that the user has sent or taken from. */
export const RedPacketRecordInfo = record({
  redEnvelopeId: word,
  ownerName: word,
  /** "0" one amount, "1" shared by chance. */
  type: word,
  amount: word,
  currency: word,
  sendTime: word,
  count: word,
  grabCount: word,
})
export type RedPacketRecordInfo = ReturnType<typeof RedPacketRecordInfo>

/** The same for a packet that is taken by its code. */
export const WXRedPacketRecordInfo = record({
  id: word,
  nickName: word,
  /** "1" shared by chance, "2" the same for everyone. */
  type: word,
  amount: word,
  currencyName: word,
  createTime: word,
  num: word,
  receivedNum: word,
  /** Of a share: "0" on its way, "1" arrived, "2" too late. */
  status: word,
})
export type WXRedPacketRecordInfo = ReturnType<typeof WXRedPacketRecordInfo>
