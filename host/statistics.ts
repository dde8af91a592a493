// Counting and attribution have nobody to report to; what the client asks them is answered.
import { deviceId } from './qv_device'

export const init = () => {}
export const pageStart = () => {}
export const pageEnd = () => {}
export const onProfileSignIn = () => {}
export const getTestDeviceInfo = deviceId
export const initSdk = () => {}
export const logEvent = () => true
