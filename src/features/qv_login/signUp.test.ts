import { shown } from 'platform/forTests'
import { Route } from 'platform/Route'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { QVUserInfo } from 'qv_common/model/QVUserInfo'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { overlay } from 'qv_common/widgets/overlay'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../exchange/exchange'
import { signIn, testExchange, testPages } from '../../../exchange/forTests'
import { testHost } from '../../../host/forTests'
import { continueWithGoogle, hidesGoogleLogin } from './actions/googleLogin'
import { sendSignUpCode } from './actions/sendCode'
import { pushLoginPage, pushSignupPage } from './openPages'
import { QVForgetGoogleAuthPageState } from './pages/forgotten/QVForgetGoogleAuthPage'
import { QVForgetPasswordPageState } from './pages/forgotten/QVForgetPasswordPage'
import { QVSignVerifyPageState } from './pages/signUp/QVSignVerifyPage'
import { QvLogin } from './QvLogin'
import { QVLoginGoogleAuthUtil } from './stores/QVLoginGoogleAuthUtil'
import { LoginAccount } from './widgets/LoginAccount'

const email = 'stranger@example.com'
const photo = new Uint8Array([1, 2, 3])
let exchange: Exchange
let host: ReturnType<typeof testHost>

beforeEach(() => {
  exchange = testExchange()
  host = testHost({
    qv_google: { signIn: () => ({ id: 'google-1', email, idToken: email }) },
    qv_verify_code: { openNTEVerifyCode: () => JSON.stringify({ lot_number: 'solved' }) },
    qv_device: { requestPermissions: () => ({ camera: 'granted', storage: 'granted' }) },
    qv_common: { getImageFromCamera: () => '/large.jpg', getCompressionImg: () => '/small.jpg' },
    qv_files: { read: () => ({ bytes: photo, type: 'image/jpeg' }) },
  })
})

test('a Google account that nobody has gets its code by e-mail, after a captcha, and is bound with it', async () => {
  const log = vi.spyOn(console, 'log').mockImplementation(() => {})
  const typed = new LoginAccount()
  typed.isPhone = true
  typed.phone.text = '13800000099'
  await continueWithGoogle({ mounted: true }, typed)
  expect(log).toHaveBeenLastCalledWith(`The code for ${email} is 111111`)

  const page = shown(
    new QVSignVerifyPageState({
      account: email,
      type: 'phone',
      isGoogleEnabled: true,
      platformName: 'google',
      userId: 'google-1',
    }),
  )
  page.code.text = '111111'
  exchange.tick(600_001)
  await page.commit()
  expect([overlay.content.text, page.code.text]).toEqual([expect.stringContaining('expired'), '111111'])
  await page.sendCaptcha()
  expect(page.hint).toContain(email)
  await page.commit()
  await vi.waitFor(() => expect(QVUserInfoManager.sharedInstance.userInfo?.email).toBe(email))
  page.unmount()
})

test('who gives the captcha up is told so; a solved one that is refused opens the next', async () => {
  const shown = () => host.calls.filter(([, method]) => method === 'openNTEVerifyCode').length
  exchange.trouble({ as: 'refuse', method: 'sendCode', code: '1030', times: 3 })
  expect([await sendSignUpCode({ email }), shown()]).toEqual([true, 3])
  host = testHost({ qv_verify_code: { openNTEVerifyCode: () => undefined } })
  expect([await sendSignUpCode({ email }), shown()]).toEqual([false, 1])
  expect(overlay.content.text).toBe('Please complete the security check')
})

test('another authenticator is asked for with its key and a photo, and what became of an earlier request is the own one', async () => {
  const { token } = exchange.signIn('google')
  const util = QVLoginGoogleAuthUtil.instance
  await util.getVerifyUserInfo('10004', token)
  expect(util.status).toMatchObject({ status: 1, memo: expect.stringContaining('blurred') })
  exchange.trouble({ as: 'status', method: 'getVerifyUserInfo' })
  await util.getVerifyUserInfo('10003', '')
  expect(util.status.status).toBe(2)

  exchange.trouble({ as: 'status', method: 'getGoogleSecretNew' })
  const page = shown(
    new QVForgetGoogleAuthPageState({ userId: '10004', token, mobile: '', email: '', countryCode: '' }),
  )
  await page.sendCode()
  Object.assign(page.dynamicCode, { text: '111111' })
  Object.assign(page.googleCode, { text: '222222' })
  await page.submit()
  expect(exchange.world.files.size).toBe(0)
  await page.takePicture()
  expect(page.photo?.size).toBe(3)
  const removed = host.calls.filter(([, method]) => method === 'remove').map(([, , args]) => args)
  expect(removed).toEqual([{ path: '/small.jpg' }, { path: '/large.jpg' }])
  await page.submit()
  expect(exchange.world.files.size).toBe(0)
  await page.loadKey()
  const key = page.secret.text
  expect(key).not.toBe('')
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const sent = page.submit()
  await vi.waitFor(() => expect(exchange.world.people.get('10004')?.authenticatorReset?.secret).toBe(key))
  await vi.runAllTimersAsync()
  await sent
  vi.useRealTimers()
  const [file] = exchange.world.files.values()
  expect(file?.name).toMatch(/^[a-zA-Z]{4}\d{13}\.png$/)
  page.unmount()
})

test('who signs in while a forgotten password is replaced hears nothing of it', async () => {
  testPages()
  const page = shown(new QVForgetPasswordPageState())
  exchange.trouble({ as: 'status', method: 'changePwdV2' })
  const sent = page.resetPassword()
  await signIn(exchange, 'new')
  await sent
  expect(QVNavigator.stack.at(-1)?.options.name).toBe('Home')
  page.unmount()
})

test('a sign-in closes the log-in pages, whichever was first, and no other page', async () => {
  vi.stubGlobal('document', { activeElement: null, hidden: true })
  vi.stubGlobal('history', { pushState() {}, back() {} })
  vi.stubGlobal('HTMLElement', class {})
  await new QvLogin().setup()
  const pages = () => QVNavigator.stack.map(({ options }) => options.name).join(' ')
  const signIn = (name: string) => {
    const { userInfo, token } = exchange.signIn(name)
    return QVUserInfoManager.sharedInstance.updateUserInfo(
      { ...QVUserInfo.fromMap(userInfo), token },
      { isUpdate: false },
    )
  }
  QVNavigator.routes = []
  for (const name of ['Home', 'Market']) void QVNavigator.push(new Route('', { name }))
  void pushSignupPage({ fromRegisterReminder: true })
  await vi.waitFor(() => expect(pages()).toBe('Home Market QVSignupPage'))
  void pushLoginPage({ fromSignup: true })
  await vi.waitFor(() => expect(pages()).toBe('Home Market QVSignupPage QVLoginPage'))
  await signIn('full')
  expect(pages()).toBe('Home Market')
  await signIn('sms')
  expect(pages()).toBe('Home Market')
})

test.each([
  ['ios', '1/0.9.0', false],
  ['ios', '1/1.0.0', true],
  ['ios', '0/0.9.0', true],
  ['ios', '1/0.9.0/', true],
  ['android', '1', false],
  ['android', '', true],
])('on %s a switch of "%s" hides Google sign-in: %s', (platform, value, hidden) => {
  vi.stubGlobal('location', { search: `?platform=${platform}` })
  defaultQVCacheManager.saveData(platform === 'ios' ? 'GoogleLoginSwitch' : 'AndroidGoogleLogin', value)
  expect(hidesGoogleLogin()).toBe(hidden)
})
