import { askSecurity, type SecurityProofs } from 'qv_common/mixin/askSecurity'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'

/** The fund password, a code that is sent, or the authenticator's code where one is bound. */
type OTCNeedVerify = 'safe' | 'dynamic' | 'dynamicOrGoogle'

/** Asks for what somebody must prove before money moves; nothing when they turn away. What they never set up is not asked. */
export async function askProofs(...needs: OTCNeedVerify[]): Promise<SecurityProofs | undefined> {
  const { isHadSecurePassword, googleAuth } = QVUserInfoManager.sharedInstance.user
  const needPwd = needs.includes('safe') && isHadSecurePassword === '1'
  const needGoogle = needs.includes('dynamicOrGoogle') && googleAuth === '1'
  const needDynamic = needs.includes('dynamic') || (needs.includes('dynamicOrGoogle') && !needGoogle)
  if (!needPwd && !needGoogle && !needDynamic) return { safePwd: '', dynamicCode: '', googleCode: '' }
  return askSecurity('1099', { needPwd, needGoogle, needDynamic })
}
