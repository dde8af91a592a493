import { reaction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { CommonStateView } from 'qv_common/widgets/CommonStateView'
import { QVESmartRefresher, Scroller } from 'qv_common/widgets/QVESmartRefresher'
import type { QVMarketPriceModel } from 'qv_trade_base/model/QVMarketPriceModel'
import { OfflineNote } from 'qv_trade_base/widgets/OfflineNote'
import { useCallback, useContext, useEffect } from 'react'
import { localized } from '../../assets/localized'
import type { MarketArea } from '../../stores/areas'
import { requestFavourites } from '../../stores/favouriteChanges'
import type { Rows } from '../../stores/knownMarkets'
import { followPrices, isLost, reloadPrices } from '../../stores/prices'
import { QVHomeRankingListItemUtils as cache } from '../../stores/QVHomeRankingListItemUtils'
import { sorted } from '../../stores/sort'
import type { QVMarketModulePageState } from './QVMarketModulePageState'
import { QVMarketPriceItemWidget } from './QVMarketPriceItemWidget'
import { QVMarketPriceZonesItemWidget } from './QVMarketPriceZonesItemWidget'
import { ReusedRows } from './ReusedRows'

interface Props {
  module: QVMarketModulePageState
  /** That of its area. */
  name: string
}

export class QVMarketSinglePageState extends PageState {
  constructor(
    readonly module: QVMarketModulePageState,
    private readonly name: string,
  ) {
    super()
  }

  private get area(): MarketArea | undefined {
    return this.module.areas.find(({ name }) => name === this.name)
  }
  get rows(): Rows | undefined {
    return this.area?.rows && sorted(this.area.rows, this.module.sort)
  }

  override initState(): void {
    const { name } = this
    const { type } = this.module
    // A contract has the coins of a spot market, but another price.
    if (this.area?.type === 'spot') {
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

  readonly reload = async (): Promise<boolean> => {
    const answers = await Promise.all([reloadPrices(), this.module.type !== 'optional' || requestFavourites()])
    return answers.every(Boolean)
  }
}

/** One list of markets with live prices. */
export const QVMarketSinglePage = page(
  ({ module, name }: Props) => new QVMarketSinglePageState(module, name),
  ({ module, rows, reload }) => (
    <div className="flex h-full flex-col">
      <QVESmartRefresher onRefresh={reload} className="min-h-0 flex-1">
        <CommonStateView
          data={rows}
          signedOut={module.type === 'optional' ? 'noLogin' : undefined}
          emptyText={module.type === 'optional' ? localized('optional_state_null_data') : undefined}
        >
          {(rows) => <MarketRows module={module} rows={rows} />}
        </CommonStateView>
      </QVESmartRefresher>
      <OfflineNote isOffline={isLost(rows)} />
    </div>
  ),
)

const MarketRows = observer(function MarketRows({ module, rows }: Pick<Props, 'module'> & { rows: Rows }) {
  const scroller = useContext(Scroller)
  const { type, sort } = module
  // Another order begins with its first row.
  useEffect(
    () =>
      reaction(
        () => `${sort.type} ${sort.state}`,
        () => scroller.current?.scrollTo({ top: 0 }),
      ),
    [sort, scroller],
  )
  const view = useCallback(
    (row: QVMarketPriceModel) =>
      type === 'zones' ? (
        // Made anew, or another coin's picture stays until its own has come.
        <QVMarketPriceZonesItemWidget key={row.symbol} row={row} />
      ) : (
        <QVMarketPriceItemWidget row={row} pageType={type} />
      ),
    [type],
  )
  return (
    <ReusedRows data={rows} rowHeight={60}>
      {view}
    </ReusedRows>
  )
})
