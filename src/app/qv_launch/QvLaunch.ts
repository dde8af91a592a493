import { QVFeatureModule } from 'qv_module_service/QVFeatureModule'

export class QvLaunch extends QVFeatureModule {
  readonly moduleName = 'qv_launch'
}
