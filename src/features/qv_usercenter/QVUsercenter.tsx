import { NotFound } from 'qv_module_service/NotFound'
import { QVFeatureModule } from 'qv_module_service/QVFeatureModule'

export class QVUsercenter extends QVFeatureModule {
  readonly moduleName = 'qv_usercenter'

  /** Screens that a further window starts with. */
  override readonly interfaces = {
    showBiometricsUnlock: () => <NotFound name="qv_usercenter.BiometricsUnlock" />,
    showQVUserCenterSafeCenterPage: () => <NotFound name="qv_usercenter.QVUserCenterSafeCenterPage" />,
  }
}
