import { done, or, record, text } from 'platform/read'
import type { Build } from 'qv_common/navigator/QVNavigator'
import { General } from 'qv_common/network/General'
import { fromLinks, type Given, QVFeatureModule } from 'qv_module_service/QVFeatureModule'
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
import { createElement } from 'react'
import type { HistoryParams } from './actions/openHistoryPage'
import { type AreaType, areaOfPath, areas } from './model/areas'
import { QvFuturesProvider } from './stores/QvFuturesProvider'

const given = or(text, undefined)
const tradePage = record({ currency: given, exchange: given, tradeType: given })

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
      (await import('./calls/FuturesConfigRemoteService')).getCurrencyList(contractType, area),

    /** Fresh prices of an area such as "usdt", or of one of its markets. Views read `futuresPrices`. */
    requestTickerBySymbols: (area = '', symbol?: string) => FuturesMarketRequest.getAllTickers(area, symbol),
    requestAllTicker: (symbol?: string) => FuturesMarketRequest.getAllTickers('usdt', symbol),
    requestMarkPrice: async (area = 'usdt') => (await publicService()).markPrice(area),
    requestSpotPrice: async () => (await publicService()).spotPrice(),

    /** The trading page, for the futures segment of the trading tab. */
    renderFuturesModule: async () => {
      const [{ ContractPage }, { futuresFamily }] = await Promise.all([
        import('./pages/trade/ContractPage'),
        import('./pages/trade/futuresFamily'),
      ])
      return createElement(ContractPage, { family: futuresFamily })
    },
    /** The market picker, for `showSidebarPage`. */
    getFuturesMarketChoicePage:
      (...options: [isDemo?: boolean, isWhiteList?: boolean, areaType?: string]): Build<FuturesMarketModel> =>
      async (close) =>
        (await import('./actions/pickers')).getFuturesMarketChoicePage(...options)(close),
    requestBalance: async (area: AreaType = 'U', currencyId?: string) =>
      (await import('./calls/FuturesFundRemoteService')).FuturesFundRemoteService.getBalance(areas[area], currencyId),
    requestAssetInfo: async (area: AreaType = 'U') =>
      (await import('./calls/FuturesFundRemoteService')).FuturesFundRemoteService.assetInfoEx(areas[area]),
    /** Of one market, or of all. */
    requestPositions: async (area: AreaType = 'U', symbol?: string) =>
      (await import('./calls/FuturesPositionsRemoteService')).FuturesPositionsRemoteService.getPositions(
        areas[area],
        symbol,
      ),

    /** What the chart page shows contracts with. */
    getKLineDataPresenterInterface: (): KLineDataPresenterInterface => ({
      family: 'futures',
      open: async (...market) => (await import('./actions/futuresMarkets')).openFuturesMarket(...market),
    }),
    /** Turns the contract sockets to an area. */
    webSocketSetup(area = 'usdt'): void {
      QvFuturesProvider.shareInstance.areaType = areaOfPath(area)
    },
  }

  override readonly pages = {
    /** The trading page. `tradeType` is "0" for a sale. */
    FuturesPage: fromLinks(async (params: Given<typeof tradePage> = {}) => {
      const { tradeType, ...market } = tradePage(params)
      const { navigateToFuturesPage } = await import('./actions/tradePages')
      navigateToFuturesPage({ ...market, side: tradeType === '0' ? 'sell' : 'buy' })
      return true
    }),
    FuturesHistoryPage: async (params: HistoryParams) =>
      (await import('./actions/openHistoryPage')).openHistoryPage(params),
  }

  override setupProvider(): Promise<void> {
    return QvFuturesProvider.shareInstance.setup()
  }
}

const publicService = async () => (await import('./calls/FuturesPublicRemoteService')).FuturesPublicRemoteService

/** Gives the signed-in user a futures account and signs in there. Who asks only waits for the end. */
async function syncUser2Contract(): Promise<void> {
  const call = (method: string) => General.doRequest('vipContract', method, {}, done)
  await call('syncUser2Contract')
    .then(() => call('contractLoginAuth'))
    .catch(() => {})
}
