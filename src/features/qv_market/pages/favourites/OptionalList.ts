import { observed } from 'platform/PageState'
import { withLoading } from 'qv_common/network/withLoading'
import type { MarketTradeType } from 'qv_common/utils/MarketTradeType'
import type { QVMarketPriceModel } from 'qv_trade_base/model/QVMarketPriceModel'
import { favouriteRows } from '../../stores/areas'
import { doEditUserMarketOptional, storeOrder } from '../../stores/favouriteChanges'
import type { Rows } from '../../stores/knownMarkets'

const symbolsOf = (rows: Rows) => rows.map(({ symbol }) => symbol)

/** The user's favourites of one kind while they are edited. */
export class OptionalList {
  /** In the new order; nothing until one is moved. */
  private order: readonly string[] | undefined = undefined
  ticked: ReadonlySet<string> = new Set()

  constructor(readonly type: MarketTradeType) {
    observed(this)
  }

  /** What was added elsewhere meanwhile comes last. */
  get rows(): Rows {
    const stored = favouriteRows(this.type) ?? []
    const { order } = this
    if (!order) return stored
    const places = new Map(order.map((symbol, place) => [symbol, place]))
    const placeOf = ({ symbol }: QVMarketPriceModel) => places.get(symbol) ?? order.length
    return stored.toSorted((a, b) => placeOf(a) - placeOf(b))
  }

  get isAllTicked(): boolean {
    return this.rows.length > 0 && this.rows.every(({ symbol }) => this.ticked.has(symbol))
  }

  tickAll(isTicked: boolean): void {
    this.ticked = new Set(isTicked ? symbolsOf(this.rows) : [])
  }
  tick(symbol: string): void {
    const ticked = new Set(this.ticked)
    if (!ticked.delete(symbol)) ticked.add(symbol)
    this.ticked = ticked
  }

  move(from: number, to: number): void {
    const symbols = symbolsOf(this.rows)
    symbols.splice(to, 0, ...symbols.splice(from, 1))
    this.order = symbols
  }

  /** One after the other. Those that the exchange keeps stay in the list, and ticked. */
  deleteTicked(): Promise<void> {
    return withLoading(true, async () => {
      for (const row of this.rows.filter(({ symbol }) => this.ticked.has(symbol)))
        if (await doEditUserMarketOptional(row, { isWanted: false, showLoading: false })) this.tick(row.symbol)
    })
  }

  async save(): Promise<void> {
    if (this.order) await storeOrder(this.type, this.rows)
  }
}
