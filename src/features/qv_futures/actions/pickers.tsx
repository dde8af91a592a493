import { type Build, showSidebarPage } from 'qv_common/navigator/QVNavigator'
import type { FuturesMarketModel } from 'qv_trade_base/model/FuturesMarketModel'

// Each ends with what the user has picked, or with nothing when they turn away.

const pickerParts = () =>
  Promise.all([import('qv_trade_base/widgets/MarketPicker'), import('../pages/marketSearch/marketChoices')])

/** The market picker of the futures, to be opened as a side panel. */
export const getFuturesMarketChoicePage =
  (_isDemo = false, isWhiteList = false, areaType = '0'): Build<FuturesMarketModel> =>
  async (close) => {
    const [{ MarketPicker }, { futuresMarketChoice }] = await pickerParts()
    return <MarketPicker choice={futuresMarketChoice({ isWhiteList, areaType }, close)} />
  }

export const chooseFuturesMarket = (areaType: string, { isWhiteList = false } = {}) =>
  showSidebarPage('FuturesMarketChoicePage', getFuturesMarketChoicePage(false, isWhiteList, areaType))

/** That of the second contract. It ends with a symbol such as BTC_USDT. */
export const getDiffMarketChoicePage = (): Build<string> => async (close) => {
  const [{ MarketPicker }, { diffMarketChoice }] = await pickerParts()
  return <MarketPicker choice={diffMarketChoice(close)} />
}

export const chooseDiffMarket = () => showSidebarPage('DiffMarketChoicePage', getDiffMarketChoicePage())
