import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { General } from 'qv_common/network/General'
import { QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import { QVModuleService } from 'qv_module_service/QVModuleService'

export class QvLogin extends QVFeatureModule {
  readonly moduleName = 'qv_login'

  override async setup(): Promise<void> {
    await super.setup()
    General.addProxy(onSessionEnd)
  }
}

/** The exchange has ended the session. Further refusals of the same session find nobody signed in. */
function onSessionEnd(): void {
  const session = QVUserInfoManager.sharedInstance
  if (!session.isLogin) return
  void session.logout()
  QVNavigator.popToRoot()
  void QVModuleService.pushPage('qv_login', 'LoginPage')
}
