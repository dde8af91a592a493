import type { Call } from '../call'
import type { ContractMarket } from '../world/ContractMarket'
import { Refused } from '../world/Refused'

/** The contract market that a call means, by its symbol. */
export function contractMarket({ world, values }: Call, symbol = values.symbol ?? ''): ContractMarket {
  const market = world.contractMarkets.get(symbol.toUpperCase())
  if (!market) throw new Refused('10002', { zh: `没有${symbol}市场`, en: `There is no market ${symbol}` })
  return market
}

/** The same for the second contract, which has fewer of them. */
export function secondMarket(call: Call, symbol?: string): ContractMarket {
  const { symbol: name, second } = contractMarket(call, symbol)
  if (!second) throw new Refused('10002', `${name} is no market of the second contract`)
  return second
}
