import { or, record, text } from 'platform/read'
import type { Build } from 'qv_common/navigator/QVNavigator'
import { fromLinks, type Given, QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import type { KLineDataPresenterInterface } from 'qv_trade_base/kline/KLineSource'
import { createElement } from 'react'
import type { HistoryParams } from './actions/openHistoryPage'
import type { FuturesMarginMode } from './model/constant'

const given = or(text, undefined)
const tradePage = record({ currency: given, exchange: given, tradeType: given })

const service = async () => (await import('./calls/DiffContractRemoteService')).DiffContractRemoteService

/** The second contract as the other modules see it. */
export class QvDiff extends QVFeatureModule {
  readonly moduleName = 'qv_diff'

  override readonly interfaces = {
    /** The trading page, for the contracts tab. */
    renderDiffModule: async () => {
      const [{ ContractPage }, { diffFamily }] = await Promise.all([
        import('./pages/trade/ContractPage'),
        import('./pages/trade/diffFamily'),
      ])
      // Nothing stands above it that keeps clear of the phone's own bar.
      return createElement(
        'div',
        { className: 'h-full bg-dark02 pt-[env(safe-area-inset-top)]' },
        createElement(ContractPage, { family: diffFamily }),
      )
    },
    /** The market picker, for `showSidebarPage`. It ends with a symbol such as BTC_USDT. */
    getDiffMarketChoicePage: (): Build<string> => async (close) =>
      (await import('./actions/pickers')).getDiffMarketChoicePage()(close),
    requestBalance: async () => (await service()).accountBalance(),
    requestAssetList: async () => (await service()).accountAsset(),
    /** Of one margin mode. */
    requestPositions: async (margin: FuturesMarginMode) => (await service()).orderList(margin),

    /** What the chart page shows its markets with. */
    getKLineDataPresenterInterface: (): KLineDataPresenterInterface => ({
      family: 'diff',
      open: async (currency, exchange) => (await import('./actions/diffMarkets')).openDiffMarket(currency, exchange),
    }),
  }

  override readonly pages = {
    /** The trading page. `tradeType` is "0" for a sale. */
    DiffPage: fromLinks(async (params: Given<typeof tradePage> = {}) => {
      const { tradeType, ...market } = tradePage(params)
      const { navigateToDiffPage } = await import('./actions/tradePages')
      navigateToDiffPage({ ...market, side: tradeType === '0' ? 'sell' : 'buy' })
      return true
    }),
    DiffHistoryPage: async (params: HistoryParams) =>
      (await import('./actions/openHistoryPage')).openHistoryPage({ ...params, type: 2 }),
  }

  override async setupProvider(): Promise<void> {
    await (await import('./stores/QvDiffProvider')).QvDiffProvider.shareInstance.setup()
  }
}
