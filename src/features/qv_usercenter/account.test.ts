import { shown } from 'platform/forTests'
import { QVUserInfo } from 'qv_common/model/QVUserInfo'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { overlay } from 'qv_common/widgets/overlay'
import { QVDatabase } from 'qv_database/QVDatabase'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../exchange/exchange'
import { signIn, testExchange } from '../../../exchange/forTests'
import { testHost } from '../../../host/forTests'
import { submitVideo } from './actions/submitVideo'
import { QVUserAccountManageState } from './pages/home/QVUserAccountManage'
import { saveAvatar } from './pages/profile/changeAvatar'
import { QVUserSetNickNameState } from './pages/profile/QVUserSetNickName'

let exchange: Exchange
let host: ReturnType<typeof testHost>
const session = QVUserInfoManager.sharedInstance
const person = (name: string) => exchange.world.people.find(`${name}@example.com`)
const picture = new File(['picture'], 'face.jpg', { type: 'image/jpeg' })

beforeEach(async () => {
  exchange = testExchange()
  host = testHost({ qv_files: { read: () => ({ bytes: new Uint8Array([1]), type: 'video/mp4' }) } })
  await session.logout({ all: true })
})

test('a tap signs in with another account of the device, unless its session has ended or it was removed', async () => {
  for (const name of ['new', 'white', 'full']) await signIn(exchange, name)
  const page = shown(new QVUserAccountManageState())
  const names = () => [session.userInfo, ...page.others].map((user) => user?.userName.split('@')[0]).sort()
  const tap = (name: string) => page.switchAccount({ userId: person(name)?.userId } as QVUserInfo)
  await vi.waitFor(() => expect(names()).toEqual(['full', 'new', 'white']))

  await tap('new')
  expect([session.user.userName, session.user.nickName]).toEqual(['new@example.com', undefined])
  expect(names()).toEqual(['full', 'new', 'white'])

  const white = person('white')
  if (white) exchange.world.people.changePassword(white, 'Another1!')
  await tap('white')
  await QVDatabase.sharedInstance.delete(QVUserInfo, { where: 'userId = ?', whereArgs: [person('full')?.userId ?? ''] })
  await tap('full')
  expect(session.userInfo?.userName).toBe('new@example.com')
  expect(names()).toEqual(['new', 'white'])
  const [online] = await QVDatabase.sharedInstance.objects(QVUserInfo, { where: 'isOnline = ?', whereArgs: [1] })
  expect(online?.userName).toBe('new@example.com')
})

test('who leaves the page while the switch still runs stays with the account', async () => {
  for (const name of ['new', 'full']) await signIn(exchange, name)
  const page = shown(new QVUserAccountManageState())
  exchange.trouble({ method: 'getUserInfo', as: 'wait', milliseconds: 50 })
  const switching = page.switchAccount({ userId: person('new')?.userId } as QVUserInfo)
  page.unmount()
  await switching
  expect(session.user.userName).toBe('full@example.com')
})

test('an upload that breaks leaves the avatar; one that ends under another account gives it to nobody', async () => {
  await signIn(exchange, 'full')
  for (const method of ['uploadToken', 'one', 'saveHeadPic']) {
    exchange.trouble({ method, as: 'status' })
    await saveAvatar(picture)
    expect([method, session.user.headUrl, overlay.content.text]).toEqual([
      method,
      undefined,
      expect.stringContaining('conn'),
    ])
  }
  await saveAvatar(picture)
  expect(session.userInfo?.headUrl).toMatch(/^https:.*\/files\/[\w-]+$/)
  expect(person('full')?.headUrl).toBe(session.userInfo?.headUrl)

  exchange.trouble({ method: 'one', as: 'wait', milliseconds: 50 })
  const saving = saveAvatar(picture)
  await signIn(exchange, 'new')
  await saving
  expect([session.user.headUrl, person('new')?.headUrl]).toEqual([undefined, ''])
})

test.each([
  ['1', 'filePath', true],
  ['1', 'url', false],
  ['1000', '', false],
])('an upload that ends with "%s" and without "%s" gives an avatar: %s', async (code, lacks, isGiven) => {
  await signIn(exchange, 'full')
  const { fetch } = globalThis
  vi.stubGlobal('fetch', async (path: string, init?: RequestInit) => {
    const reply = await fetch(path, init)
    if (!path.endsWith('/one')) return reply
    const { datas } = await reply.json()
    return Response.json({ resMsg: { code }, datas: { ...datas, [lacks]: undefined } })
  })
  await saveAvatar(picture)
  expect(session.user.headUrl !== undefined).toBe(isGiven)
})

test('a nickname that somebody else has keeps the form open', async () => {
  await signIn(exchange, 'new')
  const page = shown(new QVUserSetNickNameState())
  for (const [text, isSet] of [
    ['', false],
    ['FULL', false],
    ['Ann', true],
  ] as const) {
    page.name.text = text
    expect(await page.setNickName()).toBe(isSet)
  }
  expect([session.userInfo?.nickName, person('new')?.nickName]).toEqual(['Ann', 'Ann'])
})

test('the host hears what became of its film of a user, which goes once it is handed in', async () => {
  await signIn(exchange, 'new')
  exchange.world.files.set('1', picture)
  const film = {
    filePath: '/film.mp4',
    msgInVideo: '123',
    frontalImg: '/files/1',
    backImg: '/files/1',
    country: 'China',
    countryCode: '+86',
    realName: 'Ann',
    cardType: '0',
    cardId: 'A1',
  }
  const failed = { isSuc: false, gotoAuthState: false }
  expect(await submitVideo({ ...film, cardId: 7 })).toEqual({ ...failed, message: 'upload exception' })
  exchange.trouble({ method: 'one', as: 'refuse', code: '2001', message: 'Too long' })
  expect(await submitVideo(film)).toEqual({ ...failed, message: 'Too long' })
  exchange.trouble({ method: 'kycRequest', as: 'refuse', code: '2001', message: 'Too dark' })
  expect(await submitVideo(film)).toEqual({ ...failed, message: 'Too dark' })
  exchange.trouble({ method: 'uploadToken', as: 'refuse' })
  expect(await submitVideo(film)).toBeUndefined()
  const removed = () => host.calls.filter(([, method]) => method === 'remove').map(([, , args]) => args)
  expect([person('new')?.verification, removed()]).toEqual([4, []])
  expect(await submitVideo(film)).toMatchObject({
    isSuc: true,
    gotoAuthState: true,
    key: expect.stringMatching(/^video/),
  })
  expect([person('new')?.verification, removed()]).toEqual([1, [{ path: '/film.mp4' }]])
})
