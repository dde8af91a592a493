import { reaction } from 'mobx'
import { PageState, page } from 'platform/PageState'
import { SearchRows } from 'qv_common/widgets/SearchRows'
import { TextController } from 'qv_common/widgets/TextController'
import type { TransactionCategory } from 'qv_trade_base/const/constant'
import type { QVTransPairsModel } from 'qv_trade_base/model/QVTransPairsModel'
import { QVTransPairsModelEx } from 'qv_trade_base/utils/database_api'
import { localized } from '../common/localized'

/** Two empty texts stand for all pairs. */
export interface MarketSearchResult {
  currency: string
  exchange: string
}

interface Props {
  category: TransactionCategory
  close: (result?: MarketSearchResult) => void
}

export class QVMarketSearchPageState extends PageState {
  readonly searchInputController = new TextController()
  results: readonly QVTransPairsModel[] | undefined = undefined

  constructor(private readonly category: TransactionCategory) {
    super()
  }

  override initState(): void {
    const search = (keyword: string) => void this.search(keyword)
    this.own(reaction(() => this.searchInputController.text, search, { fireImmediately: true }))
  }

  private async search(keyword: string): Promise<void> {
    const pairs = await QVTransPairsModelEx.getTransPairsBySearch(keyword, { category: this.category })
    // More may have been typed meanwhile.
    if (keyword === this.searchInputController.text) this.results = pairs
  }
}

/** Picks a market by which a list is filtered, or all of them. */
export const QVMarketSearchPage = page(
  ({ category }: Props) => new QVMarketSearchPageState(category),
  (page, { close }) => (
    <SearchRows
      controller={page.searchInputController}
      hintText={localized('搜索币对')}
      title={localized('trading_pairs')}
      rows={page.results}
      label={(pair) => `${pair.currencyType} / ${pair.exchangeType}`}
      onChoice={(pair) => close({ currency: pair?.currencyType ?? '', exchange: pair?.exchangeType ?? '' })}
    />
  ),
)
