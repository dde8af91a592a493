import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { fromLinks, QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import { QVModuleService } from 'qv_module_service/QVModuleService'

const manager = async () => (await import('./common/KAppManager')).KAppManager

export class QVKApp extends QVFeatureModule {
  readonly moduleName = 'qv_kapp'

  override readonly interfaces = {
    openKApp: fromLinks(async (appId: unknown = ''): Promise<void> => {
      if (!QVUserInfoManager.sharedInstance.isLogin) return void QVModuleService.pushPage('qv_login', 'LoginPage')
      await (await manager()).openKAppById(String(appId))
    }, 'appId'),
    getKappList: async () => (await manager()).getKappList(),
  }
}
