import { chance } from './chance'
import { Market } from './Market'

/** The contract areas: 1 USDT, 2 DQ, 3 coin. A competition has an area of its own. */
export type ContractType = 1 | 2 | 3

export class ContractMarket extends Market {
  id = ''
  contractType: ContractType = 1
  maxLeverage = 100
  /** Takes other coins as margin, too. */
  marginCoins?: string
  onlyWhitelistVisible = false
  isOpen = true
  hasSecondContract = false

  /** BTC_USDT */
  get symbol(): string {
    return `${this.coin}_${this.quote}`
  }
  get area(): 'usdt' | 'dq' | '' {
    return this.contractType === 1 ? 'usdt' : this.contractType === 2 ? 'dq' : ''
  }
  /** The price of the coin itself, from which a contract may stray. */
  get index(): number {
    return this.round(this.last * 0.9998)
  }
  /** The price at which positions are valued, closed and triggered. */
  get mark(): number {
    return this.round((this.last + this.index) / 2)
  }
  /** What the longs pay the shorts every eight hours, as a part of their position. */
  get fundingRate(): string {
    return '0.0001'
  }
}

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
