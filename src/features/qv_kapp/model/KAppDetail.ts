import { listOf, number, or, record, text, whole } from 'platform/read'

/** A mini-app as the exchange publishes it. */
export const KAppDetail = record({
  appId: or(whole, 0),
  name: or(text, ''),
  desc: or(text, ''),
  remark: or(text, ''),
  developerName: or(text, ''),
  downloadUrl: or(text, ''),
  icon: or(text, ''),
  images: or(listOf(text), []),
  lastVersion: or(text, ''),
  lastVersionDesc: or(text, ''),
  /** Another number than the installed one means another package. */
  lastVersionNo: or(whole, 0),
  rating: or(number, 0),
  /** 1 when the exchange vouches for it. */
  innerStatus: or(whole, 0),
  /** The exchange's signature of the package, for this mini-app and version alone. */
  signature: or(text, ''),
})
export type KAppDetail = ReturnType<typeof KAppDetail>
