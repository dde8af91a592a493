import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import { plainMarketName } from 'qv_trade_base/model/marketCoins'
import type { QVFuturesMarket } from './QVFuturesMarket'

// What a position is worth now. The second contract lists the positions of all markets: each comes with its own price.

export const isOfMarket = ({ family, symbol }: QVFuturesMarket, { marketName }: FuturesPositions): boolean =>
  family.isPerpetual || plainMarketName(marketName) === symbol

export const markPriceOf = (market: QVFuturesMarket, position: FuturesPositions): string =>
  position.tagPrice || (isOfMarket(market, position) ? market.tagPrice : '--')

/** The second contract reckons it itself. */
export const profitOf = (market: QVFuturesMarket, position: FuturesPositions): string =>
  market.family.isPerpetual
    ? FuturesPositions.operatorUnrealizedPnl(position, market.markPrice.value ?? '')
    : position.unrealizedPnl

export const returnRateOf = (market: QVFuturesMarket, position: FuturesPositions): string =>
  FuturesPositions.operatorReturnRate(position, markPriceOf(market, position))
