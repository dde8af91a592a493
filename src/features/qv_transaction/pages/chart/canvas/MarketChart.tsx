import { observer } from 'mobx-react-lite'
import { untilLoaded } from 'platform/network'
import { observed, PageState, page } from 'platform/PageState'
import { LoadingView, Status } from 'qv_common/widgets/CommonStatusView'
import type { KLineSource } from 'qv_trade_base/kline/KLineSource'
import { localized } from '../../../assets/localized'
import { QVKLineType } from '../../../model/QVKLineType'
import { klinePreferences } from '../../../stores/KLinePreferenceModel'
import { KLineBars } from '../KLineBars'
import type { KLineChoice } from '../KLineChoice'
import type { QVKLineView } from './QVKLineView'

/** The library that draws is larger than the page around it: price and bars are on their way meanwhile. */
const drawing = observed({ View: undefined as typeof QVKLineView | undefined })

async function loadView(): Promise<true> {
  drawing.View ??= (await import('./QVKLineView')).QVKLineView
  return true
}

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
    void untilLoaded(async () => !this.mounted || (await loadView()))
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
    const { View } = drawing
    return (
      <div className="relative min-h-0 flex-1">
        {/* It is there before its bars: making it takes longer than drawing them. */}
        <div className={`size-full ${bars.count ? '' : 'invisible'}`}>
          {View ? (
            <View
              bars={bars}
              scale={scale}
              priceDecimal={source.priceDecimal}
              amountDecimal={source.amountDecimal}
              masterIndexType={choice.masterIndexType}
              masterIndexConfig={masterIndexPreference[choice.masterIndexType]}
              assistIndexType={choice.assistIndexType}
              assistIndexConfig={assistIndexPreference[choice.assistIndexType]}
            />
          ) : (
            <LoadingView className="h-full" />
          )}
        </div>
        {bars.count === undefined && <LoadingView className="absolute inset-0" />}
        {bars.count === 0 && <Status className="absolute inset-0 justify-center">{localized('暂无K线数据')}</Status>}
      </div>
    )
  },
)
