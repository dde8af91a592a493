import { General } from 'qv_common/network/General'
import { QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import { FuturesMarketRequest } from 'qv_trade_base/common/FuturesMarketRequest'
import type { KLineDataPresenterInterface } from 'qv_trade_base/kline/KLineSource'
import { FuturesCurrencyModel } from 'qv_trade_base/model/FuturesCurrencyModel'
import { FuturesFeeRatioModel } from 'qv_trade_base/model/FuturesFeeRatioModel'
import { FuturesMarginMaintain, FuturesMarginOpen } from 'qv_trade_base/model/FuturesMargin'
import { FuturesMarketModel } from 'qv_trade_base/model/FuturesMarketModel'
import { FuturesTickerModel } from 'qv_trade_base/model/FuturesTickerModel'
import {
  FuturesCurrencyModelEx,
  FuturesMarginMaintainEx,
  FuturesMarginOpenEx,
  FuturesMarketModelEx,
  FuturesTickerModelEx,
} from 'qv_trade_base/utils/futures_database_api'
import { areaOfPath } from './common/areas'
import { QvFuturesProvider } from './common/QvFuturesProvider'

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

  override readonly interfaces = {
    syncUser2Contract,

    getLocalMarketList: () => FuturesMarketModelEx.getAllMarketPairs(),
    getLocalMarketBySearch: (search = '') => FuturesMarketModelEx.getMarketPairsBySearch(search),
    getLocalCurrencytList: () => FuturesCurrencyModelEx.getAllCurrencyData(),
    getLocalCurrencytById: (id: number) => FuturesCurrencyModelEx.getCurrencyData(id),
    getCurrencyDataForCoinName: (showName: string) => FuturesCurrencyModelEx.getCurrencyDataForCoinName(showName),
    getLocalTickerList: () => FuturesTickerModelEx.getAllTickerData(),
    getLocalTickerBySymbol: (symbol: string) => FuturesTickerModelEx.getTickerData(symbol),
    getLocalMarginOpen: () => FuturesMarginOpenEx.getAllMarginOpen(),
    getLocalMarginMaintain: () => FuturesMarginMaintainEx.getAllMarginMaintain(),
    getCurrencyList: async (contractType?: number, area = '') =>
      (await import('./common/FuturesConfigRemoteService')).getCurrencyList(contractType, area),

    /** Fresh prices of an area such as "usdt", or of one of its markets. Views read `futuresPrices`. */
    requestTickerBySymbols: (area = '', symbol?: string) => FuturesMarketRequest.getAllTickers(area, symbol),
    requestAllTicker: (symbol?: string) => FuturesMarketRequest.getAllTickers('usdt', symbol),
    requestMarkPrice: async (area = 'usdt') => (await publicService()).markPrice(area),
    requestSpotPrice: async () => (await publicService()).spotPrice(),

    /** What the chart page shows contracts with. */
    getKLineDataPresenterInterface: (): KLineDataPresenterInterface => ({
      family: 'futures',
      open: async (...market) => (await import('./data/futuresMarkets')).openFuturesMarket(...market),
    }),
    /** Turns the contract sockets to an area. */
    webSocketSetup(area = 'usdt'): void {
      QvFuturesProvider.shareInstance.areaType = areaOfPath(area)
    },
  }

  override setupProvider(): Promise<void> {
    return QvFuturesProvider.shareInstance.setup()
  }
}

const publicService = async () => (await import('./common/FuturesPublicRemoteService')).FuturesPublicRemoteService

/** Gives the signed-in user a futures account and signs in there. Who asks only waits for the end. */
async function syncUser2Contract(): Promise<void> {
  const call = (method: string) => General.doRequest('vipContract', method, {}, () => true)
  await call('syncUser2Contract')
    .then(() => call('contractLoginAuth'))
    .catch(() => {})
}
