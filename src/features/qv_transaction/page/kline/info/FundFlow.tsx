import { observer } from 'mobx-react-lite'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { localized } from '../../../common/localized'
import { flowChart } from './flowChart'

type Flow = readonly [time: number, flow: string]

/** The money that came in or went out in each half hour. */
export const FundFlow = observer(({ rows }: { rows: readonly Flow[] }) => {
  const { points, lines } = flowChart(rows)
  const all = [...lines, ...points.map(({ flow }) => flow)]
  const [top, bottom] = [Math.max(...all), Math.min(...all)]
  const y = (flow: number) => (top - flow) / (top - bottom || 1)
  const last = Math.max(1, points.length - 1)
  const path = points.map(({ flow }, place) => `${place / last} ${y(flow)}`).join('L')
  const quarter = Math.trunc(points.length / 4)
  const labelled = new Set([
    0,
    points.length - 1,
    ...(points.length >= 5 ? [-1, 11, 23].map((more) => quarter + more) : []),
  ])
  return (
    <div className="relative h-126 text-10 text-gray02">
      <div className="absolute inset-x-0 top-12 bottom-18 border-dark04 border-b">
        <svg
          viewBox="0 0 1 1"
          preserveAspectRatio="none"
          className="size-full overflow-visible text-red"
          role="img"
          aria-label={localized('资金流向')}
        >
          <path d={`M0 ${y(0)}L${path}L1 ${y(0)}z`} fill="currentColor" opacity={0.2} />
          <path d={`M${path}`} fill="none" stroke="currentColor" vectorEffect="non-scaling-stroke" />
        </svg>
        {lines.map((line) => (
          <span
            key={line}
            className="absolute inset-x-0 flex h-12 -translate-y-full items-end border-dark04 border-b leading-[1]"
            style={{ top: `${100 * y(line)}%` }}
          >
            {line}
          </span>
        ))}
      </div>
      {points.map(
        ({ time }, place) =>
          labelled.has(place) && (
            <span
              key={time}
              className="absolute bottom-0"
              style={{ left: `${(100 * place) / last}%`, translate: `${(-100 * place) / last}%` }}
            >
              {QVDateUtils.formatTimestamp(time, { pattern: 'HH:mm' })}
            </span>
          ),
      )}
    </div>
  )
})
