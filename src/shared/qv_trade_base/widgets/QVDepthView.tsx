import { useDrag } from '@use-gesture/react'
import { observer } from 'mobx-react-lite'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { Spinner } from 'qv_common/widgets/CommonStatusView'
import { useRef, useState } from 'react'
import { tradeLocalized } from '../common/tradeLocalized'
import type { QVHandicapItemModel } from '../model/QVDepthModel'
import { centredAt } from './centredAt'
import { computePercentage, type DepthChart, type DepthMark, depthChart, markAt, shareOf } from './depthChart'

interface Props {
  /** The best price comes first on either side. */
  bids?: readonly QVHandicapItemModel[]
  asks?: readonly QVHandicapItemModel[]
  currentPrice: string
  priceDecimal: number
  amountDecimal: number
}

/** How much is offered up to each price: bids on the left, asks on the right. A finger that rests on it reads a price. */
export const QVDepthView = observer(({ bids = [], asks = [], currentPrice, ...decimals }: Props) => {
  if (!bids.length || !asks.length)
    return (
      <div className="grid h-full place-items-center">
        <Spinner className="size-24 animate-spin text-gray02" />
      </div>
    )
  return (
    <div className="flex h-full flex-col items-center text-10 text-gray02 leading-[1.3]">
      {computePercentage(bids, asks, currentPrice)}
      <i className="my-5 h-6 w-1 shrink-0 bg-gray02" />
      <div className="flex items-center gap-5">
        <i className="size-10 bg-up" />
        {tradeLocalized('depth_buy')}
        <i className="ml-10 size-10 bg-down" />
        {tradeLocalized('depth_sell')}
      </div>
      <Chart chart={depthChart(bids, asks)} {...decimals} />
    </div>
  )
})

interface ChartProps {
  chart: DepthChart
  priceDecimal: number
  amountDecimal: number
}

const Chart = observer(function Chart({ chart, priceDecimal, amountDecimal }: ChartProps) {
  const area = useRef<HTMLDivElement>(null)
  const [finger, setFinger] = useState<number>()
  // A finger that moves at once scrolls the page.
  const bind = useDrag(
    ({ active, xy: [x] }) => {
      const { left, width } = (area.current as HTMLElement).getBoundingClientRect()
      setFinger(active ? (x - left) / width : undefined)
    },
    { preventScroll: 300, preventScrollAxis: 'xy', triggerAllEvents: true },
  )
  const { buy, sell, maxVolume } = chart
  const price = (value = 0) => StringUtil.withDecimal(String(value), priceDecimal)
  const amount = (value: number) => StringUtil.withDecimal(String(value), amountDecimal)
  const mark = finger === undefined ? undefined : markAt(chart, finger)
  return (
    <div
      {...bind()}
      ref={area}
      className="relative mt-8 min-h-100 w-full flex-1 select-none text-dark06 [-webkit-touch-callout:none]"
    >
      <div className="absolute inset-x-0 top-0 bottom-18">
        <svg
          viewBox="0 0 1 1"
          preserveAspectRatio="none"
          className="absolute size-full"
          role="img"
          aria-label={tradeLocalized('深度图')}
        >
          <Area chart={chart} isBuy />
          <Area chart={chart} isBuy={false} />
        </svg>
        {[0, 1, 2, 3].map((line) => (
          <span key={line} className="absolute right-0 mt-6" style={{ top: `${25 * line}%` }}>
            {amount(maxVolume - (maxVolume / 4) * line)}
          </span>
        ))}
        {mark && <Mark mark={mark} top={1 - mark.amount / maxVolume} amount={amount(mark.amount)} />}
      </div>
      <div className="absolute inset-x-0 bottom-0 grid h-18 grid-cols-2 items-center gap-4">
        <span className="flex justify-between">
          <span>{price(buy[0]?.price)}</span>
          <span>{price(buy.at(-1)?.price)}</span>
        </span>
        <span className="flex justify-between">
          <span>{price(sell[0]?.price)}</span>
          <span>{price(sell.at(-1)?.price)}</span>
        </span>
        {mark && (
          <div className="absolute inset-y-0 flex min-w-max justify-center py-1" style={centredAt(mark.share)}>
            <Readout>{price(mark.price)}</Readout>
          </div>
        )}
      </div>
    </div>
  )
})

const Area = observer(({ chart, isBuy }: { chart: DepthChart; isBuy: boolean }) => {
  const side = isBuy ? chart.buy : chart.sell
  const [start, end] = isBuy ? [0, 0.5] : [0.5, 1]
  const points = side.map(({ amount }, at) => `${shareOf(side, at, isBuy)} ${1 - amount / chart.maxVolume}`)
  // A single price reaches over the whole half.
  if (side.length === 1) points.push(`${end} ${points[0]?.split(' ')[1]}`)
  const line = `M${points.join('L')}`
  return (
    <g className={isBuy ? 'text-up' : 'text-down'}>
      <path d={`${line}V1H${start}z`} fill="currentColor" opacity={0.2} />
      <path d={line} fill="none" stroke="currentColor" vectorEffect="non-scaling-stroke" />
    </g>
  )
})

const Mark = observer(({ mark, top, amount }: { mark: DepthMark; top: number; amount: string }) => (
  <>
    <i
      className={`absolute grid size-16 -translate-1/2 place-items-center rounded-8 border ${mark.isBuy ? 'text-up' : 'text-down'}`}
      style={{ left: `${100 * mark.share}%`, top: `${100 * top}%` }}
    >
      <i className="size-5 rounded-3 bg-current" />
    </i>
    <div className="absolute right-0 flex min-h-max items-center" style={centredAt(top, 'y')}>
      <Readout>{amount}</Readout>
    </div>
  </>
))

const Readout = observer(({ children }: { children: string }) => (
  <output className="rounded-2 bg-dark05 px-4 py-2 text-white01 leading-[1.2]">{children}</output>
))
