import { pushPage } from 'qv_common/navigator/QVNavigator'
import { NotFound } from 'qv_module_service/NotFound'
import { fromLinks, QVFeatureModule } from 'qv_module_service/QVFeatureModule'

export class QVKApp extends QVFeatureModule {
  readonly moduleName = 'qv_kapp'

  override readonly interfaces = {
    openKApp: fromLinks(
      (_appId = ''): void => void pushPage('KAppWebView', () => <NotFound name="qv_kapp.KAppWebView" isPage />),
      'appId',
    ),
  }
}
