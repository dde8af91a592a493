import { observer } from 'mobx-react-lite'
import { lightHaptic } from 'platform/device'
import { PageState } from 'platform/PageState'
import type { QVFuturesResponse } from 'qv_common/network/FuturesGeneral'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import { showUnknownOutcome } from 'qv_trade_base/utils/OrderTaps'
import type { ReactNode } from 'react'
import { futuresEventBus, PushRefreshRecordEvent } from '../common/events'
import { localized } from '../common/localized'
import type { QVFuturesMarket } from '../page/futures/QVFuturesMarket'
import { closable } from './positionSums'

/** What a sheet is about. It keeps to the market that the page shows when it opens. */
export interface PositionSheetProps {
  market: QVFuturesMarket
  position: FuturesPositions
  close: () => void
}

/** What the sheets about a position share: its price, its market's digits, and one request at a time. */
export abstract class PositionSheetState extends PageState {
  readonly market: QVFuturesMarket
  readonly position: FuturesPositions
  readonly close: () => void
  readonly closable: string
  priceDecimal: number
  amountDecimal: number
  isSubmitting = false

  constructor({ market, position, close }: PositionSheetProps) {
    super()
    this.market = market
    this.position = position
    this.close = close
    this.closable = closable(position)
    this.priceDecimal = market.priceDecimal
    this.amountDecimal = market.amountDecimal
  }

  get family() {
    return this.market.family
  }
  /** It stays live under the open sheet. */
  get tagPrice(): string {
    const { id, tagPrice } = this.position
    const now = this.market.account.positionsList?.find((one) => one.id === id)?.tagPrice ?? tagPrice
    return now || this.market.tagPrice
  }
  get exchange(): string {
    return FuturesPositions.exchangeName(this.position)
  }
  get currency(): string {
    return FuturesPositions.currencyName(this.position)
  }

  /** Sends an order unless one is on its way. True when it was accepted. Without an answer nobody knows. */
  protected async send(request: () => Promise<QVFuturesResponse<unknown> | undefined>): Promise<boolean> {
    lightHaptic()
    if (this.isSubmitting) return false
    this.isSubmitting = true
    const reply = await request()
    this.isSubmitting = false
    if (reply) CommonToast.show(reply.message)
    const isDone = reply?.code === this.family.successCode
    if (isDone || !reply) futuresEventBus.fire(new PushRefreshRecordEvent())
    // To send it again might do it twice.
    if (!reply) {
      this.close()
      void showUnknownOutcome()
    }
    return isDone
  }
}

export const sideColour = (position: FuturesPositions): string =>
  FuturesPositions.isShort(position) ? 'text-down' : 'text-up'

/** "ETH/USDT perpetual, long, 20x", and three figures of the position. */
export const PositionHead = observer(
  ({ page, figures }: { page: PositionSheetState; figures: readonly (readonly [label: string, value: string])[] }) => {
    const { position, currency, exchange, family } = page
    const colour = sideColour(position)
    return (
      <div>
        <p className="mb-10 flex justify-between text-12">
          {localized('合约')}
          <span className="flex gap-8 font-medium text-white01">
            <span>
              {currency}/{exchange}
            </span>
            <span>{localized(family.hasModes ? '永续' : '差价')}</span>
            <span className={colour}>{localized(FuturesPositions.isShort(position) ? '卖1' : '买1')}</span>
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
  },
)

export const PriceHead = observer(({ page }: { page: PositionSheetState }) => (
  <PositionHead
    page={page}
    figures={[
      [`${localized('开仓价格')}(${page.exchange})`, page.position.avgPrice],
      [`${localized('标记价格')}(${page.exchange})`, page.tagPrice],
      [`${localized('仓位总价')}(${page.currency})`, page.closable],
    ]}
  />
))

/** A profit with its sign and colour. */
export function signed(profit: string): { text: string; colour: string } {
  const value = StringUtil.isNum(profit) ? Number(profit) : 0
  return value > 0
    ? { text: `+${profit}`, colour: 'text-up' }
    : { text: profit, colour: value < 0 ? 'text-down' : 'text-white01' }
}

export const ProfitLine = observer(({ profit, children }: { profit: string; children: ReactNode }) => {
  const { text, colour } = signed(profit)
  return (
    <p className="flex items-baseline gap-6 text-12 text-gray02">
      {localized('预计盈亏')}
      <span className={`text-18 tabular-nums ${colour}`}>{text}</span>
      <span className="text-14 text-white01">{children}</span>
    </p>
  )
})
