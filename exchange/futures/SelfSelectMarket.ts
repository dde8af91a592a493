import type { Method } from '../call'
import { contractUser } from '../shared/contractUser'
import { Refused } from '../world/Refused'

// The favourites of one contract area.

export const list: Method = (call) =>
  call.world.favourites.of(contractUser(call).userId, call.area).map(({ marketName }) => marketName)

export const add: Method = (call) => {
  const { symbol = '' } = call.values
  if (!call.world.contractMarkets.has(symbol.toUpperCase()))
    throw new Refused('10002', { zh: `没有${symbol}市场`, en: `There is no market ${symbol}` })
  call.world.favourites.add(contractUser(call).userId, call.area, symbol)
}

const remove: Method = (call) =>
  call.world.favourites.remove(contractUser(call).userId, call.area, call.values.symbol ?? '')

export { remove as delete }
