import { choose } from './dialog'

/** A browser knows nobody by finger or face. Who wants to see the lock asks for it: ?biometrics=face,fingerprint */
export const getAvailableBiometrics = (): string[] =>
  new URLSearchParams(location.search).get('biometrics')?.split(',') ?? []

export const authenticate = async ({ reason }: { reason: string }): Promise<boolean> =>
  (await choose(reason, ['✓', '✗'])) === '✓'
