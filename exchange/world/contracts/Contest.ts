import type { Clock } from '../Clock'
import { day } from '../Clock'
import { decimal, isAbove, type Ledger, negative } from '../Ledger'
import { Refused } from '../Refused'
import type { Contracts } from './Contracts'

const account = 'futures competition'

/** A trading competition: whoever has a ticket trades with the money that comes with it, until it ends. */
export class Contest {
  readonly ticketPrice = decimal(100)
  begins: number
  ends: number
  readonly #entered = new Set<string>()

  constructor(
    readonly contracts: Contracts,
    private readonly ledger: Ledger,
    private readonly clock: Clock,
  ) {
    this.begins = clock.now - day
    this.ends = clock.now + 6 * day
    this.#watch()
  }

  /** Another period; with an end that has passed it is over at once. */
  set(begins: number, ends: number): void {
    this.begins = begins
    this.ends = ends
    this.#watch()
  }

  #watch(): void {
    const { ends } = this
    this.clock.at(ends, () => {
      if (ends === this.ends) this.#close()
    })
  }

  /** Sells a ticket; its price comes back as money for the competition. */
  enter(userId: string): void {
    if (this.clock.now >= this.ends) throw this.#over()
    if (this.#entered.has(userId)) throw new Refused('14311', { zh: '您已购买入场券', en: 'You have a ticket already' })
    this.ledger.enter(userId, 'futures 1', 'USDT', 'ticket', { available: negative(this.ticketPrice) })
    this.ledger.enter(userId, account, 'USDT', 'ticket', { available: this.ticketPrice })
    this.#entered.add(userId)
  }

  /** Refuses an order outside the competition. Clients count down to its beginning. */
  check(userId: string): void {
    const { now } = this.clock
    if (now >= this.ends) throw this.#over()
    if (now < this.begins)
      throw new Refused(
        '14309',
        { zh: '比赛尚未开始', en: 'The competition has not begun' },
        { serverTime: this.begins },
      )
    if (!this.#entered.has(userId))
      throw new Refused('14312', { zh: '请先购买入场券', en: 'You need a ticket for this competition' })
  }

  #over = () => new Refused('14310', { zh: '比赛已结束', en: 'The competition is over' })

  /** Positions are closed, and neither tickets nor the money that came with them are worth anything any more. */
  #close(): void {
    for (const userId of this.#entered) {
      for (const stake of this.contracts.stakesOf(userId)) {
        for (const order of [...stake.orders]) this.contracts.cancel(order)
        this.contracts.closeAll(stake, { source: '6' })
      }
      const { available } = this.ledger.balance(userId, account, 'USDT')
      if (isAbove(available)) this.ledger.enter(userId, account, 'USDT', 'ticket', { available: negative(available) })
    }
    this.#entered.clear()
  }
}
