import type { Method } from '../call'
import { contractMarket } from '../shared/contractMarket'
import { contractSecondsOf } from '../shared/intervals'
import { contractBars, contractTrades } from '../shared/marketRows'
import type { ContractMarket } from '../world/ContractMarket'
import { contractFigures } from '../world/figures'
import { Refused } from '../world/Refused'

/** Something of each market of the area by its symbol, or of the one that the call names. */
const bySymbol =
  (show: (market: ContractMarket) => unknown): Method =>
  (call) => {
    const all = [...call.world.contractMarkets.values()].filter(({ area }) => !call.area || area === call.area)
    const markets = call.values.symbol ? [contractMarket(call)] : all
    return Object.fromEntries(markets.map((market) => [market.symbol, show(market)]))
  }

export const ticker = bySymbol(contractFigures)
export const spotPrice = bySymbol(({ index, priceDigits }) => index.toFixed(priceDigits))
export const markPrice = bySymbol(({ mark, priceDigits }) => mark.toFixed(priceDigits))

export const depth: Method = (call) =>
  call.world.contractBook(contractMarket(call), Number(call.values.size) || 20, Number(call.values.scale) || 0)

export const trade: Method = (call) => contractTrades(contractMarket(call), Number(call.values.size) || 20)

export const kline: Method = (call) => {
  const seconds = contractSecondsOf(call.values.period ?? '')
  if (!seconds) throw new Refused('10002', 'There is no such period')
  return contractBars(contractMarket(call), seconds, Number(call.values.size) || 1000)
}
