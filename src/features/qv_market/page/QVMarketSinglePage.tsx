import { PageState, page } from 'platform/PageState'
import { CommonStateView } from 'qv_common/widgets/CommonStateView'
import { WindowedRows } from 'qv_common/widgets/PagedListView'
import { QVESmartRefresher } from 'qv_common/widgets/QVESmartRefresher'
import { OfflineNote } from 'qv_trade_base/widgets/OfflineNote'
import { localized } from '../common/localized'
import type { MarketArea } from '../utils/areas'
import type { Rows } from '../utils/knownMarkets'
import { followPrices, isLost, reloadPrices } from '../utils/prices'
import { QVHomeRankingListItemUtils as cache } from '../utils/QVHomeRankingListItemUtils'
import { sorted } from '../utils/sort'
import { QVMarketPriceItemWidget } from '../widget/QVMarketPriceItemWidget'
import { QVMarketPriceZonesItemWidget } from '../widget/QVMarketPriceZonesItemWidget'
import type { QVMarketModulePageState } from './QVMarketModulePageState'

interface Props {
  module: QVMarketModulePageState
  index: number
}

export class QVMarketSinglePageState extends PageState {
  constructor(
    readonly module: QVMarketModulePageState,
    private readonly index: number,
  ) {
    super()
  }

  private get area(): MarketArea | undefined {
    return this.module.areas[this.index]
  }
  get rows(): Rows | undefined {
    return this.area?.rows && sorted(this.area.rows, this.module.sort)
  }

  override initState(): void {
    const { type } = this.module
    const name = this.area?.name ?? ''
    if (type !== 'futures') {
      cache.readMarketSpotPageNameFromCache(name)
      this.whileVisible(
        () => [],
        () => () => cache.saveMarketSpotPageNameToCache(this.area?.rows ?? [], name),
      )
    }
    followPrices(this, {
      // Reading hundreds of prices would hold up the page while it slides in.
      rows: () => (this.wasFullyVisible ? this.area?.rows : undefined),
      area: () => (type === 'spot' || type === 'futures' ? name : undefined),
    })
  }
}

/** One list of markets with live prices. */
export const QVMarketSinglePage = page(
  ({ module, index }: Props) => new QVMarketSinglePageState(module, index),
  ({ module: { type }, rows }) => (
    <div className="relative h-full">
      <CommonStateView
        data={rows}
        signedOut={type === 'optional' ? 'noLogin' : undefined}
        emptyText={type === 'optional' ? localized('optional_state_null_data') : undefined}
      >
        {(rows) => (
          <QVESmartRefresher onRefresh={reloadPrices}>
            <WindowedRows data={rows}>
              {(row) =>
                type === 'zones' ? (
                  <QVMarketPriceZonesItemWidget key={row.symbol} row={row} />
                ) : (
                  <QVMarketPriceItemWidget key={row.symbol} row={row} pageType={type} />
                )
              }
            </WindowedRows>
          </QVESmartRefresher>
        )}
      </CommonStateView>
      <OfflineNote isOffline={isLost(rows)} />
    </div>
  ),
)
