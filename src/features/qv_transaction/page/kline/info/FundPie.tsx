import { observer } from 'mobx-react-lite'
import { FundDistribute } from 'qv_trade_base/model/FundDistribute'
import { useState } from 'react'
import { localized } from '../../../common/localized'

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
const slice = (from: number, share: number, radius: number) => {
  const point = (turn: number) => at(turn, radius).join(' ')
  return `M0 0L${point(from)}A${radius} ${radius} 0 0 1 ${point(from + share / 2)}A${radius} ${radius} 0 0 1 ${point(from + share)}z`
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
  return (
    <div className="relative mx-auto h-276 w-345">
      <svg viewBox="-172.5 -138 345 276" className="size-full" role="img" aria-label={localized('近24h资金流向')}>
        {slices.map(({ label, colour, share, from }) => (
          <path
            key={label}
            d={slice(from, share, label === touched ? 100 : 90)}
            fill={colour}
            onPointerDown={() => setTouched(label)}
            onPointerUp={() => setTouched(undefined)}
            onPointerCancel={() => setTouched(undefined)}
            onPointerLeave={() => setTouched(undefined)}
          />
        ))}
        <circle r="50" className="fill-dark02" />
      </svg>
      <span className="absolute inset-0 m-auto grid size-80 place-items-center text-center text-12 text-gray02">
        {localized('近24h资金流向')}
      </span>
      {slices.map(({ label, share, from }) => {
        const [x, y] = at(from + share / 2, label === touched ? 130 : 122)
        return (
          <span
            key={label}
            className="pointer-events-none absolute flex -translate-1/2 flex-col items-center whitespace-nowrap text-10 text-gray02 leading-[1.2]"
            style={{ left: `${50 + x / 3.45}%`, top: `${50 + y / 2.76}%` }}
          >
            <b className="font-normal text-white02">+{(100 * share).toFixed(1)}%</b>
            {localized(label)}
          </span>
        )
      })}
    </div>
  )
})
