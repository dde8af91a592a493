import { QVFeatureModule } from 'qv_module_service/QVFeatureModule'

export class QVHome extends QVFeatureModule {
  readonly moduleName = 'qv_home'
}
