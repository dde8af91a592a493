import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import type { QVFuturesMarket } from './QVFuturesMarket'

// What a position is worth now. The second contract lists the positions of all markets: each comes with its own price.

export const markPriceOf = (market: QVFuturesMarket, { tagPrice }: FuturesPositions): string =>
  tagPrice || market.tagPrice

/** The second contract reckons it itself. */
export const profitOf = (market: QVFuturesMarket, position: FuturesPositions): string =>
  position.tagPrice
    ? position.unrealizedPnl
    : FuturesPositions.operatorUnrealizedPnl(position, market.markPrice.value ?? '')

export const returnRateOf = (market: QVFuturesMarket, position: FuturesPositions): string =>
  FuturesPositions.operatorReturnRate(position, markPriceOf(market, position))
