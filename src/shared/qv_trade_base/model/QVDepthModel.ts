import { asTextOrEmpty, at, listOf, record, recordsOf, text } from 'platform/read'
import { StringUtil } from 'qv_common/utils/StringUtil'

/** A price level of an order book. */
export interface QVHandicapItemModel {
  price: number
  amount: number
}

/** Both sides of an order book; the best price comes first on either. */
export interface BookSides {
  asks: readonly QVHandicapItemModel[]
  bids: readonly QVHandicapItemModel[]
}

/** Rows of price and amount. What is no number counts as 0, and a row without an amount is left out. */
export const levels = (rows: unknown): QVHandicapItemModel[] =>
  recordsOf(listOf((entry) => Number(entry) || 0))(rows).flatMap(([price, amount]) =>
    price === undefined || amount === undefined ? [] : [{ price, amount }],
  )

const fromJson = record({ asks: levels, bids: levels, currentPrice: text })

/** An order book; the best price comes first on either side. */
export type QVDepthModel = ReturnType<typeof fromJson>
export const QVDepthModel = {
  fromJson,
  fromWSJson: record({
    asks: at('s', levels),
    bids: at('b', levels),
    currentPrice: at('c', (price) => StringUtil.convertAsOrigin(asTextOrEmpty(price))),
  }),
}
