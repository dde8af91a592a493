import { asText, or, record, text } from 'platform/read'

/** What the user has of the coupons of one coin. */
export const CouponRedPacketModel = record({
  name: or(text, ''),
  amount: or(asText, ''),
  icon: or(text, ''),
  /** Its name in words. */
  name_cn: or(text, ''),
  /** The most that one packet may hold. */
  packetLimit: or(asText, ''),
})
export type CouponRedPacketModel = ReturnType<typeof CouponRedPacketModel>
