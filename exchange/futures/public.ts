import type { Call, Method } from '../call'
import { contractSecondsOf } from '../shared/intervals'
import type { ContractMarket } from '../world/ContractMarket'
import { contractFigures } from '../world/figures'
import { Refused } from '../world/Refused'

function marketOf({ world, values: { symbol = '' } }: Call): ContractMarket {
  const market = world.contractMarkets.get(symbol.toUpperCase())
  if (!market) throw new Refused('10002', { zh: `没有${symbol}市场`, en: `There is no market ${symbol}` })
  return market
}

/** Something of each market of the area by its symbol, or of the one that the call names. */
const bySymbol =
  (show: (market: ContractMarket) => unknown): Method =>
  (call) => {
    const all = [...call.world.contractMarkets.values()]
    const markets = call.values.symbol ? [marketOf(call)] : all.filter(({ area }) => !call.area || area === call.area)
    return Object.fromEntries(markets.map((market) => [market.symbol, show(market)]))
  }

export const ticker = bySymbol(contractFigures)
export const spotPrice = bySymbol(({ index, priceDigits }) => index.toFixed(priceDigits))
export const markPrice = bySymbol(({ mark, priceDigits }) => mark.toFixed(priceDigits))

export const depth: Method = (call) =>
  marketOf(call).book(Number(call.values.size) || 20, Number(call.values.scale) || 0)

/** Price, amount, side and time of the latest trades, the oldest first. Side 1 is drawn as a purchase. */
export const trade: Method = (call) =>
  marketOf(call)
    .trades.slice(-(Number(call.values.size) || 20))
    .map(({ price, amount, resting, time }) => [price, amount, resting === 'sell' ? 1 : 2, Math.floor(time / 1000)])

/** The oldest first. */
export const kline: Method = (call) => {
  const seconds = contractSecondsOf(call.values.period ?? '')
  if (!seconds) throw new Refused('10002', 'There is no such period')
  const bars = marketOf(call)
    .chart(seconds)
    .last(Number(call.values.size) || 1000)
  return bars.map(({ time, open, high, low, close, volume }) => [open, high, low, close, volume, time])
}
