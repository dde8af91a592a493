import { StringUtil } from 'qv_common/utils/StringUtil'
import type { BookSides, QVHandicapItemModel } from '../model/QVDepthModel'

/** Which sides of an order book are shown. */
export type QVHandicapViewStyle = 'all' | 'buy' | 'sell'

export interface HandicapRow {
  /** Nothing where the book ends before the rows do. */
  level?: QVHandicapItemModel
  /** How much of the row its bar fills, in whole percent: all amounts from the best price to this one. */
  filled: number
}

/** The rows of both sides, best price first. One side alone takes the room of both, and both share one scale. */
export function prepareData({ asks, bids }: BookSides, sideCount: number, style: QVHandicapViewStyle = 'all') {
  const sums = (levels: BookSides['asks'], rows: number) => {
    let sum = 0
    return Array.from({ length: rows }, (_, at) => {
      const level = levels[at]
      sum += level?.amount ?? 0
      return { level, sum }
    })
  }
  const rowsOf = (side: QVHandicapViewStyle) => (style === 'all' ? sideCount : style === side ? 2 * sideCount : 0)
  const sell = sums(asks, rowsOf('sell'))
  const buy = sums(bids, rowsOf('buy'))
  const most = Math.max(sell.at(-1)?.sum ?? 0, buy.at(-1)?.sum ?? 0)
  const fill = (side: typeof sell): HandicapRow[] =>
    side.map(({ level, sum }) => ({ level, filled: level && most ? Math.trunc((100 * sum) / most) : 0 }))
  return { sellData: fill(sell), buyData: fill(buy) }
}

interface AmountOptions {
  amountDecimal: number
  /** Without the zeros at the end of a fraction. */
  filterZero?: boolean
  /** Otherwise the amount is converted into the quote coin at the current price. */
  isAmountUseCurrency?: boolean
  price: string
}

export function amountText(amount: number, options: AmountOptions): string {
  const { amountDecimal, filterZero = true, isAmountUseCurrency = true, price } = options
  const cut = StringUtil.withDecimal(String(amount), amountDecimal, { filterZero })
  if (isAmountUseCurrency) return StringUtil.formatUnit(cut)
  return StringUtil.isNum(price) ? StringUtil.formatUnit(StringUtil.multiplyDecStr(cut, price)) : '--'
}
