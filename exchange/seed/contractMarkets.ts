import { ContractMarket, secondPremium } from '../world/ContractMarket'
import { seedFor } from '../world/chance'

const rows: [coin: string, quote: string, price: number, rest?: Partial<ContractMarket>][] = [
  ['ETH', 'USDT', 2000],
  ['BTC', 'USDT', 25000, { marginCoins: 'USDT,BTC' }],
  ['ETH', 'DQ', 16000, { contractType: 2 }],
  ['BTC', 'DQ', 200000, { contractType: 2, formDigits: { price: 1, amount: 2 } }],
  ['KETH', 'KUSD', 2000],
  ['KBTC', 'KUSD', 25000],
  ['QV', 'USDT', 0.5, { onlyWhitelistVisible: true, maxLeverage: 20 }],
  ['LTC', 'USDT', 80, { isOpen: false }],
]

/** Those that the second contract has, too. */
const seconds = ['ETH_USDT', 'BTC_USDT', 'QV_USDT']

/** The contract markets by their symbol. */
export function createContractMarkets(seed: number, now: () => number): Map<string, ContractMarket> {
  return new Map(
    rows.map(([coin, quote, price, rest], i) => {
      const priceDigits = Math.max(2, 4 - Math.floor(Math.log10(price)))
      const [own, past] = [seedFor(seed, `contract ${coin}_${quote}`), seedFor(seed, `past ${coin}`)]
      const create = (first: number, seed: number, more = {}): ContractMarket => {
        const market = new ContractMarket(coin, quote, first, priceDigits, price > 100 ? 3 : 0, seed, now, past)
        return Object.assign(market, { id: String(101 + i) }, rest, more)
      }
      const symbol = `${coin}_${quote}`
      const second = seconds.includes(symbol) ? create(price * secondPremium, own + 1) : undefined
      return [symbol, create(price, own, { second })]
    }),
  )
}
