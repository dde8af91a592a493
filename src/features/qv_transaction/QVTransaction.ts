import { QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import { QVPlatformSetModel } from 'qv_trade_base/model/QVPlatformSetModel'
import { QVTickerDataModel } from 'qv_trade_base/model/QVTickerDataModel'
import { QVTransPairsModel } from 'qv_trade_base/model/QVTransPairsModel'

export class QVTransaction extends QVFeatureModule {
  readonly moduleName = 'qv_transaction'
  override readonly dbSchemes = [QVPlatformSetModel, QVTransPairsModel, QVTickerDataModel]
}
