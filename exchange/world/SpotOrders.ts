import type { Decimal } from 'qv_common/utils/NumUtil'
import type { Clock } from './Clock'
import { decimal, isAbove, type Ledger, negative, zero } from './Ledger'
import type { Loans } from './Loans'
import type { Resting } from './Market'
import { Refused } from './Refused'
import { readNumber } from './readNumber'
import type { SpotMarket } from './SpotMarket'
import { holds, isPlan, isReached, type NewSpotOrder, type SpotOrder } from './SpotOrder'

export const feeRate = decimal('0.002')

/** Spot orders: what they freeze, when they are filled, and what they pay. */
export class SpotOrders {
  readonly #ofUser = new Map<string, SpotOrder[]>()
  readonly #waiting = new Map<SpotMarket, Set<SpotOrder>>()
  #count = 0

  constructor(
    private readonly ledger: Ledger,
    private readonly loans: Loans,
    private readonly clock: Clock,
  ) {}

  /** All orders of a user, the newest first. */
  of(userId: string): SpotOrder[] {
    return (this.#ofUser.get(userId) ?? []).toReversed()
  }

  find(userId: string, id: string): SpotOrder {
    const order = this.#ofUser.get(userId)?.find((one) => one.id === id)
    if (!order) throw new Refused('1002', { zh: '没有该委托', en: 'There is no such order' })
    return order
  }

  /** The orders that wait in a market's book. What the price has reached is being filled, and waits no more. */
  *resting(market: SpotMarket): Iterable<Resting> {
    for (const order of this.#waiting.get(market) ?? []) {
      const { side, goal, amount, filled } = order
      if (!isPlan(order) && !isReached(order)) yield { side, price: goal, amount: amount.minus(filled).toNumber() }
    }
  }

  place(userId: string, { price, amount, triggerPrice, ...wanted }: NewSpotOrder): SpotOrder {
    const order: SpotOrder = {
      account: 'spot',
      ...wanted,
      userId,
      price: readNumber(price, wanted.market.priceDigits),
      amount: readNumber(amount, wanted.market.amountDigits),
      filled: zero,
      value: zero,
      fee: zero,
      fills: [],
      time: this.clock.now,
      status: '3',
      id: String(100001 + this.#count++),
      goal: Number(price),
      rises: wanted.side === 'sell',
    }
    if (triggerPrice !== undefined) {
      order.triggerPrice = readNumber(triggerPrice, order.market.priceDigits)
      order.goal = Number(triggerPrice)
      order.rises = order.goal > order.market.last
    } else this.#freeze(order)
    const own = this.#ofUser.get(userId)
    if (own) own.push(order)
    else this.#ofUser.set(userId, [order])
    const waiting = this.#waiting.get(order.market) ?? new Set()
    this.#waiting.set(order.market, waiting.add(order))
    if (!order.triggerPrice) this.#begin(order)
    return order
  }

  /** Takes an order back and frees what it still held. */
  cancel(order: SpotOrder): void {
    if (order.status !== '3') throw new Refused('2004', { zh: '该委托已结束', en: 'The order is already closed' })
    if (!order.triggerPrice) {
      const [coin, held] = holds(order)
      this.ledger.enter(...at(order, coin), 'cancel', { available: held, frozen: negative(held) }, about(order))
    }
    this.#end(order, '1')
  }

  /** Lets a market's new price do its work. */
  follow(market: SpotMarket): void {
    const waiting = this.#waiting.get(market)
    if (!waiting?.size) return
    for (const order of [...waiting])
      if (!isReached(order)) continue
      else if (order.triggerPrice) this.#trigger(order)
      else this.#fill(order)
  }

  /** Fills all of an order, whatever the price is. */
  complete(order: SpotOrder): void {
    if (order.status !== '3') throw new Refused('2004', { zh: '该委托已结束', en: 'The order is already closed' })
    if (order.triggerPrice) this.#trigger(order)
    else this.#pay(order, order.amount.minus(order.filled))
  }

  #freeze(order: SpotOrder): void {
    const [coin, cost] = holds(order)
    const missing = cost.minus(this.ledger.balance(...at(order, coin)).available)
    if (order.borrows && isAbove(missing)) this.loans.borrow(...at(order, coin), missing, order.id)
    this.ledger.enter(...at(order, coin), 'freeze', { available: negative(cost), frozen: cost }, about(order))
  }

  #begin(order: SpotOrder): void {
    const reached = isReached(order)
    if (order.rule === 'fok' && reached) this.complete(order)
    else if (order.rule !== 'fok' && !(order.rule === 'maker' && reached)) this.#fill(order)
    const waits = order.rule === undefined || (order.rule === 'maker' && !reached)
    if (!waits && order.status === '3') this.cancel(order)
  }

  #trigger(order: SpotOrder): void {
    const { market, userId, account, side, borrows, repays } = order
    this.#end(order, '2')
    const [unit, amount] = [`${order.price}`, `${order.amount}`]
    try {
      order.placed = this.place(userId, { market, account, side, borrows, repays, price: unit, amount })
    } catch (error) {
      if (!(error instanceof Refused)) throw error
      order.status = '1'
    }
  }

  /** Half of an order is filled as soon as the price reaches it, the rest a second later. */
  #fill(order: SpotOrder): void {
    const before = order.fills.at(-1)
    if (order.status !== '3' || !isReached(order) || (before && this.clock.now < before.time + 1000)) return
    const rest = order.amount.minus(order.filled)
    const half = before ? rest : decimal(rest.times(decimal('0.5')).formatNum(order.market.amountDigits))
    this.#pay(order, isAbove(half) ? half : rest)
    if (order.status === '3') this.clock.at(this.clock.now + 1000, () => this.#fill(order))
  }

  #pay(order: SpotOrder, amount: Decimal): void {
    const { market, side } = order
    const last = decimal(market.last)
    // Never worse than the order says, and better when the market is.
    const price = (side === 'buy') === isAbove(order.price, last) ? last : order.price
    const [value, time] = [price.times(amount), this.clock.now]
    const [paid, held, cost] =
      side === 'buy' ? [market.quote, order.price.times(amount), value] : [market.coin, amount, amount]
    const [got, proceeds] = side === 'buy' ? [market.coin, amount] : [market.quote, value]
    const fee = proceeds.times(feeRate)
    this.ledger.enter(
      ...at(order, paid),
      'trade',
      { frozen: negative(held), available: held.minus(cost) },
      about(order),
    )
    this.ledger.enter(...at(order, got), 'trade', { available: proceeds }, about(order))
    this.ledger.enter(...at(order, got), 'fee', { available: negative(fee) }, about(order))
    if (order.repays) this.loans.repay(...at(order, got), proceeds.minus(fee), order.id)
    order.filled = order.filled.plus(amount)
    order.value = order.value.plus(value)
    order.fee = order.fee.plus(fee)
    order.fills.push({ price, amount, time })
    market.trade(price.toNumber(), amount.toNumber(), side === 'buy' ? 'sell' : 'buy')
    if (order.filled.compare(order.amount) === 0) this.#end(order, '2')
  }

  #end(order: SpotOrder, status: '1' | '2'): void {
    order.status = status
    this.#waiting.get(order.market)?.delete(order)
  }
}

const at = ({ userId, account }: SpotOrder, coin: string) => [userId, account, coin] as const
const about = ({ id }: SpotOrder) => ({ reference: id })
