import { FuturesOptionalRequest } from 'qv_trade_base/common/FuturesOptionalRequest'
import { futuresPrices } from 'qv_trade_base/common/futuresPrices'
import { FuturesMarketModel } from 'qv_trade_base/model/FuturesMarketModel'
import { marketCoins } from 'qv_trade_base/model/marketCoins'
import { favourites } from 'qv_trade_base/utils/Favourites'
import { FuturesMarketModelEx } from 'qv_trade_base/utils/futures_database_api'
import { favouriteList, keptMarkets, type MarketChoice, type PickerMarket } from 'qv_trade_base/widgets/MarketChoice'
import { localized } from '../../assets/localized'
import { areas } from '../../model/areas'
import { QvDiffProvider } from '../../stores/QvDiffProvider'

interface FuturesRow extends PickerMarket {
  market: FuturesMarketModel
}

/** The markets of an area. The competition is about those of the USDT area. */
export function futuresMarketChoice(
  { isWhiteList, areaType }: { isWhiteList: boolean; areaType: string },
  onChoice: (market: FuturesMarketModel) => void,
): MarketChoice<FuturesRow> {
  const isDq = areaType === areas.DQ.picker
  const { path, account } = isDq ? areas.DQ : areas.U
  const rowOf = (market: FuturesMarketModel): FuturesRow => ({
    market,
    symbol: market.symbol,
    currencyName: market.sellerCurrencyName.toUpperCase(),
    exchangeName: market.buyerCurrencyName.toUpperCase(),
    tag: market.isSupportMixMargin ? localized('混合') : isDq ? undefined : localized('U本位'),
    note: localized('永续'),
  })
  const { all, ...markets } = keptMarkets(async () => {
    const listed = await FuturesMarketModelEx.getAllMarketPairs({
      category: Number(account),
      isWhite: isWhiteList ? 1 : 0,
    })
    return listed.filter((market) => !FuturesMarketModel.isDemo(market)).map(rowOf)
  })
  const favouriteRows = () => {
    const offered = all()?.filter(({ market }) => !market.onlyWhitelistVisible)
    return (
      offered &&
      favourites().futures?.flatMap(({ marketName }) => offered.find(({ symbol }) => symbol === marketName) ?? [])
    )
  }
  return {
    ...markets,
    title: localized(isDq ? 'DQ本位合约' : 'U本位合约'),
    lists: [
      favouriteList(favouriteRows, () => FuturesOptionalRequest.requestMarketOptionalList({ currencyType: path })),
      { title: localized('全部'), rows: all, area: path },
    ],
    first: 1,
    prices: futuresPrices(),
    choose: ({ market }) => onChoice(market),
  }
}

const diffRow = (symbol: string): PickerMarket => ({
  symbol,
  ...marketCoins(symbol.toUpperCase()),
  note: localized('差价'),
})

/** The markets of the second contract, by their kinds. */
export function diffMarketChoice(onChoice: (symbol: string) => void): MarketChoice {
  const { symbolTypes, requestSymbolTypes } = QvDiffProvider.shareInstance
  const all = () => symbolTypes.value?.flatMap(({ symbols }) => symbols.map(diffRow))
  return {
    title: localized('差价合约'),
    get lists() {
      const kinds = symbolTypes.value?.map(({ kindName, symbols }) => ({
        title: kindName,
        rows: () => symbols.map(diffRow),
      }))
      return [{ title: localized('全部'), rows: all }, ...(kinds ?? [])]
    },
    first: symbolTypes.value?.length ? 1 : 0,
    search: (word) => all()?.filter(({ symbol }) => symbol.toUpperCase().includes(word.trim().toUpperCase())),
    load: requestSymbolTypes,
    asked: symbolTypes,
    choose: ({ symbol }) => onChoice(symbol),
  }
}
