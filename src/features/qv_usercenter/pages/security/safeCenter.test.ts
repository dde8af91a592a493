import { shown } from 'platform/forTests'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { General } from 'qv_common/network/General'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { overlay } from 'qv_common/widgets/overlay'
import type { TextController } from 'qv_common/widgets/TextController'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { signIn, testExchange, testPages } from '../../../../../exchange/forTests'
import { testHost } from '../../../../../host/forTests'
import { QVUserCenterAuthTypeConfirmPageState } from './QVUserCenterAuthTypeSettingPage'
import { QVUserCenterDeviceListPageState } from './QVUserCenterDeviceListPage'
import { QVUserCenterGoogleAuthPageState } from './QVUserCenterGoogleAuthPage'
import { QVUserCenterPasswordPageState } from './QVUserCenterPasswordPage'
import { QVUserCenterSafeAuthPageState } from './QVUserCenterSafeAuthPage'

let exchange: Exchange
const session = QVUserInfoManager.sharedInstance
const person = (name: string) => exchange.world.people.find(`${name}@example.com`)

beforeEach(() => {
  exchange = testExchange()
  testHost()
})

/** Types into a page's fields. */
function fill<P extends object>(
  page: P,
  texts: { [K in keyof P as P[K] extends TextController ? K : never]?: string },
) {
  for (const [name, text] of Object.entries(texts)) Object.assign(page[name as keyof P] as object, { text })
}

test('another log-in password ends the sessions on other devices only, and sets no fund password', async () => {
  await signIn(exchange, 'new')
  const page = shown(new QVUserCenterPasswordPageState('loginPasswordModify'))
  exchange.world.codes.send('new@example.com')
  fill(page, { current: 'Passw0rd!', password: 'abcdefg1', repeated: 'abcdefg1', code: '111111' })
  expect(page.isComplete).toBe(false)
  fill(page, { password: 'abcdefG1', repeated: 'abcdefG1' })
  expect(page.isComplete).toBe(true)
  // More than fits into what is encrypted.
  const long = `${'é'.repeat(57)}aA1`
  fill(page, { password: `${long}2`, repeated: `${long}2` })
  page.password.validate()
  expect([page.password.tips, page.isComplete]).toEqual(['This password is too long', false])
  fill(page, { password: long, repeated: long })
  expect(await page.commit()).toBe(true)
  expect(session.userInfo?.isHadSecurePassword).toBe('0')
  expect(await General.ask('vip', 'getUserInfo', {}, () => true)).toBe(true)
  expect(person('new')?.devices).toHaveLength(1)
})

test('a fund password is set with all proofs, and changed once a day', async () => {
  await signIn(exchange, 'google')
  Object.assign(person('google') ?? {}, { fundPassword: '', withdrawAuthenType: '0' })
  exchange.world.codes.send('google@example.com')
  const first = shown(new QVUserCenterPasswordPageState('payPasswordSet'))
  fill(first, { password: '135791', repeated: '135790', code: '111111', googleCode: '22222' })
  first.repeated.validate()
  expect(first.repeated.tips).not.toBe('')
  fill(first, { password: '135790' })
  expect([first.repeated.tips, first.isComplete]).toEqual(['', false])
  fill(first, { googleCode: '222222' })
  expect([first.isComplete, await first.commit()]).toEqual([true, true])
  expect(person('google')?.withdrawAuthenType).toBe('1')

  const change = async (current: string, password: string) => {
    const page = shown(new QVUserCenterPasswordPageState('payPasswordModify'))
    fill(page, { current, password, repeated: password, code: '111111', googleCode: '222222' })
    return [await page.commit(), person('google')?.fundPassword]
  }
  expect(await change('000000', '246802')).toEqual([false, '135790'])
  expect(await change('135790', '246802')).toEqual([true, '246802'])
  expect(await change('246802', '135790')).toEqual([false, '246802'])
})

test('an authenticator needs a key, which can be loaded again, and turns off without one', async () => {
  await signIn(exchange, 'new')
  exchange.world.codes.send('new@example.com')
  exchange.trouble({ as: 'status', method: 'getGoogleSecret' })
  const page = shown(new QVUserCenterGoogleAuthPageState('set'))
  fill(page, { code: '111111', googleCode: '222222' })
  expect(page.isComplete).toBe(false)
  await page.loadSecret({})
  expect(page.isComplete).toBe(true)
  fill(page, { code: '111112' })
  expect([await page.commit(), page.googleCode.text]).toEqual([false, '222222'])
  fill(page, { code: '111111' })
  expect(await page.commit()).toBe(true)
  expect([session.userInfo?.googleAuth, person('new')?.googleSecret]).toEqual(['1', page.secret.text])

  const off = shown(new QVUserCenterGoogleAuthPageState('close'))
  fill(off, { code: '111111', googleCode: '222222' })
  expect([off.isComplete, await off.commit(), session.userInfo?.googleAuth]).toEqual([true, true, '0'])
})

test('a phone is bound with a code from each side, and nobody gets the phone of another', async () => {
  await signIn(exchange, 'new')
  const page = shown(new QVUserCenterSafeAuthPageState('phone'))
  fill(page, { account: '1380' })
  expect(page.isValid).toBe(false)
  for (const account of ['13800000001', '13900000009']) {
    fill(page, { account })
    for (const receiver of ['wanted', 'bound'] as const)
      await General.doRequest('vip', 'userSendCode', page.request(receiver), () => true)
    fill(page, { wantedCode: '111111', boundCode: '000000' })
    expect([page.isComplete, await page.commit()]).toEqual([true, false])
    fill(page, { boundCode: '111111' })
    expect(await page.commit()).toBe(account === '13900000009')
  }
  expect(session.userInfo?.mobileNumber).toBe('+86 13900000009')
  await session.requestUserInfo()
  expect(session.userInfo?.mobileNumber).toBe('+86 13900000009')
})

test('what a withdrawal asks for follows the mode that the exchange has taken', async () => {
  await signIn(exchange)
  exchange.world.codes.send('full@example.com')
  const choose = async (mode: string) => {
    const page = shown(new QVUserCenterAuthTypeConfirmPageState('pay', mode))
    fill(page, { code: '111111', googleCode: '222222' })
    const done = await page.commit()
    const { withdrawAuthenType, paySmsAuth, payGoogleAuth } = session.userInfo ?? {}
    return [done, withdrawAuthenType, paySmsAuth, payGoogleAuth]
  }
  expect(await choose('2')).toEqual([true, '2', '0', '1'])
  expect(await choose('1')).toEqual([false, '2', '0', '1'])
  expect(overlay.content.text).toBe('Choose one of the ways first')
  expect(await choose('3')).toEqual([true, '3', '1', '1'])
})

test('a change whose answer is lost counts as made when the record shows it', async () => {
  await signIn(exchange, 'new')
  exchange.world.codes.send('new@example.com')
  const { fetch } = globalThis
  const lose = (...methods: string[]) =>
    vi.stubGlobal('fetch', async (url: string, init?: RequestInit) => {
      const answer = await fetch(url, init)
      if (methods.some((method) => url.endsWith(method))) throw new TypeError('The connection broke')
      return answer
    })
  const codes = { code: '111111', googleCode: '222222' }
  const first = { password: '135790', repeated: '135790', ...codes }
  const authenticator = shown(new QVUserCenterGoogleAuthPageState('set'))
  await vi.waitFor(() => expect(authenticator.secret.text).not.toBe(''))
  fill(authenticator, codes)
  const password = shown(new QVUserCenterPasswordPageState('payPasswordSet'))
  fill(password, { ...first, googleCode: '' })
  expect(password.isComplete).toBe(true)

  const toast = vi.spyOn(CommonToast, 'show')
  lose('setGoogleCode')
  expect(await authenticator.commit()).toBe(true)
  expect(toast).not.toHaveBeenCalled()
  // The open form asks for what is now bound.
  expect(password.isComplete).toBe(false)
  fill(password, codes)

  // The record can't be had either; then the second try is refused.
  lose('resetPwd', 'getUserInfo')
  expect([await password.commit(), session.userInfo?.isHadSecurePassword]).toEqual([false, '0'])
  lose()
  toast.mockClear()
  expect([await password.commit(), session.userInfo?.isHadSecurePassword]).toEqual([true, '1'])
  expect(toast).not.toHaveBeenCalled()
  // Another one isn't what holds.
  fill(password, { password: '246802', repeated: '246802' })
  expect([await password.commit(), person('new')?.fundPassword]).toEqual([true, '135790'])
  expect(toast.mock.calls.map(([text]) => text)).toEqual([
    'A fund password is set, but it may not be this one. If this one is refused, use the one that you sent before.',
  ])
  // A record can't show another password.
  const other = shown(new QVUserCenterPasswordPageState('payPasswordModify'))
  fill(other, { ...first, current: '000000' })
  expect(await other.commit()).toBe(false)
})

test('who gets no answer to a changed password hears that the new one may hold', async () => {
  const answer = testPages()
  const warn = vi.spyOn(QVCommonHintDialog, 'warn')
  await signIn(exchange, 'new')
  exchange.world.codes.send('new@example.com')
  const page = shown(new QVUserCenterPasswordPageState('loginPasswordModify'))
  fill(page, { current: 'Passw0rd!', password: 'abcdefG1', repeated: 'abcdefG1', code: '111111' })
  exchange.trouble({ as: 'html', method: 'resetPwd' })
  expect(await page.commit()).toBe(false)
  await answer('QVCommonHintDialog')
  expect(warn).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({ content: expect.stringContaining('The new password may already be active') }),
  )
})

test('the device in the hand comes first, and a removed one is signed out', async () => {
  await signIn(exchange)
  const page = shown(new QVUserCenterDeviceListPageState())
  await vi.waitFor(() =>
    expect(page.devices.value?.map(({ deviceName }) => deviceName)).toEqual(['Test', 'iPhone 15', 'Windows']),
  )
  exchange.trouble({ as: 'status', method: 'removeDevice' })
  const [, phone] = page.devices.value ?? []
  if (!phone) throw new Error('There is no phone')
  await page.remove(phone)
  expect(page.devices.value).toHaveLength(3)
  await page.remove(phone)
  expect(page.devices.value?.map(({ deviceName }) => deviceName)).toEqual(['Test', 'Windows'])
  expect(person('full')?.devices.map(({ name }) => name)).toEqual(['Test', 'Windows'])
})
