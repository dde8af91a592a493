import { device } from 'platform/device'
import { googleSignIn } from 'platform/googleSignIn'
import type { PageState } from 'platform/PageState'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { General } from 'qv_common/network/General'
import { withLoading } from 'qv_common/network/withLoading'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { pushSignVerifyPage } from '../openPages'
import type { LoginAccount } from '../widgets/LoginAccount'
import { completeSignIn, SignInReply } from './completeSignIn'
import { sendSignUpCode } from './sendCode'

/** Whether the exchange keeps Google sign-in from this client. On iOS it names the one version that hides it. */
export function hidesGoogleLogin(): boolean {
  if (device.isAndroid) return defaultQVCacheManager.getData('AndroidGoogleLogin', '') !== '1'
  const [flag, version, ...more] = defaultQVCacheManager.getData('GoogleLoginSwitch', '').split('/')
  return flag !== '1' || version === undefined || version === device.version || more.length > 0
}

async function chooseAccount() {
  try {
    void googleSignIn.disconnect().catch(() => {})
    return await withLoading(true, googleSignIn.signIn)
  } catch (error) {
    const noStore = 'Please install Google Play Store to continue with Google Services'
    CommonToast.show(String(error).includes('sign_in_failed') ? noStore : (error as Error).message)
  }
}

/**
 * Signs in with a Google account. One that the exchange does not know gets a code by e-mail, with which it is bound on
 * the next page. `typed` is what the form under the button holds.
 */
export async function continueWithGoogle(page: Pick<PageState, 'mounted'>, typed: LoginAccount): Promise<void> {
  const google = await chooseAccount()
  if (!google || !page.mounted) return
  const params = { platformName: 'google', id_token: google.idToken }
  try {
    const { data } = await General.doRequest('vip', 'socialMediaLogin', params, SignInReply, {
      showLoading: true,
      asGuest: true,
    })
    if (page.mounted) await completeSignIn(data)
  } catch (thrown) {
    if (!page.mounted) return
    const { code, message, data = null, cause = null } = General.handleError(thrown)
    // Customer service asks for all of it.
    if (code === '1001')
      return CommonToast.show(`code: ${code}, message: ${message}, data: ${JSON.stringify(data)}, error: ${cause}`)
    if (code !== '1033') return CommonToast.show(message)
    const { isPhone, phone, countryCode } = typed
    const to = { email: google.email, phone: isPhone ? phone.text : '', countryCode }
    if (!(await sendSignUpCode(to, '7')) || !page.mounted) return
    void pushSignVerifyPage({
      account: google.email,
      type: isPhone ? 'phone' : 'email',
      userId: google.id,
      platformName: 'google',
      isGoogleEnabled: true,
    })
  }
}
