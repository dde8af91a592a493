import { QVFeatureModule } from 'qv_module_service/QVFeatureModule'

export class QVFinance extends QVFeatureModule {
  readonly moduleName = 'qv_finance'

  override readonly interfaces = {
    /** The address of a coin's picture, where one is known. */
    getCurrencyImage: async (_currency: string): Promise<string | undefined> => undefined,
  }
}
