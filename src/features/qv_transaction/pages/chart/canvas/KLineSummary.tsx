import { observer } from 'mobx-react-lite'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { localized } from '../../../assets/localized'
import type { PressedBar } from './KLineChart'

interface Props {
  pressed: PressedBar
  priceDecimal: number
  amountDecimal: number
}

/** The figures of the bar that a finger points at, on the side that it leaves free. */
export const KLineSummary = observer(({ pressed: { bar, before, isLeft }, priceDecimal, amountDecimal }: Props) => {
  const change = bar.close - before
  const sign = change > 0 ? '+' : ''
  const look = change < 0 ? 'text-down' : 'text-up'
  const rows: [name: string, value: string, look?: string][] = [
    [localized('kline.open'), bar.open.toFixed(priceDecimal)],
    [localized('kline.high'), bar.high.toFixed(priceDecimal)],
    [localized('kline.low'), bar.low.toFixed(priceDecimal)],
    [localized('kline.close'), bar.close.toFixed(priceDecimal)],
    [localized('kline.change'), sign + change.toFixed(priceDecimal), look],
    [localized('kline.percent'), `${sign}${((100 * change) / (before || 1)).toFixed(2)}%`, look],
    [localized('kline.range'), `${((100 * (bar.high - bar.low)) / (before || 1)).toFixed(2)}%`],
    [localized('kline.volume'), StringUtil.formatUnit((bar.volume ?? 0).toFixed(amountDecimal))],
  ]
  return (
    <dl
      className={`pointer-events-none absolute top-32 grid w-120 gap-y-4 rounded-4 border border-dark04 bg-dark03 p-8 text-10 ${isLeft ? 'right-60' : 'left-8'}`}
    >
      <div className="text-gray02">{QVDateUtils.formatTimestamp(bar.timestamp)}</div>
      {rows.map(([name, value, colour = 'text-white02']) => (
        <div key={name} className="flex justify-between gap-8">
          <dt className="text-gray02">{name}</dt>
          <dd className={colour}>{value}</dd>
        </div>
      ))}
    </dl>
  )
})
