import { PageState, page } from 'platform/PageState'
import { commonEventBus, HomeRefreshCompleteEvent } from 'qv_common/utils/EventBus'
import { knownMarkets, type Rows } from '../../stores/knownMarkets'
import { followPrices, isLost, reloadPrices } from '../../stores/prices'
import { QVHomeRankingListItemUtils } from '../../stores/QVHomeRankingListItemUtils'
import { QVHomeSimpleMarket } from './QVHomeSimpleMarket'

interface Props {
  markets: readonly { currencyType: string; exchangeType: string }[]
}

class QVHomeSimpleMarketListState extends PageState {
  constructor(private readonly props: Props) {
    super()
  }

  get rows(): Rows {
    const names = this.props.markets.map(({ currencyType, exchangeType }) => `${currencyType}_${exchangeType}`)
    return knownMarkets().named(names, 'spot')
  }

  override initState(): void {
    QVHomeRankingListItemUtils.readTickerDataFromCache()
    followPrices(this, { rows: () => this.rows })
    this.own(commonEventBus.on(HomeRefreshCompleteEvent, () => this.visible && void reloadPrices()))
  }
}

/** A few spot markets side by side, each with its last 24 hours. */
export const QVHomeSimpleMarketList = page(
  (props: Props) => new QVHomeSimpleMarketListState(props),
  ({ rows }) => (
    <div
      className={`flex justify-between px-16 pt-20 pb-16 transition-opacity duration-500 ${isLost(rows) ? 'opacity-50' : ''}`}
    >
      {rows.map((row) => (
        <QVHomeSimpleMarket key={row.symbol} row={row} />
      ))}
    </div>
  ),
)
