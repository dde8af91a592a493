import { observer } from 'mobx-react-lite'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import type { ComponentProps } from 'react'
import { localized } from '../../assets/localized'
import { FuturesSheet } from '../../widgets/FuturesSheet'
import type { PositionSheetState } from './PositionSheetState'

interface Props {
  page: PositionSheetState
}

type Frame = ComponentProps<typeof FuturesSheet>
type SheetProps = Props & Pick<Frame, 'children'> & Partial<Frame>

/** A sheet about a position. It says so when the position is there no longer. */
export const PositionSheet = observer(({ page, ...sheet }: SheetProps) => (
  <FuturesSheet
    onCancel={page.close}
    onConfirm={() => void page.onConfirm()}
    {...sheet}
    // While an order is on its way this is what it was meant to do.
    problem={page.isGone && !page.isSubmitting ? localized('该仓位已不在持仓列表中，可能已平仓。') : undefined}
  />
))

interface HeadProps extends Props {
  figures: readonly (readonly [label: string, value: string])[]
}

/** "ETH/USDT perpetual, long, 20x", and three figures of the position. */
export const PositionHead = observer(({ page, figures }: HeadProps) => {
  const { position, currency, exchange, family } = page
  const isShort = FuturesPositions.isShort(position)
  const colour = isShort ? 'text-down' : 'text-up'
  return (
    <div>
      <p className="mb-10 flex justify-between gap-8 text-12">
        {localized('合约')}
        <span className="flex gap-8 font-medium text-white01">
          <span>
            {currency}/{exchange}
          </span>
          <span>{localized(family.isPerpetual ? '永续' : '差价')}</span>
          <span className={colour}>{localized(isShort ? '卖1' : '买1')}</span>
          <span>{position.leverage}x</span>
        </span>
      </p>
      <dl className="grid grid-cols-3 gap-8 rounded-3 bg-dark01 p-12">
        {figures.map(([label, value], at) => (
          <div key={label} className={`min-w-0 ${['text-left', 'text-center', 'text-right'][at]}`}>
            <dt className="truncate text-10 text-gray02">{label}</dt>
            <dd className={`truncate text-16 tabular-nums ${colour}`}>{value}</dd>
          </div>
        ))}
      </dl>
    </div>
  )
})

export const PriceHead = observer(({ page }: Props) => (
  <PositionHead
    page={page}
    figures={[
      [`${localized('开仓价格')}(${page.exchange})`, page.position.avgPrice],
      [`${localized('标记价格')}(${page.exchange})`, page.tagPrice],
      [`${localized('仓位总价')}(${page.currency})`, page.ifKnown(page.closable)],
    ]}
  />
))

interface ProfitProps {
  /** Read here, so that a new price draws nothing else. */
  profit: () => string
  unit: string
}

export const ProfitLine = observer(({ profit, unit }: ProfitProps) => {
  const text = profit()
  const value = StringUtil.toNumber(text)
  const colour = value > 0 ? 'text-up' : value < 0 ? 'text-down' : 'text-white01'
  return (
    <p className="flex items-baseline gap-6 text-12 text-gray02">
      {localized('预计盈亏')}
      <span className={`text-18 tabular-nums ${colour}`}>{value > 0 ? `+${text}` : text}</span>
      <span className="text-14 text-white01">{unit}</span>
    </p>
  )
})
