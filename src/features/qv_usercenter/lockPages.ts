import { definePage } from 'qv_common/navigator/definePage'

// The client's lock. These stand apart from the other pages, since the lock must close without waiting for a script. The
// shell knows them by their names.

const lock = { fullscreenDialog: true, staysOnBack: true, holds: true }
export const openGestureUnlockPage = definePage(
  'GestureUnlock',
  async () => (await import('./pages/security/QVUserCenterGesturePasswordPage')).QVUserCenterGesturePasswordPage,
  lock,
)
export const openBiometricsUnlockPage = definePage(
  'BiometricsUnlock',
  async () => (await import('./pages/security/BiometricAuthPage')).BiometricAuthPage,
  lock,
)
