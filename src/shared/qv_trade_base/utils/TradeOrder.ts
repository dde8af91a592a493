import { StringUtil } from 'qv_common/utils/StringUtil'
import { TextController } from 'qv_common/widgets/TextController'
import type { BookSides, QVHandicapItemModel } from '../model/QVDepthModel'

/** What every order form has. A page's own order adds to it, and calls `observed` when it is finished. */
export abstract class TradeOrder {
  readonly triggerInputController = new TextController()
  readonly priceInputController = new TextController()
  readonly amountInputController = new TextController()
  /** In percent of what can be traded. */
  sliderValue = 0
  /** The book fills the price once, and never over what the user has typed. */
  isPriceInitialized = false

  /** Writes a price of the book: in plain digits, and no more of them than the market has. */
  writePrice(price: number, digits: number, field = this.priceInputController): void {
    field.text = StringUtil.withDecimal(String(price), digits, { filterZero: true })
  }

  /** Puts the best price of the book into an order that has none yet. */
  takeBestPrice({ asks, bids }: BookSides, isBuy: boolean, digits: number): void {
    if (this.isPriceInitialized) return
    const best = (isBuy ? bids : asks)[0]
    if (bids.length && asks.length && best) this.writePrice(best.price, digits)
    this.isPriceInitialized = true
  }
}

/** The sum of the amounts from the best price of a side to this one. */
export const offeredUpTo = (level: QVHandicapItemModel, side: readonly QVHandicapItemModel[]): string =>
  side.slice(0, side.indexOf(level) + 1).reduce((sum, { amount }) => StringUtil.addDecStr(sum, String(amount)), '0')
