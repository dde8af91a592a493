import { observed } from 'platform/PageState'
import { spotSymbol } from 'qv_common/utils/spotSymbol'
import { QVSpotOptionalRequest } from 'qv_trade_base/common/QVSpotOptionalRequest'
import { spotPrices } from 'qv_trade_base/common/spotPrices'
import { type TransactionCategory, transactionCategoryText } from 'qv_trade_base/const/constant'
import { coinsOf, QVMarketOptionalModel } from 'qv_trade_base/model/QVMarketOptionalModel'
import { QVMarketPriceModel } from 'qv_trade_base/model/QVMarketPriceModel'
import type { QVTransPairsModel } from 'qv_trade_base/model/QVTransPairsModel'
import { QVTransPairsModelEx } from 'qv_trade_base/utils/database_api'
import { favourites } from 'qv_trade_base/utils/Favourites'
import { favouriteList, keptMarkets, type MarketChoice } from 'qv_trade_base/widgets/MarketChoice'
import { LocalData } from '../../stores/QVTransactionProvider'

type Pair = Pick<QVTransPairsModel, 'currencyType' | 'exchangeType'> & Partial<QVTransPairsModel>

function rowOf({ currencyType, exchangeType, leverMultiple }: Pair): QVMarketPriceModel {
  return QVMarketPriceModel.of({
    symbol: spotSymbol(currencyType, exchangeType),
    currencyName: currencyType,
    exchangeName: exchangeType,
    leverMultiple: String(leverMultiple ?? ''),
  })
}

/** The markets of a trading page: the favourites, and a list for each coin that pays. */
export function spotMarketChoice(
  category: TransactionCategory,
  onChoice: (market: QVMarketPriceModel) => void,
): MarketChoice<QVMarketPriceModel> {
  const { all, ...markets } = keptMarkets(async () =>
    (await QVTransPairsModelEx.getAllTransPairsByCategory(category)).map(rowOf),
  )
  /** One that is no longer offered keeps its place. */
  const favouriteRows = () => {
    const offered = new Map(all()?.map((row) => [row.symbol, row]))
    return (
      all() &&
      favourites().spot?.map((one) => {
        const [currencyType, exchangeType] = coinsOf(one.marketName)
        return offered.get(QVMarketOptionalModel.symbol(one)) ?? rowOf({ currencyType, exchangeType })
      })
    )
  }
  const favouriteArea = favouriteList(favouriteRows, QVSpotOptionalRequest.requestMarketOptionalList)
  const listOf = (area: string) => ({
    title: area,
    area,
    rows: () => all()?.filter(({ exchangeName }) => exchangeName === area),
  })
  /** They come with the markets, at the first start of all while the picker may be open. */
  const known = observed({ areas: LocalData.getTransArea() })
  return {
    ...markets,
    async load() {
      const hasMarkets = await markets.load()
      if (!known.areas.length) known.areas = LocalData.getTransArea()
      return hasMarkets && known.areas.length > 0
    },
    title: transactionCategoryText(category),
    get lists() {
      return [favouriteArea, ...known.areas.map(listOf)]
    },
    get first() {
      return known.areas.length ? 1 : 0
    },
    prices: spotPrices(),
    choose: (market) => onChoice({ ...market, currentPrice: spotPrices().of(market.symbol).last }),
  }
}
