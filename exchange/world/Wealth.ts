import { startOfDay, subDays } from 'date-fns'
import type { Decimal } from 'qv_common/utils/NumUtil'
import { savings } from '../seed/savings'
import type { Clock } from './Clock'
import { decimal, type Entry, isAbove, type Ledger, smaller, zero } from './Ledger'
import { Refused } from './Refused'

/** A coin that earns interest. */
export interface Product {
  id: number
  coin: string
  /** In percent. */
  yearRate: string
}

const sum = (entries: readonly Entry[]): Decimal =>
  entries.reduce((all, { available = zero }) => all.plus(available), zero)

/** Savings. What was there for a whole day brings its income at the end of that day. */
export class Wealth {
  readonly products = savings
  readonly #savers = new Set<string>()

  constructor(
    private readonly ledger: Ledger,
    private readonly clock: Clock,
  ) {
    clock.every(3600_000, () => {
      if (new Date(clock.now).getHours() === 0) this.pay()
    })
  }

  productOf(id: string): Product {
    const product = this.products.find((one) => String(one.id) === id)
    if (!product) throw new Refused('1002', { zh: '没有该产品', en: 'There is no such product' })
    return product
  }

  /** What changed in a product since a time, the oldest first. */
  entries(userId: string, coin: string, since = 0): Entry[] {
    return this.ledger
      .entries(userId)
      .filter((entry) => entry.account === 'wealth' && entry.coin === coin && entry.time >= since)
  }

  get today(): number {
    return startOfDay(this.clock.now).getTime()
  }

  /** What came in or went out, and what was earned, since a time. */
  changes(userId: string, coin: string, since?: number) {
    const entries = this.entries(userId, coin, since)
    const moved = entries.filter(({ kind }) => kind === 'transfer')
    const saved = sum(moved.filter(({ available = zero }) => isAbove(available)))
    return {
      saved,
      takenOut: saved.minus(sum(moved)),
      income: sum(entries.filter(({ kind }) => kind === 'income')),
    }
  }

  /** What has been there ever since the beginning of a day. */
  earning(userId: string, coin: string, day = this.today): Decimal {
    let held = this.ledger.balance(userId, 'wealth', coin).available
    let least = held
    for (const { available = zero, time } of this.entries(userId, coin, day).reverse()) {
      // The income of the day before was there at once.
      if (time === day) break
      held = held.minus(available)
      least = smaller(least, held)
    }
    return least
  }

  save(userId: string, { coin }: Product, amount: Decimal): void {
    this.ledger.transfer(userId, 'spot', 'wealth', coin, amount)
    this.#savers.add(userId)
  }

  takeOut(userId: string, { coin }: Product, amount: Decimal): void {
    this.ledger.transfer(userId, 'wealth', 'spot', coin, amount)
  }

  /** The income of the day that has just ended. */
  pay(): void {
    const yesterday = subDays(this.today, 1).getTime()
    for (const userId of this.#savers)
      for (const { coin, yearRate } of this.products) {
        const earned = this.earning(userId, coin, yesterday).times(decimal(yearRate)).over(decimal(36500))
        const income = decimal(earned.formatNum(8))
        if (isAbove(income)) this.ledger.enter(userId, 'wealth', coin, 'income', { available: income })
      }
  }
}
