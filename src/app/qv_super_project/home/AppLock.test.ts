import { preferences } from 'platform/preferences'
import { Route } from 'platform/Route'
import { otherWindows } from 'platform/windows'
import { QVAppPreferences } from 'qv_common/model/QVAppPreferences'
import { QVUserInfo } from 'qv_common/model/QVUserInfo'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { QVDatabase } from 'qv_database/QVDatabase'
import { QVHelpers } from 'qv_database/QVHelpers'
import { QvLogin } from 'qv_login/QvLogin'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { QVUsercenter } from 'qv_usercenter/QVUsercenter'
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { testHost } from '../../../../host/forTests'
import { startUp } from '../startUp'
import { AppLock, followLock } from './AppLock'

const session = QVUserInfoManager.sharedInstance
const addObserver = vi.spyOn(session, 'addObserver')
const pages = () => QVNavigator.stack.map(({ options }) => options.name).join(' ')
const pass = async () => {
  const lock = QVNavigator.stack.at(-1)
  if (lock) QVNavigator.close(lock, true)
  await lock?.closed
}
let lock: AppLock

beforeAll(() => {
  for (const module of [new QVUsercenter(), new QvLogin()]) void module.setup()
})

beforeEach(async () => {
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'] })
  vi.stubGlobal('document', { activeElement: null, hidden: true })
  vi.stubGlobal('history', { pushState() {}, back() {} })
  vi.stubGlobal('HTMLElement', class {})
  QVNavigator.routes = []
  for (const name of ['Home', 'Assets']) void QVNavigator.push(new Route('', { name }))
  session.token = 'token'
  QVAppPreferences.sharedInstance.saveHasFingerprint(true)
  lock = new AppLock()
  await lock.start()
})
afterEach(() => vi.useRealTimers())

test('the client is locked at a start, and nothing but passing opens it', async () => {
  expect([pages(), startUp.locked]).toEqual(['Home Assets BiometricsUnlock', true])
  void QVNavigator.push(new Route('', { name: 'Link' }))
  QVNavigator.pop()
  QVNavigator.popToRoot()
  QVNavigator.pop()
  expect(pages()).toBe('Home BiometricsUnlock')
  const raiseFlag = vi.spyOn(otherWindows, 'raiseFlag')
  await pass()
  expect([pages(), startUp.locked]).toEqual(['Home', false])
  // Nor does a window that could not read the stored session open the others.
  session.token = ''
  preferences.write('#forever#wasLogin', 'true')
  await new AppLock().start()
  expect(raiseFlag).toHaveBeenCalledOnce()
})

test.each([
  ['in another window that is open', false, true, false],
  ['in another window that is locked', false, false, true],
  ['here', true, false, false],
])('whether who has signed in %s must pass the lock here', async (_, isConfirmed, isOpen, isLocked) => {
  await pass()
  vi.spyOn(otherWindows, 'seeFlag').mockResolvedValue(isOpen)
  session.isConfirmed = isConfirmed
  for (const [observer] of addObserver.mock.calls) observer.didLoginSuccess?.(QVUserInfo.fromMap({}))
  await Promise.resolve()
  expect(startUp.locked).toBe(isLocked)
})

const minute = 60_000
test.each([
  ['less than five minutes', 5 * minute - 1, false],
  ['five minutes', 5 * minute, true],
  ['a time that a clock set back hides', -minute, true],
])('after %s away', async (_, away, isLocked) => {
  await pass()
  lock.leave()
  vi.setSystemTime(Date.now() + away)
  lock.comeBack()
  expect(startUp.locked).toBe(isLocked)
})

test.each(['{', '"yesterday"'])('a last time that reads %s locks', async (text) => {
  await pass()
  preferences.write('#forever#lastSeenKey', text)
  lock.comeBack()
  expect(startUp.locked).toBe(true)
})

test('where no lock can be made, the session ends', async () => {
  await pass()
  vi.spyOn(QVModuleService, 'pushPage').mockImplementationOnce(() => {
    throw new Error('There is no such page')
  })
  await expect(followLock()).rejects.toThrow('no such page')
  expect([session.isLogin, startUp.locked]).toEqual([false, false])
})

test.each([
  ['less than five minutes', 4 * minute, false],
  ['five minutes', 5 * minute, true],
  ['a time that a clock set back hides', -minute, false],
])('after %s of sleep that nobody told of', async (_, asleep, isLocked) => {
  await pass()
  lock.comeBack()
  await vi.advanceTimersByTimeAsync(1)
  vi.setSystemTime(Date.now() + asleep)
  await vi.advanceTimersByTimeAsync(30_000)
  expect(startUp.locked).toBe(isLocked)
  lock.leave()
})

test('it does not wait for the return, and what fills the screen does not lie over it', async () => {
  await pass()
  const exitFullscreen = vi.fn(async () => {})
  Object.assign(document, { fullscreenElement: {}, exitFullscreen })
  lock.leave()
  vi.advanceTimersByTime(5 * minute)
  expect(startUp.locked).toBe(true)
  expect(exitFullscreen).toHaveBeenCalledOnce()
})

test('a session that ends behind the lock takes all accounts with it', async () => {
  const others = ['a', 'b'].map((userId) => QVUserInfo.fromMap({ userId }))
  await QVDatabase.sharedInstance.run(QVUserInfo, ...QVHelpers.insert(QVUserInfo, others))
  await session.logout()
  await vi.waitFor(async () => expect(await QVDatabase.sharedInstance.objects(QVUserInfo)).toEqual([]))
  expect([pages(), startUp.locked]).toEqual(['Home QVLoginPage', false])
})

test.each([
  ['still', ['fingerprint'], true],
  ['no longer', [], false],
])('who signs in anew keeps a lock that the phone can %s open: %o', async (_, kinds, isKept) => {
  const getAvailableBiometrics = vi.fn(() => kinds)
  testHost({ qv_biometrics: { getAvailableBiometrics } })
  await session.logout()
  await vi.waitFor(() => expect(getAvailableBiometrics).toHaveReturned())
  await vi.waitFor(() => expect(QVAppPreferences.sharedInstance.getHasFingerprint()).toBe(isKept))
})
