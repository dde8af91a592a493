import { at, nonEmpty, record } from 'platform/read'
import { QVUserInfo } from 'qv_common/model/QVUserInfo'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'

/** How the exchange answers a sign-in of any kind. Without a token or a user there is no session to take over. */
export const SignInReply = record({
  userInfo: QVUserInfo.fromMap,
  userId: at('userInfo.userId', nonEmpty),
  token: nonEmpty,
})

/** Takes over the session. The log-in pages close with it, as QvLogin says. */
export const completeSignIn = ({ userInfo, token }: ReturnType<typeof SignInReply>): Promise<void> =>
  QVUserInfoManager.sharedInstance.updateUserInfo({ ...userInfo, token }, { isUpdate: false }).catch((error) => {
    console.error(`The session will not outlive the client. ${error}`)
  })
