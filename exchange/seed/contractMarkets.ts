import { ContractMarket } from '../world/ContractMarket'
import { chance } from '../world/chance'

const rows: [coin: string, quote: string, price: number, rest?: Partial<ContractMarket>][] = [
  ['ETH', 'USDT', 2000, { hasSecondContract: true }],
  ['BTC', 'USDT', 25000, { hasSecondContract: true, marginCoins: 'USDT,BTC' }],
  ['ETH', 'DQ', 16000, { contractType: 2 }],
  ['BTC', 'DQ', 200000, { contractType: 2 }],
  ['KETH', 'KUSD', 2000],
  ['KBTC', 'KUSD', 25000],
  ['QV', 'USDT', 0.5, { hasSecondContract: true, onlyWhitelistVisible: true, maxLeverage: 20 }],
  ['LTC', 'USDT', 80, { isOpen: false }],
]

/** The contract markets by their symbol. */
export function createContractMarkets(seed: number, now: () => number): Map<string, ContractMarket> {
  return new Map(
    rows.map(([coin, quote, price, rest], i) => {
      const priceDigits = Math.max(2, 4 - Math.floor(Math.log10(price)))
      const own = Math.floor(chance(seed, `contract ${coin}_${quote}`)() * 2 ** 31)
      const market = new ContractMarket(coin, quote, price, priceDigits, price > 100 ? 3 : 0, own, now)
      return [market.symbol, Object.assign(market, { id: String(101 + i) }, rest)]
    }),
  )
}
