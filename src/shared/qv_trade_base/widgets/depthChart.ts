import { StringUtil } from 'qv_common/utils/StringUtil'
import type { QVHandicapItemModel } from '../model/QVDepthModel'

/** A point of the chart's outline: `amount` is all that is offered up to this price. */
export type DepthEntity = QVHandicapItemModel

/** The points of one side from the best price outwards. */
function packingData(levels: readonly QVHandicapItemModel[], isBuy: boolean): DepthEntity[] {
  let sum = 0
  return levels
    .toSorted((a, b) => (isBuy ? b.price - a.price : a.price - b.price))
    .map(({ price, amount }) => {
      sum += amount
      return { price, amount: sum }
    })
}

export interface DepthChart {
  /** By rising price: the best bid is the last, the best ask the first. */
  buy: readonly DepthEntity[]
  sell: readonly DepthEntity[]
  /** The amount at the chart's upper edge. */
  maxVolume: number
}

export function depthChart(bids: readonly QVHandicapItemModel[], asks: readonly QVHandicapItemModel[]): DepthChart {
  const buy = packingData(bids, true).reverse()
  const sell = packingData(asks, false)
  return { buy, sell, maxVolume: 1.05 * Math.max(buy[0]?.amount ?? 0, sell.at(-1)?.amount ?? 0) }
}

/** Bids fill the left half and asks the right one, evenly by rank. From 0 at the left edge to 1. */
export function shareOf(side: readonly DepthEntity[], at: number, isBuy: boolean): number {
  return (isBuy ? 0 : 0.5) + 0.5 * (at / Math.max(1, side.length - 1))
}

export interface DepthMark extends DepthEntity {
  isBuy: boolean
  share: number
}

/** The point nearest to where a finger lies, from 0 at the left edge to 1. */
export function markAt({ buy, sell }: DepthChart, finger: number): DepthMark | undefined {
  const isBuy = finger <= 0.5
  const side = isBuy ? buy : sell
  const rank = Math.round(2 * (finger - (isBuy ? 0 : 0.5)) * (side.length - 1))
  const at = Math.min(side.length - 1, Math.max(0, rank))
  const point = side[at]
  return point && { ...point, isBuy, share: shareOf(side, at, isBuy) }
}

/** How far the best prices lie apart, in percent of the current one. */
export function computePercentage(
  [bid]: readonly QVHandicapItemModel[],
  [ask]: readonly QVHandicapItemModel[],
  price: string,
): string {
  const spread = bid && ask && Number(price) ? ((ask.price - bid.price) / Number(price)) * 100 : Number.NaN
  return `${StringUtil.withDecimal(String(spread), 4) || '--'}%`
}
