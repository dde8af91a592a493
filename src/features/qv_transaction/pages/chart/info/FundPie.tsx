import { observer } from 'mobx-react-lite'
import { FundDistribute } from 'qv_trade_base/model/FundDistribute'
import { type PointerEvent, useState } from 'react'
import { localized } from '../../../assets/localized'

const parts = [
  ['smallBuyPercent', '小单买入', '#98e2c1'],
  ['largeSellPercent', '大单卖出', 'var(--qv_common-red)'],
  ['middleSellPercent', '中单卖出', '#f46680'],
  ['smallSellPercent', '小单卖出', '#f89bac'],
  ['largeBuyPercent', '大单买入', 'var(--qv_common-green)'],
  ['middleBuyPercent', '中单买入', '#67d4a3'],
] as const

/** A place on a circle, with its start on the right and 1 for the whole way round. */
const at = (turn: number, radius: number) => {
  const angle = 2 * Math.PI * (turn + 10 / 360)
  return [radius * Math.cos(angle), radius * Math.sin(angle)] as const
}

/** A slice around the middle; half of it twice, since an arc from a point to itself is none. */
const slice = (from: number, share: number) => {
  const point = (turn: number) => at(turn, 90).join(' ')
  return `M0 0L${point(from)}A90 90 0 0 1 ${point(from + share / 2)}A90 90 0 0 1 ${point(from + share)}z`
}

/** What was bought and sold in the last 24 hours, by the size of the trades. A finger makes a slice larger. */
export const FundPie = observer(function FundPie({ fund }: { fund: FundDistribute }) {
  const [touched, setTouched] = useState<string>()
  const figures = FundDistribute.figures(fund)
  let turn = 0
  const slices = parts.flatMap(([name, label, colour]) => {
    const share = figures[name]
    const from = turn
    turn += share
    return share > 0 ? [{ label, colour, share, from }] : []
  })
  const touch = ({ clientX, clientY }: PointerEvent) =>
    setTouched(document.elementFromPoint(clientX, clientY)?.getAttribute('data-part') ?? undefined)
  const release = () => setTouched(undefined)
  return (
    <div className="relative aspect-5/4">
      <svg
        viewBox="-172.5 -138 345 276"
        className="size-full"
        role="img"
        aria-label={localized('近24h资金流向')}
        onPointerDown={touch}
        onPointerMove={touch}
        onPointerUp={release}
        onPointerCancel={release}
        onPointerLeave={release}
      >
        {slices.map(({ label, colour, share, from }) => (
          <path
            key={label}
            data-part={label}
            d={slice(from, share)}
            fill={colour}
            className={`transition-transform duration-150 ease-linear ${label === touched ? 'scale-[1.11]' : ''}`}
          />
        ))}
        <circle r="50" className="fill-dark02" />
      </svg>
      <span className="pointer-events-none absolute inset-0 m-auto grid size-80 place-items-center text-center text-14 text-gray02 leading-[1.3]">
        {localized('近24h资金流向')}
      </span>
      {slices.map(({ label, share, from }) => {
        const [x, y] = at(from + share / 2, label === touched ? 105 : 95)
        const [left, top] = at(from + share / 2, 50)
        return (
          <span
            key={label}
            className="pointer-events-none absolute flex flex-col items-center whitespace-nowrap text-12 text-gray02 leading-[1.2]"
            // Its edge or corner points to the middle, so that even a long one keeps off the slices.
            style={{
              left: `${50 + x / 3.45}%`,
              top: `${50 + y / 2.76}%`,
              translate: `${left - 50}% ${top - 50}%`,
            }}
          >
            <span className="text-white02">+{(100 * share).toFixed(1)}%</span>
            {localized(label)}
          </span>
        )
      })}
    </div>
  )
})
