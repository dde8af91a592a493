import { QVFeatureModule } from 'qv_module_service/QVFeatureModule'

export class QVOTC extends QVFeatureModule {
  readonly moduleName = 'qv_otc'
}
