import { type Build, pushPage, showSidebarPage } from 'qv_common/navigator/QVNavigator'
import type { TransactionCategory } from 'qv_trade_base/const/constant'
import type { QVMarketPriceModel } from 'qv_trade_base/model/QVMarketPriceModel'
import type { CrossCurrencySearchResult } from './QVCrossCurrencySearchPage'
import type { MarketSearchResult } from './QVMarketSearchPage'

// Each ends with what the user has picked, or with nothing when they turn away.

/** The market picker, to be opened as a side panel. */
export const getMarketChoicePage =
  (category: TransactionCategory): Build<QVMarketPriceModel> =>
  async (close) => {
    const { QVMarketChoicePage } = await import('./QVMarketChoicePage')
    return <QVMarketChoicePage category={category} onChoice={close} />
  }

export const chooseMarket = (category: TransactionCategory) =>
  showSidebarPage('QVMarketChoicePage', getMarketChoicePage(category))

/** Picks the market by which a list is filtered, or all of them. */
export const searchMarket = (category: TransactionCategory) =>
  pushPage<MarketSearchResult>('QVMarketSearchPage', async (close) => {
    const { QVMarketSearchPage } = await import('./QVMarketSearchPage')
    return <QVMarketSearchPage category={category} onChoice={close} />
  })

/** Picks a coin of the cross margin account, or all. */
export const searchCrossCurrency = () =>
  pushPage<CrossCurrencySearchResult>('QVCrossCurrencySearchPage', async (close) => {
    const { QVCrossCurrencySearchPage } = await import('./QVCrossCurrencySearchPage')
    return <QVCrossCurrencySearchPage onChoice={close} />
  })
