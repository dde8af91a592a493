import { type Build, showSidebarPage } from 'qv_common/navigator/QVNavigator'
import type { TransactionCategory } from 'qv_trade_base/const/constant'
import type { QVMarketPriceModel } from 'qv_trade_base/model/QVMarketPriceModel'
import { openMarketSearchPage } from '../openPages'

// Each ends with what the user has picked, or with nothing when they turn away.

/** The market picker, to be opened as a side panel. */
export const getMarketChoicePage =
  (category: TransactionCategory): Build<QVMarketPriceModel> =>
  async (close) => {
    const [{ MarketPicker }, { spotMarketChoice }] = await Promise.all([
      import('qv_trade_base/widgets/MarketPicker'),
      import('../pages/marketSearch/spotMarketChoice'),
    ])
    return <MarketPicker choice={spotMarketChoice(category, close)} />
  }

export const chooseMarket = (category: TransactionCategory) =>
  showSidebarPage('QVMarketChoicePage', getMarketChoicePage(category))

/** Picks the market by which a list is filtered, or all of them. */
export const searchMarket = (category: TransactionCategory) => openMarketSearchPage({ category })
