import { or, record, textOrEmpty, whole, wholeId } from 'platform/read'

/** A sign-in of the user, or a device with the last one on it. */
export const QVUserCenterSafeDeviceInfo = record({
  id: or(wholeId, 0),
  deviceName: textOrEmpty,
  /** 3 is a computer. */
  osType: or(whole, 1),
  /** In milliseconds. */
  loginTime: or(whole, 0),
  city: textOrEmpty,
  ip: textOrEmpty,
})
export type QVUserCenterSafeDeviceInfo = ReturnType<typeof QVUserCenterSafeDeviceInfo>
