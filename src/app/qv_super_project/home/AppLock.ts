import { watchLifecycle } from 'platform/lifecycle'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { startUp } from '../startUp'

const fiveMinutes = 300_000

/** The page that the user's settings put before the client, if any. */
async function unlockPage(): Promise<[page: string, params: Record<string, unknown>] | undefined> {
  const { QVAppPreferences } = await import('qv_common/model/QVAppPreferences')
  const settings = QVAppPreferences.sharedInstance
  if (settings.getHasFaceID()) return ['BiometricsUnlock', { biometricAuthType: 0 }]
  if (settings.getHasFingerprint()) return ['BiometricsUnlock', { biometricAuthType: 1 }]
  if (await settings.getGesturePassword()) return ['GestureUnlock', {}]
}

/** Asks for the user's finger, face or pattern at a start with a stored session and after five minutes away. */
export class AppLock {
  private needCheckLock = true
  private backgroundAt = 0
  private isShowingLock = false

  leave(): void {
    this.needCheckLock = true
    this.backgroundAt = Date.now()
  }

  checkAppLock(): void {
    if (!QVUserInfoManager.sharedInstance.isLogin || !this.needCheckLock) return
    this.needCheckLock = false
    if (this.isShowingLock || Date.now() - this.backgroundAt < fiveMinutes) return
    startUp.unlocked = this.#lock().catch((error) => console.error('The client was not locked:', error))
  }

  async #lock(): Promise<void> {
    const unlock = await unlockPage()
    if (!unlock) return
    this.isShowingLock = true
    await QVModuleService.pushPage('qv_usercenter', ...unlock)
    this.isShowingLock = false
  }
}

/** Each window has pages of its own, so each is locked. Runs before anything of the user is shown. */
export function followLock(): void {
  const lock = new AppLock()
  watchLifecycle((state) => (state === 'paused' ? lock.leave() : lock.checkAppLock()))
  lock.checkAppLock()
}
