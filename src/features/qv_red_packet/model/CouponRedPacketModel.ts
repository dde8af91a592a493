import { asTextOrEmpty, record, textOrEmpty } from 'platform/read'

/** What the user has of the coupons of one coin. */
export const CouponRedPacketModel = record({
  name: textOrEmpty,
  amount: asTextOrEmpty,
  icon: textOrEmpty,
  /** Its name in words. */
  name_cn: textOrEmpty,
  /** The most that one packet may hold. */
  packetLimit: asTextOrEmpty,
})
export type CouponRedPacketModel = ReturnType<typeof CouponRedPacketModel>
