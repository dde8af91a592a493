import { Market } from './Market'

/** The contract areas: 1 USDT, 2 DQ, 3 coin. A competition has an area of its own. */
export type ContractType = 1 | 2 | 3

export const secondPremium = 1.004

export class ContractMarket extends Market {
  id = ''
  contractType: ContractType = 1
  maxLeverage = 100
  /** Takes other coins as margin, too. */
  marginCoins?: string
  /** The digits that the order form may write, where they are fewer than the market's own. */
  formDigits?: { price: number; amount: number }
  onlyWhitelistVisible = false
  isOpen = true
  /** The same market of the second contract, which always is a little dearer. */
  second?: ContractMarket
  /** How far the mark price has been pushed away from where it belongs. */
  push = 1

  override move(): void {
    super.move()
    this.#lead()
  }
  override set(price: number, amount?: number): void {
    super.set(price, amount)
    this.#lead()
  }
  #lead(): void {
    this.second?.set(this.last * secondPremium, this.trades.at(-1)?.amount)
  }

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
    return this.round(((this.last + this.index) / 2) * this.push)
  }
  /** What the longs pay the shorts every eight hours, as a part of their position. */
  get fundingRate(): string {
    return '0.0001'
  }
}
