import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { LoadingView, Status } from 'qv_common/widgets/CommonStatusView'
import type { KLineSource } from 'qv_trade_base/kline/KLineSource'
import { localized } from '../../../common/localized'
import { klinePreferences } from '../../../model/KLinePreferenceModel'
import { QVKLineType } from '../../../model/QVKLineType'
import { KLineBars } from '../KLineBars'
import type { KLineChoice } from '../KLineChoice'
import { QVKLineView } from './QVKLineView'

interface Props {
  source: KLineSource
  choice: KLineChoice
}

/** A market's chart with the interval and the indexes chosen. */
export const MarketChart = observer(({ source, choice }: Props) => (
  <div className="min-h-0 flex-1">
    <Bars key={source.symbol + QVKLineType.text(choice.type)} source={source} choice={choice} type={choice.type} />
  </div>
))

class BarsState extends PageState {
  readonly bars: KLineBars

  constructor(source: KLineSource, type: QVKLineType) {
    super()
    this.bars = new KLineBars(source, type)
  }

  override initState(): void {
    this.whileVisible(
      () => [],
      () => this.bars.follow(),
    )
  }
}

const Bars = page(
  ({ source, type }: Props & { type: QVKLineType }) => new BarsState(source, type),
  ({ bars }, { source, choice }) => {
    const { masterIndexPreference, assistIndexPreference } = klinePreferences().current
    if (!bars.value) return <LoadingView className="h-full" />
    if (!bars.list.length) return <Status className="h-full justify-center">{localized('暂无K线数据')}</Status>
    return (
      <QVKLineView
        bars={bars}
        priceDecimal={source.priceDecimal}
        amountDecimal={source.amountDecimal}
        masterIndexType={choice.masterIndexType}
        masterIndexConfig={masterIndexPreference[choice.masterIndexType]}
        assistIndexType={choice.assistIndexType}
        assistIndexConfig={assistIndexPreference[choice.assistIndexType]}
      />
    )
  },
)
