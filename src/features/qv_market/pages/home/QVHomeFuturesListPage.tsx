import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { priceColour } from 'qv_trade_base/common/MarketPrices'
import type { FuturesMarketModel } from 'qv_trade_base/model/FuturesMarketModel'
import type { QVMarketPriceModel } from 'qv_trade_base/model/QVMarketPriceModel'
import { OfflineNote } from 'qv_trade_base/widgets/OfflineNote'
import { openKLinePage } from '../../actions/openKLinePage'
import { localized } from '../../assets/localized'
import { knownMarkets } from '../../stores/knownMarkets'
import { followPrices, isLost, priceOf, shownPrice } from '../../stores/prices'
import { MarketName } from '../../widgets/MarketName'
import { RiseRateBadge } from '../../widgets/RiseRateBadge'

class QVHomeFuturesListPageState extends PageState {
  override initState(): void {
    followPrices(this, { rows: () => knownMarkets().futures, area: () => 'USDT' })
  }
}

/** The contracts on the home tab. */
export const QVHomeFuturesListPage = page(
  (_: object) => new QVHomeFuturesListPageState(),
  () => {
    const { contracts, futures } = knownMarkets()
    return (
      <>
        {futures.map((row, index) => (
          <Row key={row.symbol} row={row} market={contracts[index]} />
        ))}
        <OfflineNote isOffline={isLost(futures)} />
      </>
    )
  },
)

const Row = observer(({ row, market }: { row: QVMarketPriceModel; market?: FuturesMarketModel }) => {
  const price = priceOf(row)
  return (
    <button
      type="button"
      className="flex h-56 w-full items-center gap-12 px-16 text-left text-12 text-gray02 active:bg-dark03 active:opacity-100"
      onClick={() => openKLinePage(row)}
    >
      <span className="min-w-0 flex-1">
        <span className="flex items-baseline gap-8">
          <MarketName row={row} />
          <span className="shrink-0 rounded-2 bg-dark04 px-4 text-10 text-main">
            {localized(market?.isSupportMixMargin ? '混合' : 'U本位')}
          </span>
        </span>
        {localized('永续')}
      </span>
      <span className={`font-medium text-16 ${priceColour(price)}`}>{shownPrice(row, price)}</span>
      <RiseRateBadge rate={price.riseRate} />
    </button>
  )
})
