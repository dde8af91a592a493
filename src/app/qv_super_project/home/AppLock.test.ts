import { QVAppPreferences } from 'qv_common/model/QVAppPreferences'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import { expect, test, vi } from 'vitest'
import { startUp } from '../startUp'
import { AppLock } from './AppLock'

const opened: unknown[] = []
let unlock = () => {}

class Usercenter extends QVFeatureModule {
  readonly moduleName = 'qv_usercenter'
  override readonly pages = {
    BiometricsUnlock: (params: object) => {
      opened.push(params)
      return new Promise<void>((resolve) => {
        unlock = resolve
      })
    },
  }
}

test('the client is locked at a start and after five minutes away, once at a time', async () => {
  vi.useFakeTimers({ now: 1_700_000_000_000 })
  void new Usercenter().setup()
  QVAppPreferences.sharedInstance.saveHasFingerprint(true)
  const lock = new AppLock()
  const away = async (seconds: number) => {
    lock.leave()
    vi.advanceTimersByTime(seconds * 1000)
    lock.checkAppLock()
    await vi.advanceTimersByTimeAsync(0)
    return opened.splice(0)
  }

  expect(await away(300)).toEqual([])
  QVUserInfoManager.sharedInstance.token = 'token'
  const atStart = new AppLock()
  atStart.checkAppLock()
  await vi.advanceTimersByTimeAsync(0)
  expect(opened.splice(0)).toEqual([{ biometricAuthType: 1 }])

  expect(await away(299)).toEqual([])
  expect(await away(300)).toEqual([{ biometricAuthType: 1 }])
  expect(await away(300)).toEqual([])
  const waits = vi.fn()
  void startUp.unlocked.then(waits)
  await vi.advanceTimersByTimeAsync(1000)
  expect(waits).not.toHaveBeenCalled()
  unlock()
  await vi.advanceTimersByTimeAsync(0)
  expect(waits).toHaveBeenCalled()
  expect(await away(300)).toEqual([{ biometricAuthType: 1 }])
})
