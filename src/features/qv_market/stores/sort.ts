import { observed } from 'platform/PageState'
import { StringUtil } from 'qv_common/utils/StringUtil'
import type { SortState } from 'qv_common/widgets/CommonSortWidget'
import type { MarketPrice } from 'qv_trade_base/common/MarketPrices'
import type { QVMarketPriceModel } from 'qv_trade_base/model/QVMarketPriceModel'
import type { Rows } from './knownMarkets'
import { priceOf } from './prices'

export type SortType = 'name' | 'price' | 'riseRate' | 'turnover' | 'vol'

/** By which column all lists of one kind are sorted. */
export class MarketSort {
  type: SortType = 'name'
  state: SortState = 'none'

  constructor() {
    observed(this)
  }

  stateOf(type: SortType): SortState {
    return type === this.type ? this.state : 'none'
  }

  change(type: SortType, state: SortState): void {
    Object.assign(this, { type, state })
  }
}

/** Contracts are compared by their volume. */
const figureOf = (type: SortType, { marketTradeType }: QVMarketPriceModel): keyof MarketPrice => {
  if (type === 'turnover') return marketTradeType === 'futures' ? 'vol' : 'turnoverUsd'
  return type === 'price' || type === 'name' ? 'last' : type
}

const byName = (a: QVMarketPriceModel, b: QVMarketPriceModel) =>
  Number(a.currencyName > b.currencyName) - Number(a.currencyName < b.currencyName)

/** Rows without the figure come last, and those without a price after them. */
export function sorted(rows: Rows, { type, state }: MarketSort): Rows {
  if (state === 'none') return rows
  const keyed = rows.map((row) => {
    const price = priceOf(row)
    const figure = price[figureOf(type, row)]
    const rank = price.last === '--' ? 2 : StringUtil.isNum(figure) ? 0 : 1
    return { row, rank, figure: rank ? 0 : Number(figure) }
  })
  const turn = state === 'down' ? 1 : -1
  const compare = (a: (typeof keyed)[number], b: typeof a) =>
    turn * (type === 'name' ? byName(a.row, b.row) : b.figure - a.figure)
  return keyed.sort((a, b) => a.rank - b.rank || (a.rank ? 0 : compare(a, b))).map(({ row }) => row)
}
