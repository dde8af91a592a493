import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { type Build, pushPage } from 'qv_common/navigator/QVNavigator'
import { FuturesOptionalRequest } from 'qv_trade_base/common/FuturesOptionalRequest'
import { futuresPrices } from 'qv_trade_base/common/futuresPrices'
import { FuturesMarketModel } from 'qv_trade_base/model/FuturesMarketModel'
import { marketCoins } from 'qv_trade_base/model/marketCoins'
import { favourites } from 'qv_trade_base/utils/Favourites'
import { FuturesMarketModelEx } from 'qv_trade_base/utils/futures_database_api'
import type { MarketChoice, PickerMarket } from 'qv_trade_base/widgets/MarketPicker'
import { localized } from '../common/localized'
import { QvDiffProvider } from '../common/QvDiffProvider'
import { diffPrices } from '../data/diffPrices'
import type { MarketSearchResult } from './QVMarketSearchPage'

// Each ends with what the user has picked, or with nothing when they turn away.

/** Picks the market by which records are filtered. */
export const searchMarket = (futuresAccountType: string, showAll: boolean) =>
  pushPage<MarketSearchResult>('QVMarketSearchPage', async (close) => {
    const { QVMarketSearchPage } = await import('./QVMarketSearchPage')
    return <QVMarketSearchPage {...{ futuresAccountType, showAll }} onChoice={close} />
  })

const rowOf = (market: FuturesMarketModel): PickerMarket => ({
  symbol: market.symbol,
  currency: market.sellerCurrencyName.toUpperCase(),
  exchange: market.buyerCurrencyName.toUpperCase(),
  tag: localized(market.isSupportMixMargin ? '混合' : 'U本位'),
  note: localized('永续'),
})

/** The picker of the futures back end, for `showSidebarPage`. The competition's code shows the USDT area's markets. */
export const getFuturesMarketChoicePage =
  (_isDemo = false, isWhiteList = false, areaType = '0'): Build<FuturesMarketModel> =>
  async (close) => {
    const isDq = areaType === '3'
    const currencyType = isDq ? 'dq' : 'usdt'
    const [{ MarketPicker }, listed] = await Promise.all([
      import('qv_trade_base/widgets/MarketPicker'),
      FuturesMarketModelEx.getAllMarketPairs({ category: isDq ? 2 : 1, isWhite: isWhiteList ? 1 : 0 }),
    ])
    const markets = listed.filter((market) => !FuturesMarketModel.isDemo(market))
    const all = markets.map(rowOf)
    const favouriteRows = () =>
      favourites().futures?.flatMap(({ marketName }) => all.find(({ symbol }) => symbol === marketName) ?? [])
    const holds = (word: string) => (name: string) => name.includes(word.toUpperCase())
    const choice: MarketChoice = {
      title: localized(isDq ? 'DQ本位合约' : 'U本位合约'),
      searchHint: localized('搜索'),
      lists: [
        { title: localized('自选'), rows: favouriteRows },
        { title: localized('全部'), rows: () => all },
      ],
      first: 1,
      search: (word) => all.filter(({ currency, exchange }) => [currency, exchange].some(holds(word))),
      load: async () =>
        !QVUserInfoManager.sharedInstance.isLogin ||
        !!(await FuturesOptionalRequest.requestMarketOptionalList({ currencyType })),
      prices: futuresPrices(),
      area: currencyType,
    }
    return (
      <MarketPicker choice={choice} onChoice={({ symbol }) => close(markets.find((one) => one.symbol === symbol))} />
    )
  }

/** The picker of the second contract: it ends with a symbol such as BTC_USDT. */
export const getDiffMarketChoicePage = (): Build<string> => async (close) => {
  const { MarketPicker } = await import('qv_trade_base/widgets/MarketPicker')
  const kinds = QvDiffProvider.shareInstance.symbolTypes
  const rowsOf = (symbols: readonly string[]) =>
    symbols.map((symbol) => {
      const { currencyName, exchangeName } = marketCoins(symbol.toUpperCase())
      return { symbol, currency: currencyName, exchange: exchangeName, note: localized('差价') }
    })
  const all = rowsOf(kinds.flatMap(({ symbols }) => symbols))
  const choice: MarketChoice = {
    title: localized('差价合约'),
    searchHint: localized('搜索'),
    lists: [
      { title: localized('全部'), rows: () => all },
      ...kinds.map(({ kindName, symbols }) => ({ title: kindName, rows: () => rowsOf(symbols) })),
    ],
    first: kinds.length ? 1 : 0,
    search: (word) => all.filter(({ symbol }) => symbol.includes(word.toUpperCase())),
    prices: diffPrices(),
  }
  return <MarketPicker choice={choice} onChoice={({ symbol }) => close(symbol)} />
}
