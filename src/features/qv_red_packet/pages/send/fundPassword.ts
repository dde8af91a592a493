import { commonLocalized } from 'qv_common/common/commonLocalized'
import { QVCommonHintAction, QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { openLogin } from 'qv_common/utils/signedIn'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { QVUsercenter } from 'qv_usercenter/QVUsercenter'
import { localized } from '../../assets/localized'

/** Nothing is sent without a fund password: who has none is led to set one, and who isn't signed in to do so first. */
export function hasFundPassword(): boolean {
  const { isLogin, user } = QVUserInfoManager.sharedInstance
  if (user.isHadSecurePassword === '1') return true
  if (!isLogin) {
    void openLogin()
    return false
  }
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
