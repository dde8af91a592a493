import { scryptAsync } from '@noble/hashes/scrypt.js'
import { bytesToHex, randomBytes } from '@noble/hashes/utils.js'
import { credentials } from 'platform/credentials'
import { observed } from 'platform/PageState'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'

const gestureKey = 'gesturePasswordKey'
const fingerprintKey = 'hasFingerprintKey'
const faceIDKey = 'hasFaceIDKey'

/** "salt:hash". An earlier version kept the pattern itself, which is digits only. */
async function hashOf(pattern: string, salt = bytesToHex(randomBytes(16))): Promise<string> {
  return `${salt}:${bytesToHex(await scryptAsync(pattern, salt, { N: 2 ** 13, r: 8, p: 1 }))}`
}
const isPattern = (stored: string) => /^\d+$/.test(stored)

let instance: QVAppPreferences | undefined

/** How the client is locked on this device, whoever is signed in. */
export class QVAppPreferences {
  static get sharedInstance(): QVAppPreferences {
    if (!instance) {
      instance = observed(new QVAppPreferences())
      void instance.getGesturePassword()
    }
    return instance
  }

  hasGesturePassword = false
  hasFingerprint = this.getHasFingerprint()
  hasFaceID = this.getHasFaceID()

  /** What stands for the pattern, or '' without one. Whether a drawn pattern is right tells `checkGesturePassword`. */
  async getGesturePassword(): Promise<string> {
    const stored = (await credentials.read(gestureKey)) || defaultQVCacheManager.getForeverData(gestureKey, '')
    if (isPattern(stored)) return this.#keep(stored)
    this.hasGesturePassword = stored !== ''
    return stored
  }

  /** Keeps a hash of the pattern; '' ends the lock. */
  async saveGesturePassword(pattern: string): Promise<void> {
    await this.#keep(pattern)
  }

  async #keep(pattern: string): Promise<string> {
    const hash = pattern && (await hashOf(pattern))
    await credentials.write(gestureKey, hash)
    defaultQVCacheManager.removeForeverData(gestureKey)
    this.hasGesturePassword = pattern !== ''
    return hash
  }

  async checkGesturePassword(pattern: string): Promise<boolean> {
    const stored = await this.getGesturePassword()
    return stored !== '' && stored === (await hashOf(pattern, stored.split(':')[0]))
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
}
