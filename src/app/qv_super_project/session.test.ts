import { QVUserInfo } from 'qv_common/model/QVUserInfo'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { expect, test, vi } from 'vitest'
import { testExchange } from '../../../exchange/forTests'
import { testHost } from '../../../host/forTests'
import { followSession } from './session'

test('who signs in before the client follows the session is signed in to the chat, too', async () => {
  testExchange()
  const { calls } = testHost()
  vi.stubGlobal('document', { hidden: false, addEventListener() {} })
  const user = QVUserInfo.fromMap({ userId: '10001', token: 'a'.repeat(32) })
  await QVUserInfoManager.sharedInstance.updateUserInfo(user, { isUpdate: false })
  followSession()
  const signedIn = expect.arrayContaining(['qv_parley', 'loginParley', expect.objectContaining({ token: '10001' })])
  await vi.waitFor(() => expect(calls).toContainEqual(signedIn))
})
