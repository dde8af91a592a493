import { observer } from 'mobx-react-lite'
import { madeFor, observed, PageState, page } from 'platform/PageState'
import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { follow, Live } from 'qv_common/websocket/Live'
import type { QVDepthModel, QVHandicapItemModel } from 'qv_trade_base/model/QVDepthModel'
import { images } from '../../../assets/images'
import { localized } from '../../../common/localized'
import type { KLineMarket } from '../KLineMarket'
import { storedBook } from './storedBook'

const Down = images['icon_arrow_down.png']
const most = 25

interface Owner {
  owner: { market: KLineMarket }
}

/** Levels with the share of the book up to each of them. */
export function depthRows(levels: readonly QVHandicapItemModel[], total: number) {
  let sum = 0
  return levels.slice(0, most).map((level) => {
    sum += level.amount
    return { ...level, share: total > 0 ? Math.min(1, sum / total) : 0 }
  })
}
const sumOf = (levels: readonly QVHandicapItemModel[]) =>
  levels.slice(0, most).reduce((sum, { amount }) => sum + amount, 0)

class OrderBookState extends PageState {
  constructor(readonly owner: Owner['owner']) {
    super()
  }

  /** The merge step chosen; another market begins with its first one. */
  readonly choice = madeFor(() => observed({ step: this.owner.market.source.marketDepth[0] ?? '' }))

  readonly book: () => Live<QVDepthModel> = madeFor(() => {
    const { ask, pushed } = this.owner.market.source.book(this.choice().step, 50)
    return new Live({ ask: async () => (await ask()) ?? this.book().value ?? this.stored().read(), pushed })
  })

  readonly stored = madeFor(() => {
    const { currency, exchange } = this.owner.market.source
    return storedBook(currency + exchange)
  })

  override initState(): void {
    follow(this, () => this.book())
    this.whileVisible(
      () => [this.stored(), this.book()],
      (stored, book) => () => stored.save(book.value),
    )
  }

  async gearOnTap(): Promise<void> {
    const choice = this.choice()
    const items = this.owner.market.source.marketDepth.map((step) => ({ identify: step, text: step }))
    const step = await QVActionDialog.show(items, choice.step)
    if (step) choice.step = step
  }
}

/** The order book: buyers on the left, sellers on the right. */
export const QVOrderBookView = page(
  ({ owner }: Owner) => new OrderBookState(owner),
  (state) => {
    const { bids = [], asks = [] } = state.book().value ?? {}
    const { step } = state.choice()
    const total = Math.max(sumOf(bids), sumOf(asks))
    const { priceDecimal } = state.owner.market.source
    return (
      <div className="px-15 pt-11 pb-8 text-12 text-gray02">
        <div className="mb-8 grid h-20 grid-cols-2 items-center">
          <span>{localized('买')}</span>
          <span className="flex justify-between pl-5">
            {localized('卖')}
            {step && (
              <button
                type="button"
                aria-label={localized('合并深度')}
                className="relative flex h-20 min-w-64 items-center justify-between rounded-3 bg-dark03 px-5 text-10 after:absolute after:-inset-10"
                onClick={() => void state.gearOnTap()}
              >
                {step}
                <Down className="size-12" />
              </button>
            )}
          </span>
        </div>
        <div className="grid grid-cols-2">
          <Side rows={depthRows(bids, total)} priceDecimal={priceDecimal} isBuy />
          <Side rows={depthRows(asks, total)} priceDecimal={priceDecimal} />
        </div>
      </div>
    )
  },
)

interface SideProps {
  rows: ReturnType<typeof depthRows>
  priceDecimal: number
  isBuy?: boolean
}

const Side = observer(({ rows, priceDecimal, isBuy = false }: SideProps) => (
  <ul>
    {rows.map(({ price, amount, share }) => (
      <li
        key={price}
        className={`relative flex h-20 items-center justify-between ${isBuy ? 'flex-row-reverse pr-5 text-up' : 'pl-5 text-down'}`}
      >
        <i
          className={`absolute inset-y-0 bg-current opacity-10 ${isBuy ? 'right-0' : 'left-0'}`}
          style={{ width: `${Math.trunc(100 * share)}%` }}
        />
        <span>{StringUtil.withDecimal(String(price), priceDecimal)}</span>
        <span className="text-gray02">{StringUtil.formatUnit(String(amount), { decimal: 3 })}</span>
      </li>
    ))}
  </ul>
))
