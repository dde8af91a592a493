import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { General } from 'qv_common/network/General'
import { expect, test, vi } from 'vitest'
import { testHost } from '../../../host/forTests'
import { QVPush } from './QVPush'

const doRequest = vi.spyOn(General, 'doRequest').mockResolvedValue({ code: '1000', message: '', data: true })
const yes = () => true
const fail = () => {
  throw new Error('No such service')
}

test.each([
  ['another phone', {}, 'parley_10010001'],
  ['MIUI', { isMIUI: yes }, 'parley_0110001'],
  ['Meizu', { isMeizu: yes }, 'parley_0210001'],
  ['Huawei', { isHuawei: yes }, 'parley_00token'],
  ['a phone that fails to tell', { isHuawei: fail }, 'parley_10010001'],
  ['a silent phone', { isHuawei: () => new Promise(() => {}) }, 'parley_10010001'],
])('%s registers under its own id', async (_, qv_push, registrationID) => {
  testHost({ qv_push })
  QVUserInfoManager.sharedInstance.token = 'session'
  defaultQVCacheManager.saveData('KEY_HUAWEI_PUSH_TOKEN', 'token')
  expect(await QVPush.requestRegistrationID('10001')).toBe(true)
  expect(doRequest.mock.lastCall?.[2]).toEqual({ registrationID })
})

test('a token that comes before anyone signs in waits for the log-in', async () => {
  const host = testHost({ qv_push: { isHuawei: yes } })
  QVUserInfoManager.sharedInstance.token = ''
  doRequest.mockClear()
  await new QVPush().setup()
  await vi.waitFor(() => expect(host.calls).toContainEqual(['qv_push', 'initPush', {}]))
  await host.call('qv_push', 'savePushToken', { token: 'new' })
  expect(doRequest).not.toHaveBeenCalled()
  QVUserInfoManager.sharedInstance.token = 'session'
  await QVPush.requestRegistrationID('10001')
  expect(doRequest.mock.lastCall?.[2]).toEqual({ registrationID: 'parley_00new' })
})
