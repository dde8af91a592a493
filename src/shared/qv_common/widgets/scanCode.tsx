import { pushPage } from '../navigator/QVNavigator'

/** Lets the user scan a QR code and ends with its text, or with nothing when the user leaves. */
export const scanCode = (): Promise<string | undefined> =>
  pushPage<string>('CommonScanPage', async (close) => {
    const { CommonScanPage } = await import('./CommonScanPage')
    return <CommonScanPage close={close} />
  })
