import { listOf, or, record } from 'platform/read'
import { levels, type QVHandicapItemModel } from './QVDepthModel'

const amount = (value: unknown) => Number(value) || 0
const level = record({ price: amount, quantity: amount })
const named = (list: unknown): QVHandicapItemModel[] =>
  listOf(level)(list).map(({ price, quantity }) => ({ price, amount: quantity }))

const sides = record({ asks: or(levels, []), bids: or(levels, []), ask: or(named, []), bid: or(named, []) })

/** The order book of a contract market; the best price comes first on either side. */
export interface FuturesDepthModel {
  asks: QVHandicapItemModel[]
  bids: QVHandicapItemModel[]
}
export const FuturesDepthModel = {
  /** The two back ends of the contracts name the sides and their levels differently. */
  fromJson(map: unknown): FuturesDepthModel {
    const { asks, bids, ask, bid } = sides(map)
    return { asks: [...asks, ...ask], bids: [...bids, ...bid] }
  },
}
