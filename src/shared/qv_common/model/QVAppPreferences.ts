import { bytesToHex, randomBytes } from '@noble/hashes/utils.js'
import { biometrics } from 'platform/biometrics'
import { credentials } from 'platform/credentials'
import { observed } from 'platform/PageState'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'

const gestureKey = 'gesturePasswordKey'
const hasGestureKey = 'hasGesturePasswordKey'
const wrongGesturesKey = 'wrongGesturePasswordsKey'
const fingerprintKey = 'hasFingerprintKey'
const faceIDKey = 'hasFaceIDKey'

const loadHash = async () => (await import('@noble/hashes/scrypt.js')).scryptAsync

/** "salt:hash". An earlier version kept the pattern itself, which is digits only. */
async function hashOf(pattern: string, salt = bytesToHex(randomBytes(16))): Promise<string> {
  const hash = await loadHash()
  return `${salt}:${bytesToHex(await hash(pattern, salt, { N: 2 ** 13, r: 8, p: 1 }))}`
}
const isPattern = (stored: string) => /^\d+$/.test(stored)

let instance: QVAppPreferences | undefined

/** How the client is locked on this device, whoever is signed in. */
export class QVAppPreferences {
  static get sharedInstance(): QVAppPreferences {
    if (!instance) {
      instance = observed(new QVAppPreferences())
      instance.getGesturePassword().catch((error) => console.warn(`The pattern is not known. ${error}`))
    }
    return instance
  }

  hasGesturePassword = this.getHasGesturePassword()
  hasFingerprint = this.getHasFingerprint()
  hasFaceID = this.getHasFaceID()

  /** Known without asking the protected store: the client must be locked before anything of it is seen. */
  getHasGesturePassword(): boolean {
    const earlier = defaultQVCacheManager.getForeverData(gestureKey, '')
    return earlier !== '' || defaultQVCacheManager.getForeverData(hasGestureKey, false)
  }

  #setHasGesturePassword(has: boolean): void {
    defaultQVCacheManager.saveForeverData(hasGestureKey, has)
    this.hasGesturePassword = has
  }

  /** What stands for the pattern, or '' without one. Whether a drawn pattern is right tells `checkGesturePassword`. */
  async getGesturePassword(): Promise<string> {
    const stored = (await credentials.read(gestureKey)) || defaultQVCacheManager.getForeverData(gestureKey, '')
    if (isPattern(stored)) return this.#keep(stored)
    if (!stored && this.getHasGesturePassword()) throw new Error('The protected store does not give the pattern')
    this.#setHasGesturePassword(stored !== '')
    return stored
  }

  /** Keeps a hash of the pattern; '' ends the lock. */
  async saveGesturePassword(pattern: string): Promise<void> {
    await this.#keep(pattern)
    defaultQVCacheManager.removeForeverData(wrongGesturesKey)
  }

  async #keep(pattern: string): Promise<string> {
    const hash = pattern && (await hashOf(pattern))
    await credentials.write(gestureKey, hash)
    defaultQVCacheManager.removeForeverData(gestureKey)
    this.#setHasGesturePassword(pattern !== '')
    return hash
  }

  async checkGesturePassword(pattern: string): Promise<boolean> {
    const stored = await this.getGesturePassword()
    await loadHash()
    // Counted before it is known, or who ends the client in time could go on trying.
    defaultQVCacheManager.saveForeverData(wrongGesturesKey, this.getWrongGestures() + 1)
    const isRight = stored !== '' && stored === (await hashOf(pattern, stored.split(':')[0]))
    if (isRight) defaultQVCacheManager.removeForeverData(wrongGesturesKey)
    return isRight
  }

  /** The wrong patterns since the last right one. */
  getWrongGestures(): number {
    return defaultQVCacheManager.getForeverData(wrongGesturesKey, 0)
  }

  getHasFingerprint(): boolean {
    return defaultQVCacheManager.getForeverData(fingerprintKey, false)
  }

  saveHasFingerprint(on: boolean): void {
    defaultQVCacheManager.saveForeverData(fingerprintKey, on)
    this.hasFingerprint = on
  }

  getHasFaceID(): boolean {
    return defaultQVCacheManager.getForeverData(faceIDKey, false)
  }

  saveHasFaceID(on: boolean): void {
    defaultQVCacheManager.saveForeverData(faceIDKey, on)
    this.hasFaceID = on
  }

  /** Ends the locks by a finger or face that the phone no longer knows: nobody could pass them or turn them off. */
  async endLostBiometrics(): Promise<void> {
    const kinds = await biometrics.kinds()
    if (!kinds.includes('fingerprint')) this.saveHasFingerprint(false)
    if (!kinds.includes('face')) this.saveHasFaceID(false)
  }
}
