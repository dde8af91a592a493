import { or, record, text, whole } from 'platform/read'

const given = or(text, '')

/** A sign-in of the user, or a device with the last one on it. */
export const QVUserCenterSafeDeviceInfo = record({
  id: or(whole, 0),
  deviceName: given,
  /** 3 is a computer. */
  osType: or(whole, 1),
  /** In milliseconds. */
  loginTime: or(whole, 0),
  city: given,
  ip: given,
})
export type QVUserCenterSafeDeviceInfo = ReturnType<typeof QVUserCenterSafeDeviceInfo>
