import { QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import { followCurrencyData, getCurrencyImage } from './common/currencyData'
import { getCrossLeverCurrencyInfo, getIsolatedLeverCurrencyInfo } from './common/LeverInfo'
import { getSpotCurrencyInfo } from './common/SpotInfo'

export class QVFinance extends QVFeatureModule {
  readonly moduleName = 'qv_finance'

  override readonly interfaces = {
    getSpotCurrencyInfo,
    getIsolatedLeverCurrencyInfo,
    getCrossLeverCurrencyInfo,
    getCurrencyImage,
  }

  override setupProvider(): void {
    followCurrencyData()
  }
}
