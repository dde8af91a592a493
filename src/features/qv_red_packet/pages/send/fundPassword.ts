import { commonLocalized } from 'qv_common/common/commonLocalized'
import { QVCommonHintAction, QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import { withLoading } from 'qv_common/network/withLoading'
import { openLogin } from 'qv_common/utils/signedIn'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { QVUsercenter } from 'qv_usercenter/QVUsercenter'
import { localized } from '../../assets/localized'

/** Nothing is sent without a fund password: who has none is led to set one, and who isn't signed in to do so first. */
export async function hasFundPassword(): Promise<boolean> {
  const session = QVUserInfoManager.sharedInstance
  const isSet = () => session.user.isHadSecurePassword === '1'
  if (isSet()) return true
  if (!session.isLogin) {
    void openLogin()
    return false
  }
  // It may have been set on another device.
  const isHere = stillHere()
  await withLoading(true, () => session.requestUserInfo())
  if (isSet() || !isHere()) return isHere()
  void QVCommonHintDialog.show({
    title: commonLocalized('tips'),
    content: localized('set_passwd_before_redpacket_send'),
    actionList: [
      QVCommonHintAction.sure(commonLocalized('confirm'), {
        onTap: (close) => {
          close()
          void QVModuleService.pages<QVUsercenter>('qv_usercenter')?.PassWordPage({ passwordType: 'payPasswordSet' })
        },
      }),
      QVCommonHintAction.cancel(),
    ],
  })
  return false
}
