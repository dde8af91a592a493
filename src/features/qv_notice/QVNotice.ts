import { QVFeatureModule } from 'qv_module_service/QVFeatureModule'

export class QVNotice extends QVFeatureModule {
  readonly moduleName = 'qv_notice'

  override readonly interfaces = {
    fetchNewestNotice: async (): Promise<void> => {},
  }
}
