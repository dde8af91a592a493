import { shown } from 'platform/forTests'
import { QVAppPreferences } from 'qv_common/model/QVAppPreferences'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { signIn, testExchange } from '../../../../../exchange/forTests'
import { testHost } from '../../../../../host/forTests'
import { QVUserCenterGesturePasswordPageState } from './QVUserCenterGesturePasswordPage'

let exchange: Exchange
const stored = new Map<string, string>()

beforeEach(() => {
  exchange = testExchange()
  testHost({
    qv_credentials: {
      read: ({ key }) => stored.get(key) ?? '',
      write: ({ key, value }) => void stored.set(key, value),
    },
  })
})

test('the pattern is drawn twice; five wrong ones sign everybody out', async () => {
  await signIn(exchange)
  const close = vi.fn()
  const setting = shown(new QVUserCenterGesturePasswordPageState('Setting', close))
  for (const pattern of ['0125', '0124', '0125']) await setting.finish(pattern)
  expect(close).not.toHaveBeenCalled()
  await setting.finish('0125')
  expect(close).toHaveBeenCalledWith(true)
  setting.unmount()

  const open = () => shown(new QVUserCenterGesturePasswordPageState('Unlock', close))
  const lock = open()
  for (const pattern of ['0124', '0124', '0124', '0124']) await lock.finish(pattern)
  expect([lock.error, QVUserInfoManager.sharedInstance.isLogin]).toEqual(['Incorrectness', true])
  // A page that opens anew gives no more of them.
  void open().finish('0124')
  await vi.waitFor(() => expect(QVUserInfoManager.sharedInstance.isLogin).toBe(false))
  expect(await QVAppPreferences.sharedInstance.getGesturePassword()).toBe('')
})
