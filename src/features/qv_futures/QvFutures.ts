import { General } from 'qv_common/network/General'
import { QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import { FuturesCurrencyModel } from 'qv_trade_base/model/FuturesCurrencyModel'
import { FuturesFeeRatioModel } from 'qv_trade_base/model/FuturesFeeRatioModel'
import { FuturesMarginMaintain, FuturesMarginOpen } from 'qv_trade_base/model/FuturesMargin'
import { FuturesMarketModel } from 'qv_trade_base/model/FuturesMarketModel'
import { FuturesTickerModel } from 'qv_trade_base/model/FuturesTickerModel'

export class QvFutures extends QVFeatureModule {
  readonly moduleName = 'qv_futures'
  override readonly dbSchemes = [
    FuturesCurrencyModel,
    FuturesMarketModel,
    FuturesTickerModel,
    FuturesFeeRatioModel,
    FuturesMarginOpen,
    FuturesMarginMaintain,
  ]

  override readonly interfaces = { syncUser2Contract }
}

/** Gives the signed-in user a futures account and signs in there. Who asks only waits for the end. */
async function syncUser2Contract(): Promise<void> {
  const call = (method: string) => General.doRequest('vipContract', method, {}, () => true)
  await call('syncUser2Contract')
    .then(() => call('contractLoginAuth'))
    .catch(() => {})
}
