import { observer } from 'mobx-react-lite'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { useId } from 'react'
import { localized } from '../../../assets/localized'
import { labelledPoints, linesOf } from './flowChart'

/** Room for the figures at the left, in points. */
const margin = 3

interface Props {
  /** What came in or went out, by time in milliseconds; the newest first. */
  rows: readonly (readonly [time: number, flow: string])[]
}

/** The money that came in or went out in each half hour. */
export const FundFlow = observer(function FundFlow({ rows }: Props) {
  const id = useId()
  const points = rows.map(([time, flow]) => ({ time, flow: Number(flow) })).reverse()
  const flows = points.map(({ flow }) => flow)
  const lines = linesOf(flows)
  const [top, bottom] = [Math.max(...lines, ...flows), Math.min(...lines, ...flows)]
  const y = (flow: number) => (top - flow) / (top - bottom || 1)
  const x = (point: number) => (point + margin) / (points.length - 1 + margin)
  const curve = flows
    .map((flow, point) => {
      const end = `${x(point)} ${y(flow)}`
      const middle = x(point - 0.5)
      return point ? `C${middle} ${y(flows[point - 1] ?? 0)} ${middle} ${y(flow)} ${end}` : end
    })
    .join('')
  return (
    <div className="relative h-126 text-10 text-gray01">
      <div className="absolute inset-x-0 top-12 bottom-18 border-dark04 border-b">
        <svg
          viewBox="0 0 1 1"
          preserveAspectRatio="none"
          className="size-full overflow-visible text-red"
          role="img"
          aria-label={localized('资金流向')}
        >
          <linearGradient id={id} gradientUnits="userSpaceOnUse" x2="0" y2="1">
            <stop stopColor="currentColor" stopOpacity={0.4} />
            <stop offset={y(0)} stopColor="currentColor" stopOpacity={0} />
            <stop offset="1" stopColor="currentColor" stopOpacity={0.4} />
          </linearGradient>
          <path d={`M${x(0)} ${y(0)}L${curve}V${y(0)}z`} fill={`url(#${id})`} />
          <path d={`M${curve}`} fill="none" stroke="currentColor" vectorEffect="non-scaling-stroke" />
        </svg>
        {[...new Set(lines)].map((line) => (
          <span
            key={line}
            className="absolute inset-x-0 flex h-12 -translate-y-full items-end border-dark04 border-b leading-[1]"
            style={{ top: `${100 * y(line)}%` }}
          >
            {line % 1 ? line : line.toFixed(1)}
          </span>
        ))}
      </div>
      {labelledPoints(points.length).map((point) => (
        <span
          key={point}
          className="absolute bottom-0"
          style={{ left: `${100 * x(point)}%`, translate: `${-100 * x(point)}%` }}
        >
          {QVDateUtils.formatTimestamp(points[point]?.time ?? 0, { pattern: 'HH:mm' })}
        </span>
      ))}
    </div>
  )
})
