import { stillHere } from 'qv_common/navigator/QVNavigator'
import { signedIn } from 'qv_common/utils/signedIn'
import { fromLinks, QVFeatureModule } from 'qv_module_service/QVFeatureModule'

const manager = async () => (await import('./actions/KAppManager')).KAppManager

export class QVKApp extends QVFeatureModule {
  readonly moduleName = 'qv_kapp'

  override readonly interfaces = {
    openKApp: fromLinks(
      signedIn(async (appId: unknown = '') => {
        const isHere = stillHere()
        return (await manager()).openKAppById(String(appId), isHere)
      }),
      'appId',
    ),
    getKappList: async () => (await manager()).getKappList(),
  }
}
