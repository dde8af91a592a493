import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { Live } from 'qv_common/websocket/Live'
import type { KLineSource } from 'qv_trade_base/kline/KLineSource'
import type { QVDepthModel } from 'qv_trade_base/model/QVDepthModel'
import { QVDepthView } from 'qv_trade_base/widgets/QVDepthView'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { openFullPage } from '../../openPages'
import { klinePreferences } from '../../stores/KLinePreferenceModel'
import { MarketChart } from './canvas/MarketChart'
import { IndexButtons } from './IndexButtons'
import { Intervals } from './Intervals'
import type { KLineChoice } from './KLineChoice'
import type { KLineMarket } from './KLineMarket'

const Full = images['icon_full_screen.png']

interface Props {
  market: KLineMarket
  choice: KLineChoice
}

/** The chart with its intervals and indexes, or the depth of the order book. */
export const QVKLineViewArea = observer(({ market, choice }: Props) => {
  const { heightScale } = klinePreferences().current
  return (
    <section className="rounded-t-12 bg-dark02">
      <Intervals choice={choice} />
      <div className="flex flex-col" style={{ height: `calc(${340 * heightScale + 40} * var(--spacing))` }}>
        {choice.isDepthShown ? (
          <Depth key={market.source.symbol} source={market.source} />
        ) : (
          <>
            <MarketChart source={market.source} choice={choice} scale={heightScale} />
            <div className="flex h-40 shrink-0 items-center border-dark04 border-t">
              <IndexButtons choice={choice} className="min-w-0 flex-1 overflow-x-auto px-7 [scrollbar-width:none]" />
              <i className="h-16 w-1 bg-dark04" />
              <button
                type="button"
                aria-label={localized('全屏')}
                className="grid h-40 w-44 shrink-0 place-items-center text-gray02"
                onClick={() => void openFullPage({ market })}
              >
                <Full className="size-16" />
              </button>
            </div>
          </>
        )}
      </div>
    </section>
  )
})

class DepthState extends PageState {
  /** Wider than what a socket tells. */
  readonly book: Live<QVDepthModel>

  constructor(source: KLineSource) {
    super()
    this.book = new Live(source.book('', 50))
  }

  override initState(): void {
    this.whileVisible(
      () => [],
      () => this.book.follow(),
    )
  }
}

const Depth = page(
  ({ source }: { source: KLineSource }) => new DepthState(source),
  ({ book }, { source }) => (
    <div className="min-h-0 flex-1 px-15 py-12">
      <QVDepthView
        bids={book.value?.bids}
        asks={book.value?.asks}
        currentPrice={book.value?.currentPrice ?? ''}
        priceDecimal={source.priceDecimal}
        amountDecimal={source.amountDecimal}
      />
    </div>
  ),
)
