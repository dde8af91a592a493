import { QVFeatureModule } from 'qv_module_service/QVFeatureModule'

export class QVMarket extends QVFeatureModule {
  readonly moduleName = 'qv_market'
}
