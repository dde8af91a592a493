import { QVUserInfo } from 'qv_common/model/QVUserInfo'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { General } from 'qv_common/network/General'
import { QVPush } from 'qv_push/QVPush'
import { expect, test, vi } from 'vitest'
import { testExchange } from '../../../exchange/forTests'
import { testHost } from '../../../host/forTests'
import { followSession } from './session'

const session = QVUserInfoManager.sharedInstance
const userOf = (userId: string) => QVUserInfo.fromMap({ userId, token: userId.repeat(6) })

test('who signs in before the client follows the session is signed in to the chat, too', async () => {
  testExchange()
  const { calls } = testHost()
  vi.stubGlobal('document', { hidden: false, addEventListener() {} })
  await session.updateUserInfo(userOf('10001'), { isUpdate: false })
  followSession()
  const signedIn = expect.arrayContaining(['qv_parley', 'loginParley', expect.objectContaining({ token: '10001' })])
  await vi.waitFor(() => expect(calls).toContainEqual(signedIn))
})

test('while the phone is slow to tell its make, neither chats nor notices go to who has left', async () => {
  const doRequest = vi.spyOn(General, 'doRequest')
  const answers: (() => void)[] = []
  const isHuawei = () => new Promise((resolve) => answers.push(() => resolve(false)))
  const { calls } = testHost({ qv_push: { isHuawei } })
  await new QVPush().setup()
  // The client follows the session since the test before.
  for (const id of ['10002', '10003']) await session.updateUserInfo(userOf(id), { isUpdate: false })
  await vi.waitFor(() => expect(answers).toHaveLength(4))
  for (const answer of answers) answer()
  const asked = () => doRequest.mock.calls.filter(([, method]) => method === 'setRegistrationID')
  await vi.waitFor(() => expect(asked()).not.toEqual([]))
  expect(asked().map(([, , params]) => params)).toEqual([{ registrationID: 'parley_10010003' }])
  const logIns = calls.filter(([, method]) => method === 'loginParley')
  expect(logIns.map(([, , args]) => args)).toEqual([expect.objectContaining({ token: '10003' })])
})
