import { autorun } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef, useState } from 'react'
import { localized } from '../../../assets/localized'
import type { AssistIndexType, KLineIndexConfig, MasterIndexType } from '../../../model/KLineIndexConfig'
import type { KLineBars } from '../KLineBars'
import { followFinger } from './followFinger'
import { KLineChart } from './KLineChart'
import { KLineSummary } from './KLineSummary'

interface Props {
  bars: KLineBars
  /** How high the chart is, as a part of the usual height. */
  scale: number
  priceDecimal: number
  amountDecimal: number
  masterIndexType: MasterIndexType
  masterIndexConfig?: KLineIndexConfig
  assistIndexType: AssistIndexType
  assistIndexConfig?: KLineIndexConfig
}

/** The candles, or the time line, of a market. It fills the place that it stands in. */
export const QVKLineView = observer(function QVKLineView(props: Props) {
  const { bars, priceDecimal, amountDecimal, masterIndexType, masterIndexConfig, assistIndexType } = props
  const { assistIndexConfig, scale } = props
  const drawn = useRef<HTMLDivElement>(null)
  const touched = useRef<HTMLDivElement>(null)
  const [chart, setChart] = useState<KLineChart>()

  useLayoutEffect(() => {
    if (!drawn.current || !touched.current) return
    const made = new KLineChart(drawn.current, bars, priceDecimal, amountDecimal)
    const ends = [autorun(() => made.dress()), followFinger(touched.current, made)]
    setChart(made)
    return () => {
      for (const end of ends) end()
      made.end()
    }
  }, [bars, priceDecimal, amountDecimal])
  useLayoutEffect(() => chart && autorun(() => chart.renew()), [chart])
  useLayoutEffect(
    () => chart?.showIndex('master', masterIndexType, masterIndexConfig),
    [chart, masterIndexType, masterIndexConfig],
  )
  useLayoutEffect(
    () => chart?.showAssist(assistIndexType, scale, assistIndexConfig),
    [chart, assistIndexType, scale, assistIndexConfig],
  )

  return (
    <div className="relative size-full">
      <div ref={drawn} role="img" aria-label={localized('kline.chart')} className="isolate size-full" />
      {/* The library would show its cross at every tap and glide only after the quickest flick. */}
      <div ref={touched} className="absolute inset-0 touch-pan-y" />
      {chart?.pressed && (
        <KLineSummary pressed={chart.pressed} priceDecimal={priceDecimal} amountDecimal={amountDecimal} />
      )}
    </div>
  )
})
