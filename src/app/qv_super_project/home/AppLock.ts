import { autorun } from 'mobx'
import { channel } from 'platform/channels'
import { every } from 'platform/timer'
import { otherWindows } from 'platform/windows'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { QVAppPreferences } from 'qv_common/model/QVAppPreferences'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { openLogin } from 'qv_common/utils/signedIn'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { startUp } from '../startUp'
import { whileForeground } from '../whileForeground'

const fiveMinutes = 300_000
const lastSeenKey = 'lastSeenKey'

/** When somebody last used the client, in whichever window; long ago, where that can't be read. */
function lastSeen(): number {
  try {
    return Number(defaultQVCacheManager.getForeverData(lastSeenKey, 0))
  } catch {
    return 0
  }
}

/** Also where nothing can be told: by a clock that was set back, or by what is no time. */
function isLongAgo(): boolean {
  const away = Date.now() - lastSeen()
  return !(away >= 0 && away < fiveMinutes)
}

/** The page that the user's settings put before the client, if any. */
function unlockPage(): [page: string, params: Record<string, unknown>] | undefined {
  const settings = QVAppPreferences.sharedInstance
  if (settings.getHasFaceID()) return ['BiometricsUnlock', { biometricAuthType: 0 }]
  if (settings.getHasFingerprint()) return ['BiometricsUnlock', { biometricAuthType: 1 }]
  if (settings.getHasGesturePassword()) return ['GestureUnlock', {}]
}

/**
 * Asks for the user's finger, face or pattern at a start with a stored session and after five minutes away. All windows
 * have one lock: using one keeps the others open, and who passes it in one has passed it in all.
 */
export class AppLock {
  private readonly session = QVUserInfoManager.sharedInstance
  /** The page that stands before this window. */
  private page = ''
  /** Ends what runs until the user next comes or goes. */
  private end = () => {}
  private lowerFlag?: () => void

  /** Ends when the lock is there, if there must be one: nothing of the user may be seen before. */
  async start(): Promise<void> {
    this.session.addObserver({ didLoginSuccess: () => void this.onLogin(), didLogout: () => this.onLogout() })
    otherWindows.listen('unlocked', (page: string) => page === this.page && this.closePage(true))
    // What the open client has opened is open, too. A time alone would not tell: the client may have been ended since.
    if (isLongAgo() || !(await otherWindows.seeFlag('open'))) this.lock()
    if (!this.page) this.unlock()
  }

  comeBack(): void {
    this.end()
    if (isLongAgo()) this.lock()
    let last = Date.now()
    this.end = every(30_000, () => {
      // A closed laptop sleeps without a word.
      if (Date.now() - last >= fiveMinutes) this.lock()
      last = Date.now()
      this.see()
    })
  }

  /** Locks behind the user's back: at the return nothing is seen for a moment, and no clock is asked. */
  leave(): void {
    this.end()
    this.see()
    const left = lastSeen()
    const timer = setTimeout(() => lastSeen() === left && this.lock(), fiveMinutes)
    this.end = () => clearTimeout(timer)
  }

  private see(): void {
    if (!startUp.locked) defaultQVCacheManager.saveForeverData(lastSeenKey, Date.now())
  }

  private lock(): void {
    const [page, params] = unlockPage() ?? []
    if (!page || this.page || !this.session.isLogin) return
    this.page = page
    startUp.locked = true
    // What fills the screen would lie over the lock.
    if (document.fullscreenElement)
      document.exitFullscreen().catch((error) => console.warn(`The whole screen stays. ${error}`))
    this.lowerFlag?.()
    this.lowerFlag = undefined
    void QVModuleService.pushPage('qv_usercenter', page, params)?.then((isPassed) => {
      this.page = ''
      this.unlock()
      if (isPassed) otherWindows.tell('unlocked', page)
    })
  }

  private unlock(): void {
    startUp.locked = false
    this.see()
    // Where the stored session could not be read, another window may still do so.
    if (this.session.isLogin || !this.session.wasLogin) this.showOpen()
  }

  private showOpen(): void {
    this.lowerFlag ??= otherWindows.raiseFlag('open')
  }

  /** Who signs in here is past the lock. A session of another window is so only where a window is. */
  private async onLogin(): Promise<void> {
    if (startUp.locked) return
    if (!this.session.isConfirmed && !(await otherWindows.seeFlag('open'))) this.lock()
    if (!startUp.locked) this.showOpen()
  }

  private closePage(isPassed: boolean): void {
    const route = QVNavigator.stack.find(({ options }) => options.name === this.page)
    this.page = ''
    if (route) QVNavigator.close(route, isPassed)
  }

  /** Who could not pass signs in anew, sees nothing of what was open, and gets at no other account of this device. */
  private onLogout(): void {
    if (!this.page) return
    QVNavigator.popToRoot()
    this.closePage(false)
    void this.session.logout({ all: true })
    QVAppPreferences.sharedInstance
      .endLostBiometrics()
      .catch((error) => console.warn(`The phone does not tell whom it knows. ${error}`))
    void openLogin()
  }
}

/** On Android the phone asks for its owner on a screen of its own. */
export const isLockItself = (route: string): boolean => route.startsWith('showBiometricsUnlock')

/** Each window has pages of its own, so each is locked. Where no lock can be made, the user has to sign in anew. */
export async function followLock(): Promise<void> {
  const lock = new AppLock()
  try {
    await lock.start()
  } catch (error) {
    await QVUserInfoManager.sharedInstance.logout()
    startUp.locked = false
    throw error
  } finally {
    // The host has windows of its own, such as chats. They close with the lock, and none opens before it has been passed.
    // A further screen of the open client says nothing before it knows that it is open, too.
    autorun(() => channel('NativeNavigator').tell('setLocked', { isLocked: startUp.locked }))
  }
  whileForeground(() => {
    lock.comeBack()
    return () => lock.leave()
  })
}
