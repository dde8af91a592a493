import type { Decimal } from 'qv_common/utils/NumUtil'
import type { ContractMarket } from '../ContractMarket'
import { type Account, decimal, isAbove, zero } from '../Ledger'
import { type Tier, tierOf } from '../tiers'
import { type ContractOrder, greater, opens, restOf, rounded, sum } from './ContractOrder'

export interface Position {
  id: string
  isLong: boolean
  amount: Decimal
  /** The average price at which it was opened. */
  price: Decimal
  margin: Decimal
  time: number
  /** How much margin may be added by itself, how much of it has been, and how often. */
  mayAppend: Decimal
  appended: Decimal
  appends: number
}

/** Coins that are frozen as margin, and what they were worth then. */
interface Held {
  amount: Decimal
  worth: Decimal
}
const nothing: Held = { amount: zero, worth: zero }

/** What one user has in one contract market: the settings, the positions and the open orders. */
export class Stake {
  leverage: number
  isIsolated = true
  isOneWay = false
  /** When the user was last told how it stands. */
  told = 0
  positions: Position[] = []
  orders: ContractOrder[] = []
  readonly #held = new Map<string, Held>()

  constructor(
    readonly userId: string,
    readonly market: ContractMarket,
    readonly account: Account,
    /** Those that serve as margin, the first one first. */
    readonly coins: readonly string[],
    /** What must be kept of a position does not depend on its size. */
    private readonly isPlain = false,
  ) {
    this.leverage = Math.min(20, market.maxLeverage)
  }

  get isEmpty(): boolean {
    return !this.positions.length && !this.orders.length
  }

  /** What one coin counts as margin. */
  priceOf = (coin: string): Decimal => decimal(coin === this.market.quote ? 1 : this.market.index)

  heldOf = (coin: string): Held => this.#held.get(coin) ?? nothing
  hold(coin: string, amount: Decimal, worth: Decimal): void {
    const held = this.heldOf(coin)
    this.#held.set(coin, { amount: held.amount.plus(amount), worth: held.worth.plus(worth) })
  }
  /** What is frozen, by its worth when that was done. */
  get held(): Decimal {
    return sum([...this.#held.values()].map(({ worth }) => worth))
  }
  /** What is left of that worth by now: 1 unless other coins than the market's own serve as margin. */
  get cover(): Decimal {
    if (this.coins.length === 1 || !isAbove(this.held)) return decimal(1)
    return sum(this.coins.map((coin) => this.heldOf(coin).amount.times(this.priceOf(coin)))).over(this.held)
  }

  /** The position that an order makes smaller. */
  against = (isBuy: boolean): Position | undefined => this.positions.find(({ isLong }) => isLong !== isBuy)

  /** What the open orders of one side would take if nothing were there. */
  costOf = (isBuy: boolean): Decimal =>
    sum(this.orders.filter((one) => opens(one) && one.isBuy === isBuy).map((one) => one.unitCost.times(restOf(one))))

  /** What the open orders need. In one-way mode the two sides undo one another, and first what is there. */
  get orderNeed(): Decimal {
    if (!this.isOneWay) return this.costOf(true).plus(this.costOf(false))
    const side = (isBuy: boolean) => {
      const against = this.against(isBuy)
      // A crossed position may have lost more than its margin.
      const relief = against ? greater(zero, against.margin.plus(this.gain(against))) : zero
      return this.costOf(isBuy).minus(relief)
    }
    return greater(zero, greater(side(true), side(false)))
  }

  get margins(): Decimal {
    return sum(this.positions.map(({ margin }) => margin))
  }
  get need(): Decimal {
    return rounded(this.orderNeed.plus(this.margins))
  }

  /** How much of a position waits to be closed. */
  frozenOf = ({ isLong }: Position): Decimal =>
    sum(this.orders.filter((one) => !opens(one) && one.isBuy !== isLong).map(restOf))

  /** What a position has gained, by the mark price or by another one. */
  gain({ isLong, price, amount }: Position, at = decimal(this.market.mark)): Decimal {
    return (isLong ? at.minus(price) : price.minus(at)).times(amount)
  }

  worthOf = ({ amount }: Position): Decimal => amount.times(decimal(this.market.mark))
  tierAt = (worth: number): Tier => tierOf(this.market, this.isPlain ? 0 : worth)
  tierOf = (position: Position): Tier => this.tierAt(this.worthOf(position).toNumber())
  /** What a position took to open, by the leverage of now and the price that its user sees. */
  openingOf = ({ price, amount }: Position, leverage = this.leverage): Decimal =>
    rounded(decimal(price.toFixed(this.market.priceDigits)).times(amount).over(decimal(leverage)))
}
