import type { Clock } from '../Clock'
import type { ContractMarket } from '../ContractMarket'
import { Refused, type Text } from '../Refused'
import { readNumber } from '../readNumber'
import { type ContractOrder, type Effect, opens } from './ContractOrder'
import type { Contracts } from './Contracts'
import type { Position, Stake } from './Stake'

export interface NewPlan {
  market: ContractMarket
  /** A stop order closes a position when the price has gone far enough, for the better or the worse. */
  kind: 'plan' | 'stop'
  isBuy: boolean
  effect: Effect
  triggerPrice: string
  /** Which price has to come there. */
  by: 'mark' | 'last'
  /** "1" takes a profit, "2" ends a loss. */
  bizType?: string
  /** Without one it takes what the market gives; without an amount it means the whole position. */
  price?: string
  amount?: string
}

export interface Plan extends NewPlan {
  id: string
  userId: string
  goal: number
  rises: boolean
  leverage: number
  time: number
  changed: number
  status: 'waiting' | 'cancelled' | 'triggered' | 'failed'
  /** What it became. */
  placed?: ContractOrder
  problem?: Text
}

/** Orders that wait for a price before they are placed. They freeze nothing until then. */
export class Plans {
  readonly #ofUser = new Map<string, Plan[]>()
  readonly #waiting = new Map<ContractMarket, Set<Plan>>()

  constructor(
    private readonly contracts: Contracts,
    private readonly clock: Clock,
  ) {}

  /** The newest first. */
  of = (userId: string): Plan[] => (this.#ofUser.get(userId) ?? []).toReversed()

  #waitingIn = (market: ContractMarket): Plan[] => [...(this.#waiting.get(market) ?? [])]

  waitsIn = ({ userId, market }: Stake): boolean => this.#waitingIn(market).some((plan) => plan.userId === userId)

  place(userId: string, wanted: NewPlan): Plan {
    const { market, price, amount, triggerPrice, kind, bizType, isBuy } = wanted
    const goal = readNumber(triggerPrice, market.priceDigits).toNumber()
    if (price !== undefined) readNumber(price, market.priceDigits)
    if (amount !== undefined) readNumber(amount, market.amountDigits)
    const rises = goal > priceOf(wanted)
    // A long takes its profit above the price and ends its loss below, a short the other way round. One that is passed
    // would wait for the price to come back, and protect nobody until then.
    const isPassed = goal === priceOf(wanted) || rises !== ((bizType === '1') === !isBuy)
    if (kind === 'stop' && bizType && price === undefined && isPassed)
      throw new Refused('10039', { zh: '当前价格已越过该触发价格', en: 'The price is already past this trigger' })
    const { now: time } = this.clock
    const { leverage } = this.contracts.stake(userId, market)
    const id = this.contracts.nextId(market)
    const times = { time, changed: time }
    const plan: Plan = {
      ...wanted,
      id,
      userId,
      goal,
      leverage,
      ...times,
      rises,
      status: 'waiting',
    }
    const own = this.#ofUser.get(userId)
    if (own) own.push(plan)
    else this.#ofUser.set(userId, [plan])
    this.#waiting.set(market, (this.#waiting.get(market) ?? new Set()).add(plan))
    return plan
  }

  cancel(plan: Plan): void {
    if (plan.status === 'waiting') this.#end(plan, 'cancelled')
  }

  /** A stop order ends with its position, or it would meet the next one. */
  endWith({ userId, market }: Stake, { isLong }: Position): void {
    for (const plan of this.#waitingIn(market))
      if (plan.kind === 'stop' && plan.userId === userId && plan.isBuy !== isLong) this.cancel(plan)
  }

  follow(market: ContractMarket): void {
    for (const plan of this.#waitingIn(market)) {
      const price = priceOf(plan)
      const isReached = plan.rises ? price >= plan.goal : price <= plan.goal
      // One may have ended another.
      if (isReached && plan.status === 'waiting') this.trigger(plan)
    }
  }

  trigger(plan: Plan): void {
    const { userId, market, isBuy, effect, price, kind } = plan
    const stake = this.contracts.stake(userId, market)
    // The whole position means also what waits to be closed elsewhere, or the order would be refused.
    if (!plan.amount)
      for (const order of stake.orders.filter((one) => !opens(one) && one.isBuy === isBuy)) this.contracts.cancel(order)
    const amount = plan.amount ?? `${stake.against(isBuy)?.amount ?? 0}`
    this.#end(plan, 'triggered')
    const isStop = kind === 'stop'
    const source = isStop ? (plan.bizType === '1' ? '8' : '9') : '7'
    const entrustType = isStop && price ? (plan.bizType === '1' ? '4' : '5') : undefined
    try {
      plan.placed = this.contracts.place(userId, { market, isBuy, effect, amount, price, source, entrustType })
    } catch (error) {
      if (!(error instanceof Refused)) throw error
      plan.status = 'failed'
      plan.problem = error.text
    }
  }

  #end(plan: Plan, status: Plan['status']): void {
    plan.status = status
    plan.changed = this.clock.now
    this.#waiting.get(plan.market)?.delete(plan)
  }
}

const priceOf = ({ market, by }: Pick<NewPlan, 'market' | 'by'>): number => (by === 'mark' ? market.mark : market.last)
