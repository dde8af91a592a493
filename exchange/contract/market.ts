import type { Call, Method } from '../call'
import { secondMarket } from '../shared/contractMarket'
import { contractSecondsOf } from '../shared/intervals'
import { contractBars, contractTrades } from '../shared/marketRows'
import { contractFigures } from '../world/figures'
import type { Level } from '../world/Market'
import { Refused } from '../world/Refused'

// The second contract's prices. A market stands in the path: `depths/BTC_USDT/20`.

const marketIn = (call: Call) => secondMarket(call, call.rest[0])

export const symbols: Method = ({ world }) => [...world.secondMarkets.keys()]

/** A list with one map: the figures of a market by its symbol. */
export const exchanges: Method = (call) => {
  const market = secondMarket(call)
  return [{ [market.symbol]: contractFigures(market) }]
}

export const depths: Method = (call) => {
  const { asks, bids } = call.world.contractBook(marketIn(call), Number(call.rest[1]) || 20)
  const named = (levels: Level[]) => levels.map(([price, quantity]) => ({ price, quantity }))
  return { ask: named(asks), bid: named(bids) }
}

/** Each trade stands in a list of its own. */
export const trades: Method = (call) => contractTrades(marketIn(call), Number(call.rest[1])).map((trade) => [trade])

export const klines: Method = (call) => {
  const seconds = contractSecondsOf(call.rest[1] ?? '')
  if (!seconds) throw new Refused('10002', 'There is no such interval')
  return contractBars(marketIn(call), seconds)
}
