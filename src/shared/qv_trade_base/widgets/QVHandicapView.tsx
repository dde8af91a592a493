import { observer } from 'mobx-react-lite'
import { lightHaptic } from 'platform/device'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { type ReactNode, useRef, useState } from 'react'
import { tradeLocalized } from '../common/tradeLocalized'
import type { BookSides, QVHandicapItemModel } from '../model/QVDepthModel'
import { offeredUpTo } from '../utils/TradeOrder'
import { HandicapControls } from './HandicapControls'
import { amountText, type HandicapRow, prepareData, type QVHandicapViewStyle } from './handicap'

interface Props extends BookSides {
  /** The current price, or "--". */
  price: string
  /** Under the current price. */
  priceExtraView?: ReactNode
  currency: string
  exchange: string
  priceDecimal: number
  amountDecimal: number
  /** Rows a side while both are shown. */
  sideCount: number
  /** Without the zeros at the end of a fraction. */
  filterZero?: boolean
  /** Otherwise amounts are converted into the quote coin. */
  isAmountUseCurrency?: boolean
  /** With all that is offered up to that price. */
  handicapItemOnTap: (level: QVHandicapItemModel, offered: string) => void
  /** The merge steps offered, and the one in use. */
  marketDepth?: readonly string[]
  selectedDepth?: string
  /** Without it the book has no controls at its foot. */
  marketDepthOnChange?: (step: string) => void
}

/** Asks above the price and bids below it, each with a bar for all that is offered up to that price. */
export const QVHandicapView = observer(function QVHandicapView(props: Props) {
  const { asks, bids, price, priceExtraView, currency, exchange, sideCount, isAmountUseCurrency = true } = props
  const { marketDepth = [], selectedDepth = '', marketDepthOnChange } = props
  const [style, setStyle] = useState<QVHandicapViewStyle>('all')
  const { sellData, buyData } = prepareData({ asks, bids }, sideCount, style)
  return (
    <div className="flex h-full flex-col">
      <div className="mb-2 grid grid-cols-[auto_auto] justify-between text-10 text-gray02 leading-[1.3]">
        <span>{tradeLocalized('价格')}</span>
        <span className="text-right">{tradeLocalized('数量')}</span>
        <span>({exchange})</span>
        <span className="text-right">({isAmountUseCurrency ? currency : exchange})</span>
      </div>
      <Side {...props} side={asks} rows={sellData.reverse()} name={tradeLocalized('depth_sell')} colour="text-down" />
      <div className="py-4">
        <Price key={`${currency}/${exchange}`} price={price} />
        {priceExtraView}
      </div>
      <Side {...props} side={bids} rows={buyData} name={tradeLocalized('depth_buy')} colour="text-up" />
      {marketDepthOnChange && (
        <HandicapControls
          marketDepth={marketDepth}
          selectedDepth={selectedDepth}
          marketDepthOnChange={marketDepthOnChange}
          style={style}
          setStyle={setStyle}
        />
      )}
    </div>
  )
})

interface SideProps extends Props {
  side: readonly QVHandicapItemModel[]
  /** From top to bottom. */
  rows: readonly HandicapRow[]
  name: string
  /** The class of the side's colour. */
  colour: string
}

/**
 * Most rows change with every update, so they are no components of their own, and all bars are one shape: a slow phone
 * draws 20 books a second.
 */
const Side = observer(({ side, rows, name, colour, handicapItemOnTap, ...book }: SideProps) => {
  const { priceDecimal, filterZero = true } = book
  /** Takes what stood there when the finger came down: until it is lifted, another price may have come into the row. */
  const touched = useRef<() => void>(undefined)
  const take = (level: QVHandicapItemModel) => {
    lightHaptic()
    handicapItemOnTap(level, offeredUpTo(level, side))
  }
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset is for a form
    <div role="group" aria-label={name} className={`relative text-12 leading-20 ${colour}`}>
      <svg
        viewBox={`0 0 100 ${rows.length}`}
        preserveAspectRatio="none"
        fill="currentColor"
        className="absolute size-full opacity-10"
        aria-hidden="true"
      >
        <path d={rows.map(({ filled }, at) => `M100 ${at}v1h${-filled}v-1z`).join('')} />
      </svg>
      {rows.map(({ level }, at) =>
        level ? (
          <button
            key={at}
            type="button"
            className="relative block h-20 w-full text-left contain-strict"
            onPointerDown={() => {
              touched.current = () => take(level)
            }}
            // A keyboard's click has no pointer, and counts no clicks.
            onClick={({ detail }) => (detail && touched.current ? touched.current() : take(level))}
          >
            <span>{StringUtil.withDecimal(String(level.price), priceDecimal, { filterZero })}</span>
            <span className="absolute right-0 text-white02">{amountText(level.amount, book)}</span>
          </button>
        ) : (
          <div key={at} className="h-20" />
        ),
      )}
    </div>
  )
})

/** In the colour of its last move. */
const Price = observer(function Price({ price }: { price: string }) {
  const last = useRef({ price, isUp: true })
  const change = Number(price) - Number(last.current.price)
  last.current = { price, isUp: change ? change > 0 : last.current.isUp }
  return <div className={`text-18 leading-[1.2] ${last.current.isUp ? 'text-up' : 'text-down'}`}>{price}</div>
})
