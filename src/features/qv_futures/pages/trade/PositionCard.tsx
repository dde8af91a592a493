import { observer } from 'mobx-react-lite'
import { usePassedFocus } from 'platform/passFocus'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import { type ReactNode, useRef } from 'react'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { markPriceOf, profitOf, returnRateOf } from './positionFigures'
import type { QVFuturesPageState } from './QVFuturesPageState'
import { positionOnTap } from './sheets'

const Add = images['icon_round_add.png']
const Share = images['icon_position_share.png']

interface Props {
  page: QVFuturesPageState
  position: FuturesPositions
}

/** An open position. What depends on the price is drawn alone when the price moves. */
export const PositionCard = observer(({ page, position }: Props) => {
  const { market, family } = page
  const [currency, exchange] = [FuturesPositions.currencyName(position), FuturesPositions.exchangeName(position)]
  const open = (sheet: Parameters<typeof positionOnTap>[2]) => () => void positionOnTap(page, position, sheet)
  const about = nameOf(position)
  const { positions } = market.account
  /** What an order changes whose outcome nobody knows. */
  const figure = (value: () => string) => () => (positions.isOld ? '--' : value())
  const row = useRef<HTMLElement>(null)
  usePassedFocus(row)
  const marginRate = `${FuturesPositions.operatorMarginRate(position)}%`
  return (
    <article ref={row} className="mx-15 flex flex-col gap-12 border-dark04 border-b py-14 text-12">
      <Head page={page} position={position} />
      <div className="grid grid-cols-2">
        <Cell
          label={`${localized('未实现盈亏')}(${exchange})`}
          value={figure(() => profitOf(market, position))}
          isLarge
          isColoured
        />
        <Cell
          label={localized('回报率')}
          value={figure(() => `${returnRateOf(market, position)}%`)}
          isLarge
          isColoured
          isEnd
        />
      </div>
      <div className="grid grid-cols-3 gap-x-8 gap-y-12">
        <Cell label={`${localized('持仓数量')}(${currency})`} value={figure(() => position.amount)} />
        <button
          type="button"
          className="relative min-w-0 text-left after:absolute after:-inset-6 pressed:opacity-60"
          onClick={open('MarginAdjustDialog')}
        >
          <span className="sr-only">{about}</span>
          <Cell
            label={
              <>
                {localized('保证金')}({market.info.isSupportMixMargin ? `${currency}+` : ''}
                {exchange})<Add className="ml-2 inline size-12" />
              </>
            }
            value={figure(() =>
              StringUtil.withDecimal(position.margin, family.digits(market, position.marketName)?.priceDecimal ?? 2),
            )}
          />
        </button>
        <Cell label={localized('保证金率')} value={figure(() => marginRate)} isColoured isEnd />
        <Cell label={`${localized('开仓价格')}(${exchange})`} value={figure(() => position.avgPrice)} />
        <Cell label={`${localized('标记价格')}(${exchange})`} value={() => markPriceOf(market, position)} />
        <Cell label={localized('强平价格')} value={figure(() => position.liquidatePrice)} isEnd />
      </div>
      <footer className="flex gap-10">
        {family.isPerpetual ? (
          <>
            <Act about={about} onTap={open('MarginAppendDialog')}>
              {localized('自动增加')}
            </Act>
            <Act about={about} onTap={open('PositionStopDialog')}>
              {localized('止盈止损')}
            </Act>
          </>
        ) : (
          <Act about={about} onTap={open('MarginAdjustDialog')}>
            {localized('保证金')}
          </Act>
        )}
        <Act about={about} onTap={open('PositionCloseDialog')}>
          {localized('平仓')}
        </Act>
      </footer>
    </article>
  )
})

const sideName = (position: FuturesPositions) => localized(FuturesPositions.isShort(position) ? '卖1' : '买1')
const marketName = ({ marketName }: FuturesPositions) => marketName.replace('_', '/')
/** Spoken, each button says which position it is about. */
const nameOf = (position: FuturesPositions) => `${marketName(position)} ${sideName(position)}`

/** How soon the position would be made smaller by force, in quarters. */
const lighten = ['0', '1', '2', '3', '4'] as const

const Head = observer(({ page, position }: Props) => {
  const isShort = FuturesPositions.isShort(position)
  const level = position.autoLightenRatio === '' ? undefined : lighten[Number(position.autoLightenRatio) * 4]
  const Level = level && images[`icon_auto_lighten${level}.png`]
  const tag = 'shrink-0 rounded-2 bg-dark04 px-4 py-2 text-10 text-gray02'
  return (
    <header className="flex items-center gap-6">
      <span className={`shrink-0 rounded-2 px-5 py-2 text-12 text-label ${isShort ? 'bg-down' : 'bg-up'}`}>
        {sideName(position)}
      </span>
      <b className="min-w-0 truncate text-14 text-white01">{marketName(position)}</b>
      <span className={tag}>{localized(page.family.isPerpetual ? '永续' : '差价')}</span>
      <span className={tag}>{localized(FuturesPositions.marginModeName(position))}</span>
      <span className={tag}>{position.leverage}x</span>
      {Level && (
        <span role="img" aria-label={`${localized('自动减仓指示')} ${level}/4`} className="shrink-0">
          <Level className="size-16" />
        </span>
      )}
      <button
        type="button"
        aria-label={`${localized('分享')}: ${nameOf(position)}`}
        className="relative ml-auto shrink-0 text-gray02 after:absolute after:-inset-10 pressed:opacity-60"
        onClick={async () => (await import('./sharePosition')).shareOnTap(page, position)}
      >
        <Share className="size-18" />
      </button>
    </header>
  )
})

const Act = observer(({ about, onTap, children }: { about: string; onTap: () => void; children: string }) => (
  <CommonButton
    buttonSize="SMALLER"
    look="gray"
    aria-label={`${children}: ${about}`}
    className="h-28 min-w-0 flex-1"
    onClick={onTap}
  >
    {children}
  </CommonButton>
))

interface CellProps {
  label: ReactNode
  value: () => string
  isLarge?: boolean
  /** By its sign. */
  isColoured?: boolean
  isEnd?: boolean
}

const Cell = observer(({ label, value, isLarge, isColoured, isEnd }: CellProps) => {
  const text = value()
  const colour = !isColoured || text === '--' ? 'text-white01' : text.includes('-') ? 'text-down' : 'text-up'
  return (
    <div className={`min-w-0 ${isEnd ? 'text-right' : ''}`}>
      <div className="truncate text-10 text-gray02">{label}</div>
      <div className={`truncate tabular-nums ${colour} ${isLarge ? 'text-18' : ''}`}>{text}</div>
    </div>
  )
})
