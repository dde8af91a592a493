import { choose } from './dialog'

/** A browser knows nobody by finger or face. Who wants to see the lock asks for it: ?biometrics=face,fingerprint */
export const getAvailableBiometrics = (): string[] =>
  new URLSearchParams(location.search).get('biometrics')?.split(',') ?? []

export const authenticate = async ({ kind, reason }: { kind: string; reason: string }): Promise<boolean> =>
  getAvailableBiometrics().includes(kind) && (await choose(reason, ['✓', '✗'], { opensLock: true })) === '✓'
