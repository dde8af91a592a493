import { page } from 'platform/PageState'
import { Search, SearchRows } from 'qv_common/widgets/SearchRows'
import type { TransactionCategory } from 'qv_trade_base/const/constant'
import { QVTransPairsModelEx } from 'qv_trade_base/utils/database_api'
import { localized } from '../../assets/localized'

/** Two empty texts stand for all pairs. */
export interface MarketSearchResult {
  currency: string
  exchange: string
}

interface Props {
  category: TransactionCategory
  close: (result?: MarketSearchResult) => void
}

/** Picks a market by which a list is filtered, or all of them. */
export const QVMarketSearchPage = page(
  ({ category }: Props) => new Search((word) => QVTransPairsModelEx.getTransPairsBySearch(word, { category })),
  (search, { close }) => (
    <SearchRows
      search={search}
      hintText={localized('搜索币对')}
      title={localized('trading_pairs')}
      label={(pair) => `${pair.currencyType} / ${pair.exchangeType}`}
      onChoice={(pair) => close({ currency: pair?.currencyType ?? '', exchange: pair?.exchangeType ?? '' })}
    />
  ),
)
