import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { Live } from 'qv_common/websocket/Live'
import type { KLineSource } from 'qv_trade_base/kline/KLineSource'
import type { QVDepthModel, QVHandicapItemModel } from 'qv_trade_base/model/QVDepthModel'
import { images } from '../../../assets/images'
import { localized } from '../../../common/localized'
import { cacheName } from '../cacheName'
import { storedBook } from './storedBook'

const Down = images['icon_arrow_down.png']
const most = 25

interface Props {
  source: KLineSource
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
  /** The merge step chosen. */
  step: string
  book: Live<QVDepthModel>
  private readonly stored: ReturnType<typeof storedBook>

  constructor(private readonly source: KLineSource) {
    super()
    this.step = source.marketDepth[0] ?? ''
    this.book = new Live(source.book(this.step))
    this.stored = storedBook(cacheName(source))
    this.book.value = this.stored.read()
  }

  override initState(): void {
    this.whileVisible(
      () => [this.book],
      (book) => {
        const end = book.follow()
        return () => {
          end()
          this.stored.save(book.value)
        }
      },
    )
  }

  async gearOnTap(): Promise<void> {
    const items = this.source.marketDepth.map((step) => ({ identify: step, text: step }))
    const step = await QVActionDialog.show(items, this.step)
    if (!step) return
    this.step = step
    this.book = new Live(this.source.book(step))
  }
}

/** The order book: buyers on the left, sellers on the right. */
export const QVOrderBookView = page(
  ({ source }: Props) => new OrderBookState(source),
  (state, { source: { priceDecimal } }) => {
    const { step, book } = state
    const { bids = [], asks = [] } = book.value ?? {}
    const total = Math.max(sumOf(bids), sumOf(asks))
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
