import { reaction } from 'mobx'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import { FuturesOptionalRequest } from './common/FuturesOptionalRequest'
import { QVSpotOptionalRequest } from './common/QVSpotOptionalRequest'
import { QVMarketOptionalModel, tradeTypeText } from './model/QVMarketOptionalModel'
import { QVMarketOptionalModelEx } from './utils/QVMarketOptionalModelEx'
import { QVTransactionConfig } from './utils/QVTransactionConfig'

/** What all trading pages share. It opens no pages itself. */
export class QVTradeBase extends QVFeatureModule {
  readonly moduleName = 'qv_trade_base'
  override readonly dbSchemes = [QVMarketOptionalModel]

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

  /** The favourites of whoever is signed in are at hand before a view asks for them. */
  override setupProvider(): void {
    reaction(
      () => QVUserInfoManager.sharedInstance.userId,
      (userId) => {
        if (!userId) return
        void QVSpotOptionalRequest.requestMarketOptionalList()
        for (const currencyType of ['usdt', 'dq'])
          void FuturesOptionalRequest.requestMarketOptionalList({ currencyType })
      },
      { fireImmediately: true },
    )
  }
}
