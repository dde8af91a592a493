import { done, type Read, record, recordsOf, text, truth } from 'platform/read'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { beforeEach, expect, test, vi } from 'vitest'
import { checkContract, readSigned } from '../../../../exchange/auth'
import { createExchange, type Exchange } from '../../../../exchange/exchange'
import { signIn, testExchange } from '../../../../exchange/forTests'
import type { Trouble } from '../../../../exchange/trouble'
import { QVUserInfoManager } from '../model/QVUserInfoManager'
import { CommonToast } from '../widgets/CommonToast'
import { DiffGeneral } from './DiffGeneral'
import { DiffNetworkTool } from './DiffNetworkTool'
import { EncryptUtils } from './EncryptUtils'
import { FuturesGeneral, QVFuturesNetworkError } from './FuturesGeneral'
import { FuturesNetworkTool } from './FuturesNetworkTool'
import { General } from './General'
import { InitConfigInterface } from './InitConfigInterface'
import { NetworkTool } from './NetworkTool'
import { QVNetworkResponseAdapter } from './QVNetworkResponseAdapter'

const UserId = record({ userInfo: record({ userId: text }) })
const userId = async () => (await General.doRequest('vip', 'getUserInfo', {}, UserId)).data.userInfo.userId

let exchange: Exchange
let toasts: string[]
beforeEach(() => {
  exchange = testExchange()
  toasts = []
  vi.spyOn(CommonToast, 'show').mockImplementation((message) => void toasts.push(message))
  for (const log of ['log', 'warn'] as const) vi.spyOn(console, log).mockImplementation(() => {})
})

test('the exchange reads what is signed and encrypted, and refuses what was changed on its way', async () => {
  const { keys } = exchange
  const plain = { password: 'Pässw0rd+&=🔑', Zone: 'a b', nothing: '', dynamicCode: '' }
  const sent = await NetworkTool.getRequestData(plain)
  expect(sent.password).toHaveLength(172)
  expect(readSigned(keys, sent)).toMatchObject({ ...plain, osType: '2', lang: '2' })
  expect(() => readSigned(keys, { ...sent, Zone: 'b' })).toThrow('signature')
  expect(() => readSigned(keys, NetworkTool.sign(plain))).toThrow('password is not encrypted')
  await expect(General.doRequest('vip', 'any', { password: 'x'.repeat(118) }, text)).rejects.toMatchObject({
    code: '900001',
  })

  const path = '/usdt/Server/app/v1/trade/'
  const { head, params } = await FuturesNetworkTool.getRequestData(
    'cancelAlgos',
    { symbol: 'BTC_USDT', ids: ['9007199254740993', 2], size: 0, type: '', side: null },
    path,
  )
  expect(params).toEqual({ ids: ['9007199254740993', 2], size: 0, symbol: 'BTC_USDT' })
  const about = `${path}cancelAlgos`
  checkContract(keys, head, about, params)
  expect(() => checkContract(keys, head, about, { ...params, size: 1 })).toThrow('signature')
})

test('contract calls say that they speak JSON, also those that post nothing, and send nothing empty', async () => {
  const { fetch } = globalThis
  const sent = vi.fn(fetch)
  vi.stubGlobal('fetch', sent)
  const params = { marketId: null, area: '', version: 0 }
  await FuturesGeneral.ask(
    FuturesNetworkTool.futuresConfigHostDomain('usdt'),
    'getFeeRatioList',
    (data) => data,
    params,
  )
  await DiffGeneral.ask(DiffNetworkTool.marketHostDomain(), 'symbols', (data) => data, { params })
  for (const [address, init] of sent.mock.calls) {
    expect(String(address)).toMatch(/\?version=0$/)
    expect(new Headers(init?.headers).get('content-type')).toBe('application/json; charset=utf-8')
  }
  expect(sent).toHaveBeenCalledTimes(2)
})

test('files go with their ticket, and odd characters through an address', async () => {
  await signIn(exchange)
  const ticket = record({ uniqueId: text, server: text })
  const { uniqueId, server } = (await General.doRequest('zfile', 'uploadToken', {}, ticket, { type: 'GET' })).data
  const photo = new File(['…'], 'photo.JPG')
  const sent = await General.doUpload(server, [photo], { uniqueId, name: 'a b&c=d+e%' }, record({ url: text }))
  const reply = await fetch(NetworkTool.pictureUrl(sent.data.url))
  expect([sent.code, reply.headers.get('content-type'), await reply.text()]).toEqual(['1', 'image/jpeg', '…'])
  const odd = { lan: 'a b&c=d+e%é' }
  expect((await General.doRequest('vip', 'getSysConfig', odd, (data) => data, { type: 'GET' })).code).toBe('1000')
})

test.each([
  ['https://img1.example.org/a.png', '/gateway/img1.example.org/a.png'],
  ['https://10.0.0.9/parley/download?id=1', '/gateway/css.example.org@10.0.0.9/parley/download?id=1'],
  ['https://elsewhere.example/a.png', 'https://elsewhere.example/a.png'],
  ['/a.png', '/a.png'],
])('the picture %s comes from %s', (url, place) => {
  defaultQVCacheManager.saveForeverData('csshttps', '10.0.0.9:443')
  expect(NetworkTool.pictureUrl(url)).toBe(place)
})

test('a session serves all families, outlives a restart, and ends with the password or the device', async () => {
  const signedOut = vi.fn()
  General.addProxy(signedOut)
  await signIn(exchange)
  expect(QVUserInfoManager.sharedInstance.token).toHaveLength(32)
  expect(await userId()).toBe('10001')
  const ask = () => DiffGeneral.doDiffRequest(...askBalance, { type: 'POST', params: { ids: ['1', 2] }, read: text })
  const [address, path] = DiffNetworkTool.contractHostDomain()
  const askBalance = [address, 'balance', path] as const
  expect(await ask()).toMatchObject({ code: '0', data: '10000' })

  const frames: unknown[] = []
  const login = { action: 'login', ...(await FuturesNetworkTool.getWsRequestData()) }
  exchange.connect('/usdt/ws/private/app/v1', (frame) => frames.push(frame)).receive(JSON.stringify(login))
  expect(frames).toEqual(['{"action":"login","data":"success"}'])

  const again = createExchange()
  vi.stubGlobal('fetch', (url: string, init?: RequestInit) => again.http.request(url, init))
  expect(await userId()).toBe('10001')
  const user = again.world.people.get('10001')
  if (!user) throw new Error('There is nobody')
  again.world.people.signOut(user, '9f86d081')
  await expect(userId()).rejects.toMatchObject({ code: '1003' })
  expect(signedOut).toHaveBeenCalledOnce()
  expect(toasts).toEqual(['Please sign in again'])

  again.reset()
  expect(await userId()).toBe('10001')
  for (const one of again.world.people.all) one.loginPassword = 'another'
  await expect(userId()).rejects.toMatchObject({ code: '1003' })
  // A contract back end ends no session itself: the main API is asked, once for all that it refuses.
  expect([await ask(), await ask()]).toMatchObject([{ code: '1003' }, { code: '1003' }])
  expect(signedOut).toHaveBeenCalledTimes(2)
  await vi.waitFor(() => expect(signedOut).toHaveBeenCalledTimes(3))
})

test('the late refusal of an earlier session, or of another one, does not end the present one', async () => {
  const signedOut = vi.fn()
  General.addProxy(signedOut)
  exchange.trouble({ as: 'refuse', code: '1003' })
  const late = userId()
  await signIn(exchange, 'new')
  await expect(late).rejects.toMatchObject({ code: '1003' })
  const half = General.doRequest('vip', 'getUserInfo', { token: 'of a sign-in' }, UserId, { showErrorToast: true })
  await expect(half).rejects.toMatchObject({ code: '1003' })
  const guest = General.doRequest('vip', 'getUserInfo', {}, UserId, { asGuest: true })
  await expect(guest).rejects.toMatchObject({ code: '1003' })
  expect(toasts).toHaveLength(1)
  expect(signedOut).not.toHaveBeenCalled()
})

test.each([
  [{ resMsg: { code: 1000, message: 'OK' }, datas: [1] }, ['1000', 'OK', [1]]],
  [{ resMsg: { message: null } }, ['1000', '', undefined]],
  [{ isSuc: false, des: 'No', datas: 1 }, ['900001', 'No', 1]],
  [{ isSuc: false }, ['900001', '', { isSuc: false }]],
  [{ isSuc: true, msg: '', MessageKey: 'Yes' }, ['1000', 'Yes', { isSuc: true, msg: '', MessageKey: 'Yes' }]],
  [[1], ['1000', '', [1], true]],
])('the envelope %j', (body, expected) => {
  expect(Object.values(QVNetworkResponseAdapter.responseModelWithInfo(body))).toEqual(expected)
})

test('an empty list may be left out, and a change counts as done, only where the answer says that it worked', async () => {
  const list = record({ found: recordsOf(text) })
  const bodies = (body: object) => vi.stubGlobal('fetch', async () => Response.json(body))
  const ask = <T>(read: Read<T>) => General.doRequest('vip', 'any', {}, read).catch((error) => error)
  bodies({ resMsg: { code: 1000 }, datas: { found: null } })
  expect(await ask(list)).toMatchObject({ data: { found: [] } })
  expect(await ask(done)).toMatchObject({ data: true })
  expect(await ask(record({ inner: list }))).toMatchObject({ isUnanswered: true })
  bodies({ code: 503, msg: 'Service busy' })
  expect(await ask(list)).toMatchObject({ isUnanswered: true })
  expect(await ask(done)).toMatchObject({ isUnanswered: true })
  bodies({ isSuc: false, des: 'Too late' })
  expect(await ask(done)).toMatchObject({ message: 'Too late', isUnanswered: false })
})

const noConnection = 'No connection. Please try again later.'

test.each<[string, Trouble | undefined, string, string]>([
  ['a status', { as: 'status', status: 500 }, '900001', noConnection],
  ['a page', { as: 'html' }, '900001', noConnection],
  ['a time-out', { as: 'wait', milliseconds: 31_000 }, '900001', noConnection],
  ['a refusal', { as: 'refuse', code: '4711', message: 'Not now' }, '4711', 'Not now'],
  ['a wrong kind', undefined, '900001', noConnection],
])('%s fails the call, tells the user and writes nothing', async (_, trouble, code, message) => {
  vi.useFakeTimers()
  if (trouble) exchange.trouble({ ...trouble, times: 2 })
  const read = record({ sysConfigs: trouble ? (list) => list : truth })
  const failure = General.doRequest('vip', 'getSysConfig', {}, read, { showErrorToast: true }).catch((error) => error)
  await vi.advanceTimersByTimeAsync(30_000)
  expect(await failure).toMatchObject({ code, message })
  expect(toasts).toEqual([message])
  if (trouble) {
    const asked = InitConfigInterface.requestSysConfig()
    await vi.advanceTimersByTimeAsync(30_000)
    await asked
    expect(defaultQVCacheManager.getData('helpUrl')).toBe('')
  }
  vi.useRealTimers()
})

test('offline, a contract call fails at once and in plain words', async () => {
  vi.stubGlobal('navigator', { onLine: false })
  const [address, path] = FuturesNetworkTool.futuresTradeHostDomain('usdt')
  const call = FuturesGeneral.doFuturesRequest(address, 'order', path, { type: 'POST', showErrorToast: true })
  await expect(call).rejects.toThrow(QVFuturesNetworkError)
  expect(toasts).toEqual([noConnection])
  vi.stubGlobal('navigator', undefined)
})

test.each([false, true])(
  'what changes something may have been done without an answer, but not offline (%s)',
  async (onLine) => {
    vi.stubGlobal('navigator', { onLine })
    exchange.trouble({ as: 'status', status: 502, times: 3 })
    await expect(General.doRequest('vip', 'any', {}, done)).rejects.toMatchObject({ mayBeDone: onLine })
    const said = onLine ? undefined : noConnection
    expect((await FuturesGeneral.act(FuturesNetworkTool.futuresTradeHostDomain('usdt'), 'order'))?.message).toBe(said)
    expect((await DiffGeneral.act(['https://a.example/', ''], 'order'))?.message).toBe(said)
    vi.stubGlobal('navigator', undefined)
  },
)

test('what could not be made ready has not been sent', async () => {
  const lost = new TypeError('Failed to fetch dynamically imported module')
  vi.spyOn(EncryptUtils, 'encrypt').mockRejectedValueOnce(lost)
  const order = General.doRequest('trans', 'doEntrust', { safePwd: '123456' }, done)
  await expect(order).rejects.toMatchObject({ mayBeDone: false, message: noConnection })
})
