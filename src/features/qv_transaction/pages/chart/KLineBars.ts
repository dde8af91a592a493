import { Live } from 'qv_common/websocket/Live'
import type { KLineSource } from 'qv_trade_base/kline/KLineSource'
import type { QVMarketChartModel } from 'qv_trade_base/model/QVMarketChartModel'
import { QVKLineType } from '../../model/QVKLineType'

/** The bars of one market and one interval. */
export class KLineBars extends Live<readonly QVMarketChartModel[]> {
  constructor(
    source: Pick<KLineSource, 'bars'>,
    readonly type: QVKLineType,
    isFullScreen = false,
  ) {
    super(source.bars(QVKLineType.seconds(type), isFullScreen))
  }

  /** The newest first. */
  get list(): readonly QVMarketChartModel[] {
    return this.value ?? []
  }

  /** Nothing while they are on their way. It stays the same at most ticks, and what follows it rests. */
  get count(): number | undefined {
    return this.value?.length
  }
}
