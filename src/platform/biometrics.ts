import { channel } from './channels'

const host = channel('qv_biometrics')

export type Biometric = 'face' | 'fingerprint'

/** What the phone says while it asks. */
export interface BiometricTexts {
  reason: string
  hint: string
  notRecognized: string
  success: string
  cancel: string
  /** When nothing is set up, or too many tries have shut it: what to do, and the button that leads there. */
  setUp: string
  lockedOut: string
  settings: string
}

/** The phone's own way of knowing its owner. */
export const biometrics = {
  /** What the phone can check and its owner has set up. */
  kinds: async (): Promise<Biometric[]> => (await host.invoke<Biometric[]>('getAvailableBiometrics')) ?? [],
  /** The phone asks. It never takes its passcode instead, and goes on asking when the client has been away for a moment. */
  authenticate: async (kind: Biometric, texts: BiometricTexts): Promise<boolean> =>
    (await host.invoke('authenticate', { kind, ...texts })) === true,
}
