import { reaction } from 'mobx'
import { PageState, page } from 'platform/PageState'
import { SearchRows } from 'qv_common/widgets/SearchRows'
import { TextController } from 'qv_common/widgets/TextController'
import type { FuturesMarketModel } from 'qv_trade_base/model/FuturesMarketModel'
import { FuturesMarketModelEx } from 'qv_trade_base/utils/futures_database_api'
import { localized } from '../common/localized'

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
  onChoice: (result: MarketSearchResult) => void
}

class MarketSearchState extends PageState {
  readonly controller = new TextController()
  marketList?: readonly FuturesMarketModel[] = undefined

  constructor(private readonly props: Props) {
    super()
  }

  override initState(): void {
    this.own(
      reaction(
        () => this.controller.text,
        (word) => void this.reloadData(word),
        { fireImmediately: true },
      ),
    )
  }

  private async reloadData(word: string): Promise<void> {
    const { futuresAccountType } = this.props
    const found = await FuturesMarketModelEx.getMarketPairsBySearch(word, { category: Number(futuresAccountType) })
    // More may have been typed meanwhile.
    if (word === this.controller.text) this.marketList = found
  }
}

/** Picks the market by which contract records are filtered. */
export const QVMarketSearchPage = page(
  (props: Props) => new MarketSearchState(props),
  (page, { showAll, onChoice }) => (
    <SearchRows
      controller={page.controller}
      hintText={localized('搜索市场')}
      title={localized('市场列表')}
      rows={page.marketList}
      withoutAll={!showAll}
      label={(one) => `${one.sellerCurrencyName.toUpperCase()} / ${one.buyerCurrencyName.toUpperCase()}`}
      onChoice={(one) =>
        onChoice({
          currency: one?.sellerCurrencyName.toUpperCase() ?? '',
          exchange: one?.buyerCurrencyName.toUpperCase() ?? '',
        })
      }
    />
  ),
)
