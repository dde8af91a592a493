import { preferences } from 'platform/preferences'
import { takeSettings } from 'platform/settings'
import { otherWindows } from 'platform/windows'
import { QVDatabase } from 'qv_database/QVDatabase'
import { beforeEach, expect, test, vi } from 'vitest'
import { passingKeys } from '../../../../exchange/keys'
import { General } from '../network/General'
import { QVUserInfo } from './QVUserInfo'
import { QVUserInfoManager } from './QVUserInfoManager'

const token = (letter: string) => letter.repeat(32)
const user = (userId: string) => ({ ...QVUserInfo.fromMap({ userId }), token: token(userId) })
const stored = () => QVDatabase.sharedInstance.objects(QVUserInfo)

let session: QVUserInfoManager
let heard: string[]
beforeEach(async () => {
  takeSettings(passingKeys().settings)
  await QVDatabase.sharedInstance.delete(QVUserInfo)
  session = new QVUserInfoManager()
  heard = []
  session.addObserver({
    didLoginSuccess: ({ userId }) => heard.push(`login ${userId}`),
    didUpdateUserInfo: () => heard.push('update'),
    didLogout: () => heard.push('logout'),
    didSwitchUser: ({ userId }) => heard.push(`switch ${userId}`),
  })
})

test('accounts are kept without their plain tokens, switched, and restored at the next start', async () => {
  await session.updateUserInfo(user('a'), { isUpdate: false })
  await session.updateUserInfo(user('b'), { isUpdate: false })
  const [a, b] = await stored()
  expect([a?.isOnline, b?.isOnline]).toEqual([0, 1])
  expect(JSON.stringify([a, b, session.userInfo])).not.toMatch(/a{32}|b{32}/)

  if (a) await session.switchUser(a)
  expect(session.token).toBe(token('a'))
  await session.updateUserInfo({ ...user('a'), ...session.userInfo, nickName: 'Ann' })
  expect(heard).toEqual(['login a', 'login b', 'login a', 'switch a', 'update'])

  const next = new QVUserInfoManager()
  await next.initLocalData()
  expect([next.token, next.userInfo?.nickName]).toEqual([token('a'), 'Ann'])
  await next.logout()
  expect((await stored()).map(({ userId }) => userId)).toEqual(['b'])
  const last = new QVUserInfoManager()
  await last.initLocalData()
  expect(last.isLogin).toBe(false)
})

test('who comes and goes while the database is out of reach has done so when it is back', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  await session.updateUserInfo(user('a'), { isUpdate: false })
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const run = vi.spyOn(QVDatabase.sharedInstance, 'run').mockRejectedValue(new Error('NetworkError: no database'))
  await session.logout()
  await session.updateUserInfo(user('b'), { isUpdate: false })
  await session.updateUserInfo(user('c'), { isUpdate: false })
  run.mockRestore()
  await vi.advanceTimersByTimeAsync(1000)
  vi.useRealTimers()
  expect((await stored()).map(({ userId, isOnline }) => [userId, isOnline])).toEqual([
    ['b', 0],
    ['c', 1],
  ])
})

test.each([
  ['a', '"a"', 'a'],
  ['somebody, as earlier versions wrote it,', 'true', 'a'],
  ['somebody whose session could not be stored', '"b"', undefined],
])('a client that was left by %s restores nobody else', async (_, left, expected) => {
  await session.updateUserInfo(user('a'), { isUpdate: false })
  preferences.write('#forever#wasLogin', left)
  const next = new QVUserInfoManager()
  await next.initLocalData()
  expect([next.userId, next.wasLogin]).toEqual([expected, !!expected])
})

test('an open window brings nobody back who has left in another one', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const online = async () => (await stored()).flatMap(({ userId, isOnline }) => (isOnline ? userId : []))
  await session.updateUserInfo(user('a'), { isUpdate: false })
  const listen = vi.spyOn(otherWindows, 'listen')
  const other = new QVUserInfoManager()
  await other.initLocalData()
  const hear = listen.mock.calls[0]?.[1] as (renewed?: string) => Promise<void>

  await session.updateUserInfo(user('b'), { isUpdate: false })
  await other.updateUserInfo({ ...user('a'), nickName: 'Ann' })
  expect(await online()).toEqual(['b'])
  await hear()
  expect(other.userId).toBe('b')

  // What could not be stored before another window signed somebody in is too late.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const run = vi.spyOn(QVDatabase.sharedInstance, 'run').mockRejectedValue(new Error('No room'))
  await other.logout()
  await other.updateUserInfo(user('c'), { isUpdate: false })
  run.mockRestore()
  await session.updateUserInfo(user('d'), { isUpdate: false })
  await hear()
  await vi.advanceTimersByTimeAsync(1000)
  vi.useRealTimers()
  await vi.waitFor(async () => expect((await stored()).map(({ userId }) => userId)).toEqual(['a', 'd']))
  expect([other.userId, await online()]).toEqual(['d', ['d']])

  // Nor does a renewed record sign anybody in.
  await other.logout()
  await session.updateUserInfo(user('d'), { isUpdate: false })
  await hear('d')
  expect(other.isLogin).toBe(false)
})

test('an answer about nobody leaves the session as it is', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  await session.updateUserInfo(user('a'), { isUpdate: false })
  vi.stubGlobal('fetch', async () => Response.json({ resMsg: { code: '1000' }, datas: { userInfo: {}, token: '' } }))
  await session.autoLoginRequest()
  expect([session.token, session.userId, heard]).toEqual([token('a'), 'a', ['login a']])
  vi.unstubAllGlobals()
})

test('what comes after a log-out does not bring the account back', async () => {
  await session.updateUserInfo(user('a'), { isUpdate: false })
  const held = session.userInfo ?? user('a')
  let reply = (_: unknown) => {}
  vi.spyOn(General, 'ask').mockReturnValue(new Promise((resolve) => (reply = resolve)))
  const asked = session.requestUserInfo()
  const updating = session.updateUserInfo(held)
  const leaving = session.logout()
  expect(session.isLogin).toBe(false)
  reply({ userInfo: user('a'), token: token('z') })
  await Promise.all([asked, updating, leaving, session.updateUserInfo(held)])
  expect(heard).toEqual(['login a', 'logout'])
  expect([session.token, session.userInfo, await stored()]).toEqual(['', undefined, []])
})

test('an answer that is older than a change does not undo it', async () => {
  await session.updateUserInfo(user('a'), { isUpdate: false })
  const replies: ((_: unknown) => void)[] = []
  vi.spyOn(General, 'ask').mockImplementation(() => new Promise((resolve) => replies.push(resolve)))
  const asked = [session.autoLoginRequest()]
  await session.updateUserInfo({ ...user('a'), isHadSecurePassword: '1' })
  asked.push(session.requestUserInfo())
  replies[0]?.({ userInfo: { ...user('a'), isHadSecurePassword: '0' }, token: token('a') })
  await asked[0]
  expect([session.user.isHadSecurePassword, heard]).toEqual(['1', ['login a', 'update', 'login a']])
  replies[1]?.({ userInfo: { ...user('a'), isHadSecurePassword: '1', withdrawAuthenType: '1' }, token: token('a') })
  await asked[1]
  expect(session.user.withdrawAuthenType).toBe('1')
})

test('observers may leave, join, fail or end the session while they are told', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const order: string[] = []
  const end = session.addObserver({
    didLoginSuccess() {
      order.push('first')
      end()
      session.addObserver({ didLogout: () => order.push('joined') })
      throw new Error('broken')
    },
  })
  session.addObserver({ didLoginSuccess: () => void session.logout(), didLogout: () => order.push('out') })
  session.addObserver({ didLoginSuccess: () => order.push('too late') })
  await session.updateUserInfo(user('a'), { isUpdate: false })
  expect(order).toEqual(['first', 'out', 'joined'])
  expect(heard).toEqual(['login a', 'logout'])
})
