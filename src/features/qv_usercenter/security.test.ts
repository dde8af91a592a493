import { shown } from 'platform/forTests'
import { QVAppPreferences } from 'qv_common/model/QVAppPreferences'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { General } from 'qv_common/network/General'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../exchange/exchange'
import { signIn, testExchange } from '../../../exchange/forTests'
import { testHost } from '../../../host/forTests'
import { KYCManualReviewPageState } from './page/qv_new_kyc/KYCManualReviewPage'
import { QVUserCenterGesturePasswordPageState } from './page/qv_user_center_safecenter/QVUserCenterGesturePasswordPage'
import { QVUserCenterPasswordPageState } from './page/qv_user_center_safecenter/QVUserCenterPasswordPage'
import { maskDocument, maskName, maskOwnAccount } from './utils/mask'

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

const fill = (fields: Record<string, { text: string }>, texts: Record<string, string>) => {
  for (const [name, text] of Object.entries(texts)) Object.assign(fields[name] as object, { text })
}

test('another log-in password ends the sessions on other devices only, and sets no fund password', async () => {
  await signIn(exchange, 'new')
  const page = shown(new QVUserCenterPasswordPageState('loginPasswordModify'))
  exchange.world.codes.send('new@example.com')
  fill(page as never, { current: 'Passw0rd!', password: 'abcdefg1', repeated: 'abcdefg1', code: '111111' })
  expect(page.isComplete).toBe(false)
  fill(page as never, { password: 'abcdefG1', repeated: 'abcdefG1' })
  expect(page.isComplete).toBe(true)
  expect(await page.commit()).toBe(true)
  expect(QVUserInfoManager.sharedInstance.userInfo?.isHadSecurePassword).toBe('0')
  expect(await General.ask('vip', 'getUserInfo', {}, () => true)).toBe(true)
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

  const lock = shown(new QVUserCenterGesturePasswordPageState('Unlock', close))
  for (const pattern of ['0124', '0124', '0124', '0124']) await lock.finish(pattern)
  expect([lock.error, QVUserInfoManager.sharedInstance.isLogin]).toEqual(['Incorrectness', true])
  void lock.finish('0124')
  await vi.waitFor(() => expect(QVUserInfoManager.sharedInstance.isLogin).toBe(false))
  expect(await QVAppPreferences.sharedInstance.getGesturePassword()).toBe('')
})

test('a document that the chosen country does not offer is not sent', () => {
  const record = { status: 3, realName: 'An', cardId: 'E1(2)', cardType: '3', country: 'Viet Nam', countryCode: '+84' }
  const page = new KYCManualReviewPageState(record as never)
  expect([page.type, page.problem]).toEqual([3, undefined])
  page.country = { country: 'China', countryCode: '+86' }
  expect(page.type).toBe(0)
})

test.each([
  [maskOwnAccount, 'abcdefghijk', 'abc***ijk'],
  [maskOwnAccount, 'abcdef@example.com', 'ab***@example.com'],
  [maskOwnAccount, 'a@b.c', 'a***@b.c'],
  [maskName, '张三丰', '张**'],
  [maskName, '', ''],
  [maskDocument, 'ab', '**'],
  [maskDocument, 'abcd', 'a*d'],
  [maskDocument, 'ABCDEFGHIJ', 'AB***IJ'],
])('%o hides %s as %s', (mask, text, hidden) => expect(mask(text)).toBe(hidden))
