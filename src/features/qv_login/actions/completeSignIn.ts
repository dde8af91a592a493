import { at, nonEmpty, record } from 'platform/read'
import { QVUserInfo } from 'qv_common/model/QVUserInfo'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { closeLogin } from '../openPages'

/** How the exchange answers a sign-in of any kind. Without a token or a user there is no session to take over. */
export const SignInReply = record({
  userInfo: QVUserInfo.fromMap,
  userId: at('userInfo.userId', nonEmpty),
  token: nonEmpty,
})

/** Takes over the session, and closes the log-in pages. */
export async function completeSignIn({ userInfo, token }: ReturnType<typeof SignInReply>): Promise<void> {
  await QVUserInfoManager.sharedInstance.updateUserInfo({ ...userInfo, token }, { isUpdate: false }).catch((error) => {
    console.error(`The session could not be taken over. ${error}`)
  })
  // Also where the exchange has given the token of the present session once more.
  closeLogin()
}
