import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { General } from 'qv_common/network/General'
import { fromLinks, QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import { QVModuleService } from 'qv_module_service/QVModuleService'

const asSent = (data: unknown) => data

export class QVKApp extends QVFeatureModule {
  readonly moduleName = 'qv_kapp'

  override readonly interfaces = {
    openKApp: fromLinks(async (appId: unknown = ''): Promise<void> => {
      if (!QVUserInfoManager.sharedInstance.isLogin) return void QVModuleService.pushPage('qv_login', 'LoginPage')
      const { openKAppById } = await import('./common/KAppManager')
      await openKAppById(String(appId))
    }, 'appId'),
    getKappList: async () => (await General.ask('vip', 'kappList', {}, asSent)) ?? [],
  }
}
