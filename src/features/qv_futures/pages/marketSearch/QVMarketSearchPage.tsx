import { page } from 'platform/PageState'
import { Search, SearchRows } from 'qv_common/widgets/SearchRows'
import { FuturesMarketModelEx } from 'qv_trade_base/utils/futures_database_api'
import { localized } from '../../assets/localized'

/** Two empty texts stand for all markets. */
export interface MarketSearchResult {
  currency: string
  exchange: string
}

interface Props {
  /** Also offers all markets at once. */
  showAll: boolean
  /** "1" USDT, "2" DQ, "3" coin: only markets of this kind are listed. */
  futuresAccountType: string
  close: (result?: MarketSearchResult) => void
}

/** Picks the market by which contract records are filtered. */
export const QVMarketSearchPage = page(
  ({ futuresAccountType }: Props) =>
    new Search((word) => FuturesMarketModelEx.getMarketPairsBySearch(word, { category: Number(futuresAccountType) })),
  (search, { showAll, close }) => (
    <SearchRows
      search={search}
      hintText={localized('搜索市场')}
      title={localized('市场列表')}
      withoutAll={!showAll}
      label={(one) => `${one.sellerCurrencyName.toUpperCase()} / ${one.buyerCurrencyName.toUpperCase()}`}
      onChoice={(one) =>
        close({
          currency: one?.sellerCurrencyName.toUpperCase() ?? '',
          exchange: one?.buyerCurrencyName.toUpperCase() ?? '',
        })
      }
    />
  ),
)
