import { channel } from './channels'

const host = channel('qv_biometrics')

export type Biometric = 'face' | 'fingerprint'

/** The phone's own way of knowing its owner. */
export const biometrics = {
  /** What the phone can check and its owner has set up. */
  kinds: async (): Promise<Biometric[]> => (await host.invoke<Biometric[]>('getAvailableBiometrics')) ?? [],
  /** Asks the phone, which shows the reason and its own messages. It never takes the phone's passcode instead. */
  authenticate: async (kind: Biometric, reason: string): Promise<boolean> =>
    (await host.invoke('authenticate', { kind, reason })) === true,
}
