import type { Decimal } from 'qv_common/utils/NumUtil'
import { type Account, decimal, isAbove, type Ledger, negative, smaller, zero } from '../Ledger'
import { cut, greater, rounded, sum } from './ContractOrder'
import type { Position, Stake } from './Stake'

const smallest = decimal('0.00000001')

/** The money behind what users have in contract markets: what is frozen as margin, and what they gain and pay. */
export class Purse {
  constructor(
    readonly ledger: Ledger,
    private readonly stakesOf: (userId: string) => Stake[],
  ) {}

  free = ({ userId, account, market }: Stake, coin = market.quote): Decimal =>
    this.ledger.balance(userId, account, coin).available

  /** Crossed positions that the same coin pays stand in for one another; an isolated one stands alone. */
  together(stake: Stake): Stake[] {
    if (stake.isIsolated) return [stake]
    return this.stakesOf(stake.userId).filter(
      ({ isIsolated, market }) => !isIsolated && market.quote === stake.market.quote,
    )
  }

  /** What may be used of a coin. Crossed positions need what they have lost so far. */
  spare(userId: string, account: Account, coin: string): Decimal {
    const free = this.ledger.balance(userId, account, coin).available
    const stake = this.stakesOf(userId).find(
      (one) => !one.isIsolated && one.account === account && one.coins.includes(coin),
    )
    if (!stake) return free
    const gains = this.together(stake).flatMap((one) => one.positions.map((position) => one.gain(position)))
    const lost = negative(sum(gains))
    const missing = coin === stake.market.quote ? lost : lost.minus(this.free(stake)).over(stake.priceOf(coin))
    return isAbove(missing) ? greater(zero, cut(free.minus(missing))) : free
  }

  /** The worth of all coins that may be used as margin in a market. */
  spareFor = (stake: Stake): Decimal =>
    sum(stake.coins.map((coin) => this.spare(stake.userId, stake.account, coin).times(stake.priceOf(coin))))

  /** Freezes coins of so much worth, as far as there are any. */
  freeze(stake: Stake, worth: Decimal): void {
    let rest = worth
    for (const coin of stake.coins) {
      const [free, price] = [this.free(stake, coin), stake.priceOf(coin)]
      const part = smaller(rest, cut(free.times(price)))
      if (!isAbove(part)) continue
      this.#hold(stake, coin, smaller(free, rounded(part.over(price))), part)
      rest = rest.minus(part)
    }
  }

  /** Frees them again, of each coin the same part. */
  release(stake: Stake, worth: Decimal): void {
    const all = stake.held
    let rest = smaller(worth, all)
    if (!isAbove(rest)) return
    const [part, isAll] = [rest.over(all), rest.compare(all) === 0]
    for (const coin of stake.coins.toReversed()) {
      const held = stake.heldOf(coin)
      // What is rounded off is left to the market's own coin.
      const own = isAll
        ? held.worth
        : smaller(held.worth, coin === stake.market.quote ? rest : cut(held.worth.times(part)))
      const amount = isAll ? held.amount : coin === stake.market.quote ? own : cut(held.amount.times(part))
      this.#hold(stake, coin, negative(amount), negative(own))
      rest = rest.minus(own)
    }
  }

  #hold(stake: Stake, coin: string, amount: Decimal, worth: Decimal): void {
    this.#enter(stake, coin, 'margin', { available: negative(amount), frozen: amount })
    stake.hold(coin, amount, worth)
  }

  /** Freezes what positions and orders need, as far as there is something, and frees what they don't. */
  settle(stake: Stake): void {
    for (const one of this.together(stake)) {
      const more = one.need.minus(one.held)
      if (isAbove(more)) this.freeze(one, more)
      else this.release(one, negative(more))
    }
  }

  /**
   * Books a gain or a loss with its fee, and gives as much of the fee as could be paid. Whoever risks no more than `most`
   * loses no more, and nobody loses more than there is: the exchange bears the rest.
   */
  pay(
    stake: Stake,
    reference: string,
    gain: Decimal,
    { fee = zero, most, kind = 'profit' }: { fee?: Decimal; most?: Decimal; kind?: string } = {},
  ): Decimal {
    const loss = greater(zero, negative(gain))
    const own = most ? smaller(loss, most) : loss
    this.#raise(stake, own.plus(fee))
    const enter = (what: string, available: Decimal) =>
      this.#enter(stake, stake.market.quote, what, { available }, reference)
    enter('insurance', loss.minus(smaller(own, this.free(stake))))
    enter(kind, gain)
    const left = most ? smaller(this.free(stake), greater(zero, most.plus(gain))) : this.free(stake)
    const charged = smaller(fee, left)
    enter('fee', negative(charged))
    return charged
  }

  /** Brings so much of the market's own coin together, as far as it goes. */
  #raise(stake: Stake, wanted: Decimal): void {
    const missing = () => wanted.minus(this.free(stake))
    if (!isAbove(missing())) return
    const together = this.together(stake)
    if (!stake.isIsolated) for (const one of together) this.release(one, one.held)
    for (const one of together)
      for (const coin of one.coins.slice(1)) if (isAbove(missing())) this.#sell(one, coin, missing())
    if (!stake.isIsolated)
      for (const one of together)
        for (const position of one.positions) if (isAbove(missing())) this.#payOut(one, position)
  }

  /** Sells a coin that served as margin. */
  #sell(stake: Stake, coin: string, worth: Decimal): void {
    const price = stake.priceOf(coin)
    const amount = smaller(this.free(stake, coin), rounded(worth.over(price)).plus(smallest))
    this.#enter(stake, coin, 'convert', { available: negative(amount) })
    this.#enter(stake, stake.market.quote, 'convert', { available: cut(amount.times(price)) })
  }

  /** Pays what a crossed position has gained before it is closed, since another one needs it. */
  #payOut(stake: Stake, position: Position): void {
    const gain = cut(stake.gain(position))
    if (!isAbove(gain)) return
    this.#enter(stake, stake.market.quote, 'profit', { available: gain }, position.id)
    position.price = decimal(stake.market.mark)
  }

  #enter(
    { userId, account }: Stake,
    coin: string,
    kind: string,
    change: { available: Decimal; frozen?: Decimal },
    reference = '',
  ): void {
    if (change.available.compare(zero) !== 0) this.ledger.enter(userId, account, coin, kind, change, { reference })
  }
}
