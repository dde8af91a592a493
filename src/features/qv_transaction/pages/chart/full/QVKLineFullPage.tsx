import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { every } from 'platform/timer'
import { takeWholeScreen } from 'platform/wholeScreen'
import { BasePageState } from 'qv_common/navigator/BasePageState'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { fiatPriceAsTold } from 'qv_trade_base/utils/fiatPrice'
import { OfflineNote } from 'qv_trade_base/widgets/OfflineNote'
import { images } from '../../../assets/images'
import { localized } from '../../../assets/localized'
import { QVKLineType } from '../../../model/QVKLineType'
import { MarketChart } from '../canvas/MarketChart'
import { IndexButtons } from '../IndexButtons'
import { KLineChoice } from '../KLineChoice'
import type { KLineMarket } from '../KLineMarket'
import { LastPrice, RiseRate } from '../QVKLineHeaderView'
import { IntervalGroups } from './IntervalGroups'

const Close = images['icon_close_full_screen.png']

class FullPageState extends BasePageState {
  readonly routeName = 'KLineFullPage'
  /** It begins anew each time. */
  readonly choice = new KLineChoice(QVKLineType.of(1, 'hour'), 'ema', 'none')
  time = Date.now()

  constructor(readonly market: KLineMarket) {
    super()
  }

  override initState(): void {
    this.own(takeWholeScreen())
    this.whileVisible(
      () => [],
      () => this.market.follow(),
    )
    this.whileVisible(
      () => [],
      () =>
        every(1000, () => {
          this.time = Date.now()
        }),
    )
  }
}

/** A market's chart over the whole screen, on its side. It stands so too where a phone does not turn by itself. */
export const QVKLineFullPage = page(
  ({ market }: { market: KLineMarket }) => new FullPageState(market),
  (state) => (
    <main className="relative h-full overflow-hidden **:touch-none bg-dark02 text-white02 [container-type:size]">
      <div className="absolute top-0 left-0 flex h-[100cqh] w-[100cqw] flex-col pl-[env(safe-area-inset-left)] [@container_(max-aspect-ratio:1/1)]:left-full [@container_(max-aspect-ratio:1/1)]:h-[100cqw] [@container_(max-aspect-ratio:1/1)]:w-[100cqh] [@container_(max-aspect-ratio:1/1)]:origin-top-left [@container_(max-aspect-ratio:1/1)]:rotate-90">
        <Header page={state} />
        <div className="flex min-h-0 flex-1">
          <div className="flex min-w-0 flex-1 flex-col">
            <div className="relative flex min-h-0 flex-1 flex-col">
              <MarketChart source={state.market.source} choice={state.choice} isFullScreen />
              <OfflineNote isOffline={state.market.source.prices.isLost} />
            </div>
            <IntervalGroups choice={state.choice} />
          </div>
          <IndexButtons
            choice={state.choice}
            className="w-80 shrink-0 flex-col justify-center overflow-y-auto border-dark04 border-l"
          />
        </div>
      </div>
    </main>
  ),
)

const Header = observer(({ page: { market, time } }: { page: FullPageState }) => (
  <header className="flex h-40 shrink-0 items-center gap-12 border-dark04 border-b pl-15 text-12">
    <h1 className="font-bold text-16">{market.name}</h1>
    <LastPrice market={market} absent="--" className="text-16" />
    <span className="text-gray02">{fiatPriceAsTold(market.price)}</span>
    <RiseRate market={market} />
    <time className="ml-auto text-gray02">{QVDateUtils.formatTimestamp(time, { pattern: 'yyyy-MM-dd HH:mm:ss' })}</time>
    <button
      type="button"
      aria-label={localized('关闭全屏')}
      className="grid h-40 w-48 place-items-center text-gray01"
      onClick={() => QVNavigator.pop()}
    >
      <Close className="size-18" />
    </button>
  </header>
))
