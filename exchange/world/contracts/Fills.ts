import type { Decimal } from 'qv_common/utils/NumUtil'
import type { Clock } from '../Clock'
import { decimal, isAbove, smaller, zero } from '../Ledger'
import { Refused } from '../Refused'
import { type ContractFill, type ContractOrder, greater, isReached, opens, restOf, rounded, sum } from './ContractOrder'
import type { Contracts } from './Contracts'
import type { Position, Stake } from './Stake'

export const fees = { maker: decimal('0.0002'), taker: decimal('0.0005') }
/** How much of its margin a new position may lack, for the fee and a price that has moved. */
const leastPart = decimal('0.95')

/** What becomes of orders when the price is right: positions that grow, shrink and turn. */
export class Fills {
  constructor(
    private readonly contracts: Contracts,
    private readonly clock: Clock,
  ) {}

  /** A new order takes what it can get at once. Whether the rest may wait is its rule's business. */
  begin(stake: Stake, order: ContractOrder): void {
    const reached = isReached(order)
    if (reached && (order.isMarket || order.rule === 'fok')) this.fill(stake, order, restOf(order), false)
    else if (reached && order.rule !== 'maker') this.follow(stake, order)
    const waits = order.rule === undefined || (order.rule === 'maker' && !reached)
    if (!waits && order.status === 'open') this.contracts.cancel(order)
  }

  /** Half of an order is filled as soon as the price reaches it, the rest a second later. */
  follow(stake: Stake, order: ContractOrder): void {
    const { now } = this.clock
    const before = order.fills.at(-1)
    if (order.status !== 'open' || !isReached(order) || (before && now < before.time + 1000)) return
    const rest = restOf(order)
    const half = before ? rest : decimal(rest.times(decimal('0.5')).formatNum(order.market.amountDigits))
    this.fill(stake, order, isAbove(half) ? half : rest, now > order.time)
    if (order.status === 'open') this.clock.at(now + 1000, () => this.follow(stake, order))
  }

  /** Fills all of an order, whatever the price is. */
  complete(order: ContractOrder): void {
    if (order.status !== 'open') throw new Refused('10020', { zh: '该委托已结束', en: 'The order is already closed' })
    this.fill(this.contracts.stake(order.userId, order.market), order, restOf(order), true)
  }

  fill(stake: Stake, order: ContractOrder, wanted: Decimal, isMaker: boolean): void {
    const { market, isBuy, effect } = order
    const last = decimal(market.last)
    // Never worse than the order says, and better when the market is. Who is closed by force gets the mark price, which
    // has decided that; the exchange takes the position over, and the market hears nothing of it.
    const isForced = ['2', '3'].includes(order.entrustType ?? '')
    const price = isForced ? decimal(market.mark) : isBuy === isAbove(order.price, last) ? last : order.price
    const fill = { price, amount: zero, fee: zero, gain: zero, isMaker, time: this.clock.now }
    const against = effect === 'open' ? undefined : stake.against(isBuy)
    if (against) this.#lessen(stake, order, fill, against, smaller(wanted, against.amount))
    const rest = wanted.minus(fill.amount)
    if (isAbove(rest) && opens(order)) this.#open(stake, order, fill, rest)
    if (isAbove(fill.amount)) {
      order.fills.push(fill)
      if (!isForced) market.trade(price.toNumber(), fill.amount.toNumber(), isBuy ? 'sell' : 'buy')
    }
    // There may be nothing left to close, or nothing to open with.
    if (!isAbove(restOf(order))) this.contracts.end(stake, order, 'filled')
    else if (isAbove(wanted, fill.amount)) this.contracts.end(stake, order, 'cancelled')
    else this.contracts.settle(stake, order)
  }

  /** Closes a part of a position, or all of it. */
  #lessen(stake: Stake, order: ContractOrder, fill: ContractFill, position: Position, amount: Decimal): void {
    const { purse, plans } = this.contracts
    const part = amount.over(position.amount)
    const margin = rounded(position.margin.times(part))
    // An isolated position risks no more than that.
    const most = stake.isIsolated ? rounded(margin.times(stake.cover)) : undefined
    fill.gain = rounded(stake.gain(position, fill.price).times(part))
    take(order, fill, amount)
    position.margin = position.margin.minus(margin)
    position.amount = position.amount.minus(amount)
    purse.release(stake, margin)
    fill.fee = purse.pay(stake, order.id, fill.gain, { fee: feeOf(fill, amount), most })
    if (isAbove(position.amount)) return
    stake.positions = stake.positions.filter((one) => one !== position)
    plans.endWith(stake, position)
    this.contracts.tellPosition(stake, position)
  }

  /** Opens a position or adds to it. Who trades with all they have pays the fee out of the margin. */
  #open(stake: Stake, order: ContractOrder, fill: ContractFill, amount: Decimal): void {
    const { purse } = this.contracts
    const { market, isBuy } = order
    const wanted = rounded(fill.price.times(amount).over(decimal(stake.leverage)))
    purse.release(stake, greater(zero, stake.held.minus(stake.margins)))
    const free = () => sum(stake.coins.map((coin) => purse.free(stake, coin).times(stake.priceOf(coin))))
    if (isAbove(wanted.times(leastPart), free())) return
    take(order, fill, amount)
    fill.fee = fill.fee.plus(purse.pay(stake, order.id, zero, { fee: feeOf(fill, amount) }))
    const margin = smaller(wanted, decimal(free().formatNum(8)))
    const position = stake.positions.find(({ isLong }) => isLong === isBuy)
    if (position) {
      const all = position.amount.plus(amount)
      position.price = rounded(position.price.times(position.amount).plus(fill.price.times(amount)).over(all))
      position.amount = all
      position.margin = position.margin.plus(margin)
    } else {
      const quota = { mayAppend: zero, appended: zero, appends: 0 }
      const [id, time] = [this.contracts.nextId(market), fill.time]
      stake.positions = [...stake.positions, { id, isLong: isBuy, amount, price: fill.price, margin, time, ...quota }]
    }
    purse.freeze(stake, margin)
  }
}

const feeOf = ({ price, isMaker }: ContractFill, amount: Decimal): Decimal =>
  rounded(price.times(amount).times(isMaker ? fees.maker : fees.taker))

function take(order: ContractOrder, fill: ContractFill, amount: Decimal): void {
  fill.amount = fill.amount.plus(amount)
  order.filled = order.filled.plus(amount)
  order.value = order.value.plus(fill.price.times(amount))
  order.changed = fill.time
}
