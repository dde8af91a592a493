import { number, or, record, recordsOf, text, textOrEmpty, whole } from 'platform/read'

/** A mini-app as the exchange publishes it. */
export const KAppDetail = record({
  appId: or(whole, 0),
  name: textOrEmpty,
  desc: textOrEmpty,
  remark: textOrEmpty,
  developerName: textOrEmpty,
  downloadUrl: textOrEmpty,
  icon: textOrEmpty,
  images: recordsOf(text),
  lastVersion: textOrEmpty,
  lastVersionDesc: textOrEmpty,
  /** Another number than the installed one means another package. */
  lastVersionNo: or(whole, 0),
  rating: or(number, 0),
  /** 1 when the exchange vouches for it. */
  innerStatus: or(whole, 0),
  /** The exchange's signature of the package, for this mini-app and version alone. */
  signature: textOrEmpty,
})
export type KAppDetail = ReturnType<typeof KAppDetail>
