import type { Decimal } from 'qv_common/utils/NumUtil'
import type { Clock } from '../Clock'
import type { ContractMarket } from '../ContractMarket'
import { type Account, decimal, isAbove, type Ledger, zero } from '../Ledger'
import type { Resting } from '../Market'
import { Refused } from '../Refused'
import { readNumber } from '../readNumber'
import { mostWith } from '../tiers'
import type { Notice } from '../World'
import {
  type ContractOrder,
  greater,
  isReached,
  type NewContractOrder,
  opens,
  plainCost,
  restOf,
  rounded,
  sum,
  unitCost,
} from './ContractOrder'
import { Fills } from './Fills'
import { payFunding, watch } from './force'
import { Margins } from './Margins'
import { Plans } from './Plans'
import { Purse } from './Purse'
import { assetRow, orderRow, positionRow } from './rows'
import { type Position, Stake } from './Stake'

const hours = 3600_000
/** The price moves while an order for all that one has is on its way. */
const tolerance = decimal('0.01')

interface Options {
  ledger: Ledger
  clock: Clock
  /** Ids go up from here. */
  firstId: number
  /** Which account trades a market. */
  accountOf: (market: ContractMarket) => Account
  /** Some markets take other coins as margin, too. */
  mixesCoins?: boolean
  /** Knows no tiers: positions may be of any size. And orders take their margin alone. */
  isPlain?: boolean
  /** The value of one coin in USDT. */
  worth: (coin: string) => Decimal
  /** Who hears what changes for a user. */
  listeners: ReadonlySet<(notice: Notice) => void>
}

/** Contract trading with accounts of its own: what everyone has in each market, and what they order there. */
export class Contracts {
  readonly purse: Purse
  readonly fills: Fills
  readonly margins: Margins
  readonly plans: Plans
  readonly #stakes = new Map<ContractMarket, Map<string, Stake>>()
  /** Closed orders, too, the oldest first. */
  readonly #orders = new Map<string, ContractOrder[]>()
  /** Where an order or a position belongs, by its id. */
  readonly #markets = new Map<string, ContractMarket>()
  readonly worth: Options['worth']
  /** What one unit of an order takes. */
  readonly unitCost: typeof unitCost
  #count: number

  constructor(private readonly options: Options) {
    const { ledger, clock, worth, isPlain } = options
    this.worth = worth
    this.unitCost = isPlain ? plainCost : unitCost
    this.#count = options.firstId
    this.purse = new Purse(ledger, this.stakesOf)
    this.fills = new Fills(this, clock)
    this.margins = new Margins(this, () => clock.now)
    this.plans = new Plans(this, clock)
    clock.every(8 * hours, () => {
      for (const stakes of this.#stakes.values())
        for (const stake of stakes.values()) {
          payFunding(this, stake)
          this.settle(stake)
        }
    })
  }

  /** The most that a position may be worth with a leverage. */
  mostWith = (market: ContractMarket, leverage: number): number =>
    this.options.isPlain ? Number.MAX_SAFE_INTEGER : mostWith(market, leverage)

  /** What a user has in a market. */
  stake(userId: string, market: ContractMarket): Stake {
    const ofMarket = this.#stakes.get(market) ?? new Map<string, Stake>()
    this.#stakes.set(market, ofMarket)
    const { accountOf, mixesCoins, isPlain } = this.options
    const coins = (mixesCoins && market.marginCoins?.split(',')) || [market.quote]
    const stake = ofMarket.get(userId) ?? new Stake(userId, market, accountOf(market), coins, isPlain)
    ofMarket.set(userId, stake)
    return stake
  }

  readonly stakesOf = (userId: string): Stake[] =>
    [...this.#stakes.values()].flatMap((ofMarket) => ofMarket.get(userId) ?? [])

  /** All orders of a user, the newest first. */
  ordersOf = (userId: string): ContractOrder[] => (this.#orders.get(userId) ?? []).toReversed()

  nextId(market: ContractMarket): string {
    const id = String(this.#count++)
    this.#markets.set(id, market)
    return id
  }
  marketOf = (id: string): ContractMarket | undefined => this.#markets.get(id)

  findOrder(userId: string, id: string): ContractOrder {
    const order = this.#orders.get(userId)?.find((one) => one.id === id)
    if (!order) throw new Refused('10020', { zh: '没有该委托', en: 'There is no such order' })
    return order
  }

  findPosition(userId: string, id: string): { stake: Stake; position: Position } {
    for (const stake of this.stakesOf(userId)) {
      const position = stake.positions.find((one) => one.id === id)
      if (position) return { stake, position }
    }
    throw new Refused('10035', { zh: '仓位已不存在', en: 'The position is closed' })
  }

  /** The orders that wait in a market's book. */
  *resting(market: ContractMarket): Iterable<Resting> {
    for (const { orders } of this.#stakes.get(market)?.values() ?? [])
      for (const order of orders)
        if (!isReached(order))
          yield { side: order.isBuy ? 'buy' : 'sell', price: order.goal, amount: restOf(order).toNumber() }
  }

  place(userId: string, { price, amount, ...wanted }: NewContractOrder): ContractOrder {
    const { market, isBuy } = wanted
    const stake = this.stake(userId, market)
    const time = this.options.clock.now
    const unit = readNumber(price ?? String(market.last), market.priceDigits)
    const order: ContractOrder = {
      ...wanted,
      id: this.nextId(market),
      userId,
      price: unit,
      goal: unit.toNumber(),
      isMarket: price === undefined,
      leverage: stake.leverage,
      isIsolated: stake.isIsolated,
      amount: readNumber(amount, market.amountDigits),
      filled: zero,
      value: zero,
      unitCost: opens(wanted) ? this.unitCost(unit, decimal(market.mark), stake.leverage, isBuy) : zero,
      fills: [],
      time,
      changed: time,
      status: 'open',
    }
    if (opens(order)) this.#checkOpening(stake, order)
    else this.#checkClosing(stake, order)
    stake.orders.push(order)
    const own = this.#orders.get(userId)
    if (own) own.push(order)
    else this.#orders.set(userId, [order])
    this.purse.settle(stake)
    this.fills.begin(stake, order)
    // One that was filled or taken back at once has been told already.
    if (order.status === 'open' && !order.fills.length) this.settle(stake, order)
    return order
  }

  cancel(order: ContractOrder): void {
    if (order.status !== 'open') throw new Refused('10020', { zh: '该委托已结束', en: 'The order is already closed' })
    this.end(this.stake(order.userId, order.market), order, 'cancelled')
  }

  end(stake: Stake, order: ContractOrder, status: 'filled' | 'cancelled'): void {
    order.status = status
    order.changed = this.options.clock.now
    stake.orders = stake.orders.filter((one) => one !== order)
    this.settle(stake, order)
  }

  /** Closes a position, or a part of it, at the market's price. */
  close(stake: Stake, { isLong, amount }: Position, how: Partial<NewContractOrder> = {}): void {
    const effect = stake.isOneWay ? 'lessen' : 'close'
    this.place(stake.userId, { market: stake.market, isBuy: !isLong, effect, amount: `${amount}`, ...how })
  }

  /** Closes all that a user holds in a market. */
  closeAll(stake: Stake, how?: Partial<NewContractOrder>): void {
    for (const order of stake.orders.filter((one) => !opens(one))) this.cancel(order)
    for (const position of [...stake.positions]) this.close(stake, position, how)
  }

  /** Lets a market's new price do its work. */
  follow(market: ContractMarket): void {
    this.plans.follow(market)
    for (const stake of this.#stakes.get(market)?.values() ?? []) {
      if (stake.isEmpty) continue
      for (const order of [...stake.orders]) if (isReached(order)) this.fills.follow(stake, order)
      watch(this, stake)
      if (stake.positions.length && this.options.clock.now >= stake.told + 3000) this.#tell(stake)
    }
  }

  #checkOpening(stake: Stake, order: ContractOrder): void {
    const { market, isBuy, amount } = order
    const mark = decimal(market.mark)
    const held = stake.positions.filter(({ isLong }) => isLong === isBuy).map(stake.worthOf)
    const ordered = stake.orders
      .filter((one) => opens(one) && one.isBuy === isBuy)
      .map((one) => restOf(one).times(mark))
    const most = decimal(this.mostWith(market, stake.leverage))
    if (isAbove(sum([...held, ...ordered, amount.times(mark)]), most.plus(most.times(tolerance))))
      throw new Refused('10025', {
        zh: `当前杠杆最多可持有价值${most} ${market.quote}的仓位`,
        en: `With this leverage a position may be worth ${most} ${market.quote} at most`,
      })
    // What only makes a position smaller needs nothing.
    const against = order.effect === 'move' ? stake.against(isBuy) : undefined
    if (against && !isAbove(amount, against.amount)) return
    const needed = greater(stake.need, stake.held)
    stake.orders.push(order)
    const missing = stake.need.minus(needed).minus(this.purse.spareFor(stake))
    stake.orders.pop()
    if (!isAbove(missing)) return
    if (isAbove(missing, order.unitCost.times(amount).times(tolerance))) throw insufficient(stake)
    order.unitCost = rounded(order.unitCost.minus(missing.over(amount)))
  }

  #checkClosing(stake: Stake, { isBuy, amount }: ContractOrder): void {
    const position = stake.against(isBuy)
    if (!position || isAbove(amount, position.amount.minus(stake.frozenOf(position))))
      throw new Refused('10021', { zh: '可平仓数量不足', en: 'There is not so much of the position to close' })
  }

  /** Freezes and frees what a change makes necessary, and tells the user. */
  settle(stake: Stake, order?: ContractOrder): void {
    this.purse.settle(stake)
    if (order) this.#notice(stake, 'Trade.orderChange', () => orderRow(order))
    this.#tell(stake)
  }

  /** How positions and money stand. */
  #tell(stake: Stake): void {
    stake.told = this.options.clock.now
    for (const position of stake.positions) this.tellPosition(stake, position)
    for (const coin of stake.coins)
      this.#notice(stake, 'Fund.change', () => assetRow(this, stake.userId, stake.account, coin))
  }

  tellPosition(stake: Stake, position: Position): void {
    this.#notice(stake, 'Positions.change', () => positionRow(this, stake, position))
  }

  #notice({ userId, account, market }: Stake, channel: Notice['channel'], row: () => object): void {
    const { listeners } = this.options
    if (!listeners.size) return
    const symbol = channel === 'Fund.change' ? undefined : market.symbol
    const notice = { userId, channel, futuresAccountType: account.replace('futures ', ''), symbol, data: row() }
    for (const hear of listeners) hear(notice)
  }
}

export const insufficient = ({ market }: Stake): Refused =>
  new Refused('10026', { zh: `可用${market.quote}不足`, en: `There is not enough ${market.quote} available` })
