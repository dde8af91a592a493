import { reaction } from 'mobx'
import { or, record, text } from 'platform/read'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { fromLinks, type Given, QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import { requestTickerData, requestTickers } from 'qv_trade_base/common/spotTickers'
import type { TransactionCategory } from 'qv_trade_base/const/constant'
import { QVPlatformSetModel } from 'qv_trade_base/model/QVPlatformSetModel'
import { QVTickerDataModel } from 'qv_trade_base/model/QVTickerDataModel'
import { QVTransPairsModel } from 'qv_trade_base/model/QVTransPairsModel'
import { QVTickerDataModelEx, QVTransPairsModelEx } from 'qv_trade_base/utils/database_api'
import { createElement } from 'react'
import { openKLinePage, spotPresenter } from './actions/openKLinePage'
import { getMarketChoicePage } from './actions/pickers'
import { navigateToTradePage, showSegment } from './actions/tradePage'
import { categoryOf } from './model/accountCodes'
import { openPriceRemindPage } from './openPages'
import { LocalData, QVTransactionProvider } from './stores/QVTransactionProvider'

const given = or(text, undefined)
const tradePage = record({ currency: given, exchange: given, type: given, tradeType: given })

/** Spot trading as the other modules see it. */
export class QVTransaction extends QVFeatureModule {
  readonly moduleName = 'qv_transaction'
  override readonly dbSchemes = [QVPlatformSetModel, QVTransPairsModel, QVTickerDataModel]

  override readonly interfaces = {
    /** An area holds the markets in which one coin pays; it has that coin's name. */
    getAreaList: async () => LocalData.getTransArea(),
    getLocalMarketList: (area?: string) =>
      area === undefined ? QVTransPairsModelEx.getAllTransPairs() : QVTransPairsModelEx.getTransPairsByArea(area),
    /** Fresh prices: of an area, or without one of a market. */
    requestTickerData: (area = '', currency = '', exchange = '') =>
      area ? requestTickers(area) : requestTickerData({ currency, exchange }),
    getLocalTickerData: (area?: string) =>
      area === undefined ? QVTickerDataModelEx.getAllTickerData() : QVTickerDataModelEx.getTickerData(area),
    requestTickerDataBySymbols: (symbols: readonly string[]) => requestTickerData({ symbols }),
    /** The market picker, for `showSidebarPage`. */
    getMarketChoicePage: (category: TransactionCategory = 'spot') => getMarketChoicePage(category),
    /** A coin's markets with their prices. A tap opens one for trading, from the account of that code. */
    getMarketGridView: async (currency?: string, type?: string) => {
      const { QVMarketGridView } = await import('./widgets/QVMarketGridView')
      return createElement(QVMarketGridView, { key: currency, currency, type: categoryOf(type) })
    },
    /** Brings the user to the futures, a segment of the trading tab. */
    showFutures: () => showSegment('futures'),
    /** What the chart page shows spot markets with. */
    getKLineDataPresenterInterface: () => spotPresenter,
  }

  override readonly pages = {
    /** `type` is the code of an account, `tradeType` "0" for a sale. */
    TradePage: fromLinks(async (params: Given<typeof tradePage> = {}) => {
      const { type, tradeType, currency, exchange } = tradePage(params)
      await navigateToTradePage({
        currency: currency?.toUpperCase(),
        exchange: exchange?.toUpperCase(),
        category: categoryOf(type),
        tradeType: tradeType === '0' ? 'sell' : 'buy',
      })
      return true
    }),
    PriceRemindPage: (market: { currency: string; exchange: string }) => openPriceRemindPage(market),
    /** The chart page, for the markets of any family. */
    KLinePage: openKLinePage,
    Fiat: async () => {
      showSegment('fiat')
      return true
    },
  }

  override setupProvider(): void {
    const provider = QVTransactionProvider.shareInstance
    void provider.setup()
    reaction(
      () => QVUserInfoManager.sharedInstance.userId,
      // Who may trade a coin from the start of its launch stands in the list.
      (user) => user && void provider.setup(),
    )
  }
}
