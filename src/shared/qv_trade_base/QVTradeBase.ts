import { reaction } from 'mobx'
import { QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import { tradeTypeText } from './model/QVMarketOptionalModel'
import { QVMarketOptionalModelEx } from './utils/QVMarketOptionalModelEx'
import { QVTransactionConfig } from './utils/QVTransactionConfig'

/** What all trading pages share. It opens no pages itself. */
export class QVTradeBase extends QVFeatureModule {
  readonly moduleName = 'qv_trade_base'

  override async setup(): Promise<void> {
    await super.setup()
    QVTransactionConfig.shareInstance.init()
    // Favourites are stored under the label of their kind, so they follow the language.
    for (const isFutures of [false, true])
      reaction(
        () => tradeTypeText(isFutures),
        (now, before) => void QVMarketOptionalModelEx.relabel(now, before),
      )
  }
}
