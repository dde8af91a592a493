import { observer } from 'mobx-react-lite'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import { images } from '../../assets/images'
import { localized } from '../../common/localized'
import { positionOnTap } from './QVFuturesPageAction'
import type { QVFuturesPageState } from './QVFuturesPageState'

const Add = images['icon_round_add.png']

interface Props {
  page: QVFuturesPageState
  position: FuturesPositions
}

/** An open position. What depends on the price is drawn alone when the price moves. */
export const PositionCard = observer(({ page, position }: Props) => {
  const isShort = FuturesPositions.isShort(position)
  const { priceDecimal, info } = page.market
  const [currency, exchange] = [FuturesPositions.currencyName(position), FuturesPositions.exchangeName(position)]
  const open = (sheet: Parameters<typeof positionOnTap>[2]) => () => void positionOnTap(page, position, sheet)
  const tag = 'rounded-2 bg-dark04 px-4 py-2 text-10 text-gray02'
  return (
    <article className="mx-15 flex flex-col gap-12 border-dark04 border-b py-14 text-12">
      <header className="flex items-center gap-6">
        <span className={`rounded-2 px-5 py-2 text-12 text-label ${isShort ? 'bg-down' : 'bg-up'}`}>
          {localized(isShort ? '卖1' : '买1')}
        </span>
        <b className="text-14 text-white01">
          {currency}/{exchange}
        </b>
        <span className={tag}>{localized('永续')}</span>
        <span className={tag}>{localized(FuturesPositions.marginModeName(position))}</span>
        <span className={tag}>{position.leverage}x</span>
      </header>
      <Profit page={page} position={position} />
      <div className="grid grid-cols-3 gap-y-12">
        <Cell label={`${localized('持仓数量')}(${currency})`}>{position.amount}</Cell>
        <button
          type="button"
          className="relative min-w-0 text-left after:absolute after:-inset-6 pressed:opacity-60"
          onClick={open('MarginAdjustDialog')}
        >
          <Cell label={`${localized('保证金')}(${info.isSupportMixMargin ? `${currency}+` : ''}${exchange})`} isTapped>
            {StringUtil.withDecimal(position.margin, priceDecimal)}
          </Cell>
        </button>
        <Cell label={localized('保证金率')} isEnd>{`${FuturesPositions.operatorMarginRate(position)}%`}</Cell>
        <Cell label={`${localized('开仓价格')}(${exchange})`}>{position.avgPrice}</Cell>
        <MarkPrice page={page} position={position} />
        <Cell label={localized('强平价格')} isEnd>
          {position.liquidatePrice}
        </Cell>
      </div>
      <footer className="flex gap-10">
        {page.family.hasModes ? (
          <>
            <Act onTap={open('MarginAppendDialog')}>{localized('自动增加')}</Act>
            <Act onTap={open('PositionStopDialog')}>{localized('止盈止损')}</Act>
          </>
        ) : (
          <Act onTap={open('MarginAdjustDialog')}>{localized('保证金')}</Act>
        )}
        <Act onTap={open('PositionCloseDialog')}>{localized('平仓')}</Act>
      </footer>
    </article>
  )
})

/** The second contract lists the positions of all markets, each with its own price. */
const markOf = ({ page, position }: Props) => position.tagPrice || page.market.tagPrice

const Profit = observer(({ page, position }: Props) => {
  const tagPrice = markOf({ page, position })
  const exchange = FuturesPositions.exchangeName(position)
  const profit = FuturesPositions.operatorUnrealizedPnl(position, tagPrice)
  const colour = profit.includes('-') ? 'text-down' : 'text-up'
  return (
    <div className="grid grid-cols-2">
      <Cell label={`${localized('未实现盈亏')}(${exchange})`} look={`text-18 ${colour}`}>
        {profit}
      </Cell>
      <Cell label={localized('回报率')} look={`text-18 ${colour}`} isEnd>
        {`${FuturesPositions.operatorReturnRate(position, tagPrice)}%`}
      </Cell>
    </div>
  )
})

const MarkPrice = observer((props: Props) => (
  <Cell label={`${localized('标记价格')}(${props.page.market.exchange})`}>{markOf(props)}</Cell>
))

const Act = observer(({ onTap, children }: { onTap: () => void; children: string }) => (
  <CommonButton buttonSize="SMALLER" look="gray" className="h-28 min-w-0 flex-1" onClick={onTap}>
    {children}
  </CommonButton>
))

interface CellProps {
  label: string
  isTapped?: boolean
  look?: string
  isEnd?: boolean
  children: string
}
const Cell = observer(({ label, look = 'text-white01', isEnd, isTapped, children }: CellProps) => (
  <div className={`min-w-0 ${isEnd ? 'text-right' : ''}`}>
    <div className="truncate text-10 text-gray02">
      {label}
      {isTapped && <Add className="ml-2 inline size-12" />}
    </div>
    <div className={`truncate tabular-nums ${look}`}>{children}</div>
  </div>
))
