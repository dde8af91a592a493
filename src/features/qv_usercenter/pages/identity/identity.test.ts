import { deviceInfo } from 'platform/device'
import { shown } from 'platform/forTests'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { signIn, testExchange } from '../../../../../exchange/forTests'
import { testHost } from '../../../../../host/forTests'
import { UserInfoBinding, type UserInfoObserver } from '../../calls/UserInfoBinding'
import { KYCAuthResult } from '../../model/KYCAuthResult'
import { IdentityForm } from './IdentityForm'
import { KYCManualReviewPageState } from './KYCManualReviewPage'
import { KYCUploadIDPhotoPageState } from './KYCUploadIDPhotoPage'

let exchange: Exchange
let host: ReturnType<typeof testHost>
const session = QVUserInfoManager.sharedInstance
const record = KYCAuthResult({ status: 4 })
const china = { country: 'China', countryCode: '+86' }
const vietNam = { country: 'Viet Nam', countryCode: '+84' }

beforeEach(async () => {
  exchange = testExchange()
  host = testHost({
    qv_device: { requestPermissions: () => ({ camera: 'granted', storage: 'granted' }) },
    qv_common: { getImageFromCamera: () => '/large.jpg', getCompressionImg: () => '/small.jpg' },
    qv_files: { read: () => ({ bytes: new Uint8Array([1, 2, 3]), type: 'image/jpeg' }) },
  })
  await session.logout({ all: true })
})

test('the details are checked in order, and only a document that the country offers is sent', async () => {
  const page = shown(new KYCManualReviewPageState({ record }))
  const { form } = page
  const problems = [page.problem]
  form.country = vietNam
  problems.push(page.problem)
  form.name.text = ' '
  for (const number of ['', 'E-1234567', 'E-1234567(1)', 'E1234567']) {
    form.number.text = number
    problems.push(page.problem)
  }
  expect(problems).toEqual([
    'input_select_coutry_hint',
    'input_name_hint',
    'input_id_number_hint',
    '请删除特殊字符并重新提交',
    undefined,
    undefined,
  ])

  form.choose(3)
  expect([form.types, form.type]).toEqual([[0, 3, 4], 3])
  UserInfoBinding.instance.handleCountryCodeChanged({ name: 'China', code: '+86' })
  expect([form.types, form.type]).toEqual([[0], 0])
  page.unmount()
})

test('a session that ends in the middle costs its user nothing, and shows nobody else a thing', async () => {
  const fill = async () => {
    await signIn(exchange, 'new')
    const page = shown(new KYCManualReviewPageState({ record }))
    page.form.name.text = 'An'
    const photos = shown(new KYCUploadIDPhotoPageState(page.form))
    await photos.take(0)
    await session.logout()
    photos.unmount()
    page.unmount()
  }
  const found = async (name: string) => {
    await signIn(exchange, name)
    const { form } = new KYCManualReviewPageState({ record })
    return [form.name.text, form.photos[0]?.size]
  }
  await fill()
  expect(await found('new')).toEqual(['An', 3])
  expect(await found('new')).toEqual(['', undefined])
  for (const next of ['full', 'new']) {
    await fill()
    await signIn(exchange, next)
    await session.logout()
    expect(await found('full')).toEqual(['', undefined])
    expect(await found('new')).toEqual(['', undefined])
  }
})

test('what breaks on the way leaves the photos; others learn no more than the country', async () => {
  await signIn(exchange, 'new')
  const user = exchange.world.people.find('new@example.com')
  const form = new IdentityForm(record, china)
  form.name.text = 'An'
  form.number.text = 'E1'
  const page = shown(new KYCUploadIDPhotoPageState(form))
  await page.take(0)
  await page.submit()
  expect(exchange.world.files.size).toBe(0)
  await page.take(1)
  for (const method of ['uploadToken', 'many', 'kycRequest']) {
    exchange.trouble({ method, as: 'status' })
    await page.submit()
    expect([method, user?.verification, form.photos.map((photo) => photo?.size)]).toEqual([method, 4, [3, 3]])
  }

  void page.submit()
  form.name.text = 'Anna'
  await vi.waitFor(() => expect(session.userInfo?.identityAuthStatus).toBe('1'))
  page.unmount()
  expect(form.photos).toEqual([])
  const [frontalImg, backImg] = [...exchange.world.files.keys()].slice(-2).map((id) => `/files/${id}`)
  expect(user).toMatchObject({
    verification: 1,
    identity: { ...china, realName: 'An', cardId: 'E1', cardType: '0', frontalImg, backImg },
  })
  const told = host.calls.filter(([channel, method]) => channel === 'af-api' && method === 'logEvent')
  expect(JSON.stringify(told)).toContain('country=China"')
})

test.each<[string, (page: KYCUploadIDPhotoPageState) => unknown]>([
  ['the page', (page) => page.unmount()],
  ['the account', () => signIn(exchange, 'refused')],
])('who has left %s during the upload hands in nothing', async (_, leave) => {
  await signIn(exchange, 'new')
  const people = ['new', 'refused'].map((name) => exchange.world.people.find(`${name}@example.com`))
  const states = () => people.map((user) => user?.verification)
  const before = states()
  const form = new IdentityForm(record, china)
  form.name.text = 'An'
  form.number.text = 'E1'
  const page = shown(new KYCUploadIDPhotoPageState(form))
  for (const side of [0, 1]) await page.take(side)
  exchange.trouble({ method: 'many', as: 'wait', milliseconds: 50 })
  const sending = page.submit()
  await new Promise((resolve) => setTimeout(resolve, 20))
  await leave(page)
  await sending
  expect(states()).toEqual(before)
})

test('what the host says of a user is heard in its order, up to what nobody can read', async () => {
  const heard: unknown[] = []
  const observer: UserInfoObserver = {
    didLoginStateUpdate: () => heard.push('login'),
    didSwitchAccountRefresh: () => heard.push('account'),
    didChangeCountryCode: ({ code }) => heard.push(code),
    didUserInfoUpdate: () => heard.push('user'),
    didUserAuthRefresh: () => heard.push('identity'),
  }
  const ends = [UserInfoBinding.instance.addObserver(observer), UserInfoBinding.instance.addObserver(observer)]
  ends[0]?.()
  // The first call to a host opens the line.
  await deviceInfo()
  const say = (event: unknown) => host.event('com.qv.newapp/UserOperation', event)
  const countryCode = JSON.stringify({ name: 'Viet Nam', code: '+84' })
  say(JSON.stringify({ UserAuthRefresh: 1, countryCode, LoginStateUpdate: true }))
  for (const event of [7, 'no map', '{"LoginStateUpdate":"yes","UserInfoUpdate":1}']) say(event)
  say('{"switchAccountRefresh":null,"countryCode":"+84","UserInfoUpdate":1}')
  say('{"UserInfoUpdate":1}')
  expect(heard).toEqual(['login', '+84', 'identity', 'account', 'user'])
  ends[1]?.()
})
