import { definePage } from '../navigator/definePage'

/** Lets the user scan a QR code and ends with its text, or with nothing when the user leaves. */
export const scanCode = definePage('CommonScanPage', () => import('./CommonScanPage'))
