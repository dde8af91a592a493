import { or, record, text } from 'platform/read'
import { QVUserInfo } from 'qv_common/model/QVUserInfo'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'

/** How the exchange answers a sign-in of any kind. */
export const SignInReply = record({ userInfo: QVUserInfo.fromMap, token: or(text, '') })

/** Closes the log-in page with everything above it. */
export const closeLogin = (): void => QVNavigator.popToPage({ pageId: 'qv_login_page', isPrepage: true })

/** Takes over the session, then leaves the log-in pages: what lies below them sees the user at once. */
export async function completeSignIn({ userInfo, token }: ReturnType<typeof SignInReply>): Promise<void> {
  const session = QVUserInfoManager.sharedInstance
  await session.updateUserInfo({ ...userInfo, token }, { isUpdate: false }).catch((error) => {
    console.error(`The session will not outlive the client. ${error}`)
  })
  closeLogin()
}
