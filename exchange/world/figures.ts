import { dqInUsdt } from './Coin'
import type { ContractMarket } from './ContractMarket'
import type { Market } from './Market'

/** A market's last 24 hours as texts: what every list, header and socket shows of it. */
export function figures(market: Market) {
  const { last, quote, priceDigits } = market
  const { first, high, low, volume } = market.day()
  const price = (value: number) => value.toFixed(priceDigits)
  const usd = quote === 'DQ' ? dqInUsdt : 1
  const money = (value: number, rate = usd) => (value * rate).toFixed(Math.max(2, priceDigits))
  return {
    first: price(first),
    last: price(last),
    high: price(high),
    low: price(low),
    vol: volume.toFixed(market.amountDigits),
    riseRate: (100 * (last / first - 1)).toFixed(2),
    dollar: money(last),
    highdollar: money(high),
    lowdollar: money(low),
    lastRmb: money(last, usd / dqInUsdt),
    highRmb: money(high, usd / dqInUsdt),
    lowRmb: money(low, usd / dqInUsdt),
    turnover: (volume * last).toFixed(2),
    turnoverUsd: (volume * last * usd).toFixed(2),
  }
}

/** The same for a contract, in the order in which its calls and its topic give it. */
export function contractFigures(market: ContractMarket): string[] {
  const { first, high, low, last, vol, riseRate, lastRmb } = figures(market)
  return [first, high, low, last, vol, riseRate, String(market.trades.at(-1)?.time ?? 0), lastRmb]
}
