import type { ContractMarket } from '../world/ContractMarket'

// What both contract back ends tell of a market, in rows of figures.

/** Price, amount, side and time of the latest trades, the oldest first. Side 1 is drawn as a purchase. */
export const contractTrades = (market: ContractMarket, count = 20): number[][] =>
  market.trades
    .slice(-count)
    .map(({ price, amount, resting, time }) => [price, amount, resting === 'sell' ? 1 : 2, Math.floor(time / 1000)])

/** The oldest first. */
export const contractBars = (market: ContractMarket, seconds: number, count = 1000): number[][] =>
  market
    .chart(seconds)
    .last(count)
    .map(({ time, open, high, low, close, volume }) => [open, high, low, close, volume, time])
