import type { Decimal } from 'qv_common/utils/NumUtil'
import type { Clock } from './Clock'
import { decimal, isAbove, type Ledger } from './Ledger'
import { Refused } from './Refused'

/** USDT bought with dollars that come by wire. */
export interface WireOrder {
  id: number
  userId: string
  amount: Decimal
  money: Decimal
  time: number
  /** 1 waits for the money, 2 cancelled, 3 done. */
  status: 1 | 2 | 3
}

const minute = 60_000

export class Wires {
  readonly orders: WireOrder[] = []
  /** What the exchange sells now; nothing while it sells none. */
  offer?: { id: number; price: Decimal; minMoney: Decimal; maxMoney: Decimal; rest: Decimal } = {
    id: 1,
    price: decimal('1.01'),
    minMoney: decimal(100),
    maxMoney: decimal(5000),
    rest: decimal(3000),
  }

  constructor(
    private readonly ledger: Ledger,
    private readonly clock: Clock,
  ) {}

  place(userId: string, id: string, price: string, amount: string, typed: string): WireOrder {
    const { offer } = this
    const money = decimal(typed)
    if (String(offer?.id) !== id || !offer || offer.price.compare(decimal(price)) !== 0)
      throw new Refused('2040', { zh: '价格已变动，请刷新', en: 'The price has changed. Look again.' })
    if (isAbove(offer.minMoney, money) || isAbove(money, offer.maxMoney) || isAbove(money, offer.rest))
      throw new Refused('2041', { zh: '金额超出限额', en: 'The amount is outside the limits' })
    const coins = decimal(money.over(offer.price).formatNum(2))
    if (coins.compare(decimal(amount)) !== 0) throw new Refused('2042', `That buys ${coins} USDT, not ${amount}`)
    offer.rest = offer.rest.minus(money)
    const { now } = this.clock
    const order: WireOrder = { id: 600_001 + this.orders.length, userId, amount: coins, money, time: now, status: 1 }
    this.orders.push(order)
    // Banks are quick here.
    this.clock.at(now + minute, () => this.finish(order))
    return order
  }

  finish(order: WireOrder): void {
    if (order.status !== 1) return
    order.status = 3
    this.ledger.enter(
      order.userId,
      'spot',
      'USDT',
      'otc',
      { available: order.amount },
      { reference: `wire ${order.id}` },
    )
  }
}
