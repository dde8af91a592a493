import type { Decimal } from 'qv_common/utils/NumUtil'
import type { ContractMarket } from '../ContractMarket'
import { decimal, isAbove, negative, smaller, zero } from '../Ledger'
import { Refused } from '../Refused'
import { readNumber } from '../readNumber'
import { greater, opens, restOf, sum } from './ContractOrder'
import { type Contracts, insufficient } from './Contracts'
import { isLost } from './danger'
import type { Position, Stake } from './Stake'

/** Margin that was added to a position or taken from it. */
export interface MarginChange {
  market: ContractMarket
  isLong: boolean
  isAdded: boolean
  isAuto: boolean
  amount: Decimal
  time: number
}

/** The margin of positions, and the settings that decide over it. */
export class Margins {
  readonly #ofUser = new Map<string, MarginChange[]>()

  constructor(
    private readonly contracts: Contracts,
    private readonly now: () => number,
  ) {}

  /** The newest first. */
  of = (userId: string): MarginChange[] => (this.#ofUser.get(userId) ?? []).toReversed()

  /** What may be taken out: all beyond what opening took. It does not move with the price while a user decides. */
  spare = (stake: Stake, position: Position): Decimal => greater(zero, position.margin.minus(stake.openingOf(position)))
  /** The same as users are told it: without what is lost so far, or the position would soon follow. */
  safelySpare = (stake: Stake, position: Position): Decimal =>
    greater(zero, this.spare(stake, position).plus(smaller(zero, stake.gain(position))))

  /** Adds margin to an isolated position, or takes some out. */
  adjust(stake: Stake, position: Position, text: string, isAdded: boolean): void {
    const amount = readNumber(text, 8)
    if (!stake.isIsolated)
      throw new Refused('10032', { zh: '全仓模式不能调整保证金', en: 'Cross margin can not be adjusted' })
    if (!isAdded && isAbove(amount, this.spare(stake, position)))
      throw new Refused('10034', { zh: '超过最多可减少的保证金', en: 'That is more than may be taken out' })
    this.#try(stake, () => {
      position.margin = position.margin.plus(isAdded ? amount : negative(amount))
    })
    this.#note(stake, position, { isAdded, isAuto: false, amount })
  }

  /** What may be added by itself from now on; nothing ends it. */
  allow({ isIsolated }: Stake, position: Position, quota?: Decimal): void {
    if (!isIsolated && quota)
      throw new Refused('10038', { zh: '全仓模式无需自动增加保证金', en: 'Cross margin needs no top-up' })
    position.mayAppend = quota ? position.mayAppend.plus(quota) : zero
    if (!quota) position.appended = zero
  }

  /** Adds as much as opening took. False when quota or balance lack it, or when it would not save the position. */
  append(stake: Stake, position: Position): boolean {
    const { purse } = this.contracts
    const left = smaller(position.mayAppend.minus(position.appended), decimal(purse.spareFor(stake).formatNum(8)))
    const amount = smaller(stake.openingOf(position), left)
    if (!stake.isIsolated || !isAbove(amount)) return false
    const { margin } = position
    position.margin = margin.plus(amount)
    if (isLost(purse, stake, position)) {
      position.margin = margin
      return false
    }
    purse.freeze(stake, amount)
    position.appended = position.appended.plus(amount)
    position.appends++
    this.#note(stake, position, { isAdded: true, isAuto: true, amount })
    return true
  }

  #note(stake: Stake, { isLong }: Position, change: Pick<MarginChange, 'isAdded' | 'isAuto' | 'amount'>): void {
    const own = this.#ofUser.get(stake.userId) ?? []
    this.#ofUser.set(stake.userId, [...own, { market: stake.market, isLong, time: this.now(), ...change }])
  }

  /** Positions and orders go on with the new leverage. */
  setLeverage(stake: Stake, leverage: number): void {
    const { market, positions, orders } = stake
    if (!Number.isInteger(leverage) || leverage < 1 || leverage > market.maxLeverage)
      throw new Refused('10030', { zh: '杠杆倍数无效', en: 'There is no such leverage' })
    const mark = decimal(market.mark)
    const opening = orders.filter(opens)
    const sides = [true, false].map((isBuy) => [
      ...positions.filter(({ isLong }) => isLong === isBuy).map(stake.worthOf),
      ...opening.filter((order) => order.isBuy === isBuy).map((order) => restOf(order).times(mark)),
    ])
    if (sides.some((worths) => sum(worths).toNumber() > this.contracts.mostWith(market, leverage)))
      throw new Refused('10037', {
        zh: '当前持仓和委托超过该杠杆的上限',
        en: 'Your positions and orders are too large for this leverage',
      })
    this.#try(stake, () => {
      for (const one of positions)
        one.margin = one.margin.minus(stake.openingOf(one)).plus(stake.openingOf(one, leverage))
      for (const order of opening) order.unitCost = this.contracts.unitCost(order.price, mark, leverage, order.isBuy)
      stake.leverage = leverage
    })
  }

  setMode(stake: Stake, mode: { isIsolated?: boolean; isOneWay?: boolean }): void {
    const { isIsolated = stake.isIsolated, isOneWay = stake.isOneWay } = mode
    if (isIsolated === stake.isIsolated && isOneWay === stake.isOneWay) return
    if (!stake.isEmpty || this.contracts.plans.waitsIn(stake))
      throw new Refused('10031', { zh: '存在持仓或挂单，不能调整', en: 'Not while there are positions or orders' })
    Object.assign(stake, { isIsolated, isOneWay })
  }

  /** Changes what positions and orders need; a refusal leaves all as it was. */
  #try(stake: Stake, act: () => void): void {
    const { purse } = this.contracts
    const { leverage, positions, orders } = stake
    const [margins, costs] = [positions.map(({ margin }) => margin), orders.map((order) => order.unitCost)]
    const needed = greater(stake.need, stake.held)
    act()
    // Orders may lack something while the price moves, positions may not.
    const more = greater(stake.need.minus(needed), stake.margins.minus(stake.held))
    const isShort = isAbove(more, purse.spareFor(stake))
    if (!isShort && !positions.some((one) => isLost(purse, stake, one))) {
      this.contracts.settle(stake)
      return
    }
    stake.leverage = leverage
    for (const [at, margin] of margins.entries()) Object.assign(positions[at] ?? {}, { margin })
    for (const [at, unitCost] of costs.entries()) Object.assign(orders[at] ?? {}, { unitCost })
    if (isShort) throw insufficient(stake)
    throw new Refused('10036', { zh: '调整后将触发强平', en: 'The position would be liquidated' })
  }
}
