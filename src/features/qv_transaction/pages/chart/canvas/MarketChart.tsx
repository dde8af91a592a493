import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { wait } from 'platform/timer'
import { LoadingView, Status } from 'qv_common/widgets/CommonStatusView'
import type { KLineSource } from 'qv_trade_base/kline/KLineSource'
import { lazy, Suspense } from 'react'
import { localized } from '../../../assets/localized'
import { QVKLineType } from '../../../model/QVKLineType'
import { klinePreferences } from '../../../stores/KLinePreferenceModel'
import { KLineBars } from '../KLineBars'
import type { KLineChoice } from '../KLineChoice'

/** The library that draws is larger than the page around it: price and bars are on their way meanwhile. */
async function loadView(): Promise<{ default: typeof import('./QVKLineView').QVKLineView }> {
  try {
    return { default: (await import('./QVKLineView')).QVKLineView }
  } catch {
    await wait(3000)
    return loadView()
  }
}
const QVKLineView = lazy(loadView)

interface Props {
  source: KLineSource
  choice: KLineChoice
  /** How high it is, as a part of the usual height. */
  scale?: number
  isFullScreen?: boolean
}

/** A market's chart with the interval and the indexes chosen. It takes the height that is left. */
export const MarketChart = observer((props: Props) => (
  <Bars key={props.source.symbol + QVKLineType.text(props.choice.type)} {...props} />
))

class BarsState extends PageState {
  readonly bars: KLineBars

  constructor({ source, choice, isFullScreen }: Props) {
    super()
    this.bars = new KLineBars(source, choice.type, isFullScreen)
  }

  override initState(): void {
    this.whileVisible(
      () => [],
      () => this.bars.follow(),
    )
  }
}

const Bars = page(
  (props: Props) => new BarsState(props),
  ({ bars }, { source, choice, scale = 1 }) => {
    const { masterIndexPreference, assistIndexPreference } = klinePreferences().current
    return (
      <div className="relative min-h-0 flex-1">
        {/* It is there before its bars: making it takes longer than drawing them. */}
        <div className={`size-full ${bars.count ? '' : 'invisible'}`}>
          <Suspense fallback={<LoadingView className="h-full" />}>
            <QVKLineView
              bars={bars}
              scale={scale}
              priceDecimal={source.priceDecimal}
              amountDecimal={source.amountDecimal}
              masterIndexType={choice.masterIndexType}
              masterIndexConfig={masterIndexPreference[choice.masterIndexType]}
              assistIndexType={choice.assistIndexType}
              assistIndexConfig={assistIndexPreference[choice.assistIndexType]}
            />
          </Suspense>
        </div>
        {bars.count === undefined && <LoadingView className="absolute inset-0" />}
        {bars.count === 0 && <Status className="absolute inset-0 justify-center">{localized('暂无K线数据')}</Status>}
      </div>
    )
  },
)
