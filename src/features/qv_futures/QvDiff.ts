import { QVFeatureModule } from 'qv_module_service/QVFeatureModule'

export class QvDiff extends QVFeatureModule {
  readonly moduleName = 'qv_diff'
}
