import type { Decimal } from 'qv_common/utils/NumUtil'
import { isLentAgainst, type PledgeRates, pledgeCoins, pledgeLimits } from '../seed/pledgeTerms'
import type { Clock } from './Clock'
import { type Account, decimal, isAbove, type Ledger, negative, smaller, zero } from './Ledger'
import { slack } from './Loans'
import { Refused } from './Refused'

/** A coin that is lent for so many days. */
export interface PledgeOffer {
  id: string
  coin: string
  days: number
  dayRate: string
}

interface Repayment {
  time: number
  principal: Decimal
  interest: Decimal
  /** What came back of the pledge. */
  released: Decimal
}

interface Adjustment {
  time: number
  /** Below 0 when taken out. */
  amount: Decimal
  /** The pledge rates around it. */
  before: Decimal
  after: Decimal
}

interface Sale {
  time: number
  /** What was due, and how much of it the sale has paid. */
  interest: Decimal
  paidInterest: Decimal
  /** What it brought beyond the debt, and what it left open. */
  rest: Decimal
  missing: Decimal
}

export interface PledgeOrder {
  id: string
  userId: string
  /** In which the ledger has its pledge and its debt. */
  account: Account
  offer: PledgeOffer
  pledgeCoin: string
  /** What was lent, and what secured it at first. */
  borrowed: Decimal
  pledged: Decimal
  time: number
  expiry: number
  /** For how many hours interest was charged. */
  hours: number
  repayments: Repayment[]
  adjustments: Adjustment[]
  sale?: Sale
  /** When it was paid back or sold. */
  endTime?: number
  /** Its user knows that the pledge is running short. */
  isWarned?: boolean
  /** "1" in loan, "2" redeemed, "5" sold, "6" sold with a debt that is still open. */
  status: '1' | '2' | '5' | '6'
}

/** A rate as people read it. */
export const percentOf = (rate: Decimal, digits = 2): string => `${rate.times(decimal(100)).toFixed(digits)}%`

const hour = 3600_000
/** How long a loan may be overdue. */
const patience = 72 * hour

const closed = () => new Refused('2034', { zh: '该订单已结束', en: 'This loan is already closed' })

/** Loans against a pledge. */
export class PledgeLoans {
  readonly all: PledgeOrder[] = []

  constructor(
    private readonly ledger: Ledger,
    /** What one coin costs in DQ. */
    private readonly price: (coin: string) => Decimal,
    private readonly clock: Clock,
  ) {
    clock.every(hour, () => {
      for (const order of this.running) this.charge(order)
    })
  }

  get running(): PledgeOrder[] {
    return this.all.filter(({ status }) => status === '1')
  }

  /** A user's loans, the newest first. */
  of(userId: string): PledgeOrder[] {
    return this.all.filter((order) => order.userId === userId).reverse()
  }

  find(userId: string, id: string): PledgeOrder {
    const order = this.all.find((one) => one.id === id && one.userId === userId)
    if (!order) throw new Refused('1002', { zh: '没有该订单', en: 'There is no such loan' })
    return order
  }

  ratesOf = ({ pledgeCoin }: PledgeOrder): PledgeRates => pledgeCoins[pledgeCoin] as PledgeRates

  /** What secures a loan, what is owed of it, the one against the other, and how much may be taken out. */
  figures(order: PledgeOrder) {
    const { userId, account, offer, pledgeCoin } = order
    const pledge = this.ledger.balance(userId, account, pledgeCoin).available
    const { borrowed: principal, interest } = this.ledger.balance(userId, account, offer.coin)
    const debt = principal.plus(interest)
    const covered = debt.times(this.price(offer.coin)).over(this.price(pledgeCoin))
    const spare = pledge.minus(covered.over(decimal(this.ratesOf(order).initial)))
    return {
      pledge,
      principal,
      interest,
      debt,
      rate: isAbove(pledge) ? covered.over(pledge) : zero,
      removable: isAbove(spare) ? decimal(spare.formatNum(8)) : zero,
    }
  }

  /** How much more of a coin a user may borrow. */
  canBorrow(userId: string, coin: string): Decimal {
    const owed = this.running
      .filter((order) => order.userId === userId && order.offer.coin === coin)
      .reduce((all, order) => all.plus(this.figures(order).principal), zero)
    const room = decimal(pledgeLimits[coin]?.most ?? 0).minus(owed)
    return isAbove(room) ? room : zero
  }

  take(userId: string, offer: PledgeOffer, asked: Decimal, pledgeCoin: string, pledged: Decimal): PledgeOrder {
    const { coin, days } = offer
    if (!isLentAgainst(coin, pledgeCoin))
      throw new Refused('2030', {
        zh: `${pledgeCoin}不能质押借${coin}`,
        en: `No ${coin} is lent against ${pledgeCoin}`,
      })
    if (isAbove(decimal(pledgeLimits[coin]?.least ?? 0), asked) || isAbove(asked, this.canBorrow(userId, coin)))
      throw new Refused('2031', { zh: '超出可借范围', en: 'This is less or more than you can borrow' })
    const { initial } = pledgeCoins[pledgeCoin] as PledgeRates
    const most = pledged.times(this.price(pledgeCoin)).times(decimal(initial)).over(this.price(coin))
    if (isAbove(asked, most.times(slack)))
      throw new Refused('2032', { zh: '质押数量不足', en: 'The pledge is too small for this loan' })
    // What the pledge allows at this moment is lent.
    const borrowed = smaller(asked, decimal(most.formatNum(8)))
    const id = String(80001 + this.all.length)
    const account: Account = `pledge ${id}`
    const time = this.clock.now
    const order: PledgeOrder = {
      id,
      userId,
      account,
      offer,
      pledgeCoin,
      borrowed,
      pledged,
      time,
      expiry: time + days * 24 * hour,
      hours: 0,
      repayments: [],
      adjustments: [],
      status: '1',
    }
    this.ledger.transfer(userId, 'spot', account, pledgeCoin, pledged)
    this.ledger.enter(userId, account, coin, 'borrow', { available: borrowed, borrowed })
    this.ledger.transfer(userId, account, 'spot', coin, borrowed)
    this.all.push(order)
    this.charge(order)
    return order
  }

  /** One more hour costs interest, the first one at once. The term holds as many as its days have; later ones cost threefold. */
  charge(order: PledgeOrder): void {
    const { userId, account, offer } = order
    const isLate = this.clock.now > order.expiry
    if (!isLate && order.hours >= offer.days * 24) return
    const { borrowed } = this.ledger.balance(userId, account, offer.coin)
    const cost = borrowed.times(decimal(offer.dayRate)).times(decimal(isLate ? 3 : 1))
    this.ledger.enter(userId, account, offer.coin, 'interest', { interest: decimal(cost.over(decimal(24)).toFixed(8)) })
    order.hours++
  }

  /** Adds to the pledge, or takes out of it with an amount below 0. */
  adjust(order: PledgeOrder, amount: Decimal): void {
    if (order.status !== '1') throw closed()
    const { userId, account, pledgeCoin } = order
    const { rate: before, pledge } = this.figures(order)
    if (isAbove(amount)) this.ledger.transfer(userId, 'spot', account, pledgeCoin, amount)
    else {
      const left = pledge.plus(amount)
      const most = decimal(this.ratesOf(order).initial).times(slack)
      if (!isAbove(left) || isAbove(before.times(pledge), most.times(left)))
        throw new Refused('2033', { zh: '超出可移除数量', en: 'This is more than you can take out' })
      this.ledger.transfer(userId, account, 'spot', pledgeCoin, negative(amount))
    }
    order.adjustments.push({ time: this.clock.now, amount, before, after: this.figures(order).rate })
  }

  /** Pays back from the spot account, the interest first. The last payment frees the pledge. */
  repay(order: PledgeOrder, amount: Decimal): void {
    if (order.status !== '1' && order.status !== '6') throw closed()
    const { userId, account, offer, pledgeCoin } = order
    const { debt, pledge } = this.figures(order)
    const paid = smaller(amount, debt)
    this.ledger.transfer(userId, 'spot', account, offer.coin, paid)
    const parts = this.#payBack(order, paid)
    const isDone = paid.compare(debt) === 0
    if (isDone && isAbove(pledge)) this.ledger.transfer(userId, account, 'spot', pledgeCoin, pledge)
    order.repayments.push({ ...parts, time: this.clock.now, released: isDone ? pledge : zero })
    if (isDone) this.#end(order, order.status === '1' ? '2' : '5')
  }

  /** The pledge hardly covers the loan any more, or that is long overdue. */
  mustBeSold(order: PledgeOrder): boolean {
    const isShort = this.figures(order).rate.compare(decimal(this.ratesOf(order).force)) >= 0
    return isShort || this.clock.now > order.expiry + patience
  }

  /** Sells the pledge for the debt; what it brings beyond that is the user's. */
  sell(order: PledgeOrder): void {
    const { userId, account, offer, pledgeCoin } = order
    const { pledge, debt, interest } = this.figures(order)
    const brought = decimal(pledge.times(this.price(pledgeCoin)).over(this.price(offer.coin)).formatNum(8))
    this.ledger.enter(userId, account, pledgeCoin, 'forced', { available: negative(pledge) })
    this.ledger.enter(userId, account, offer.coin, 'forced', { available: brought })
    const paid = smaller(brought, debt)
    const { interest: paidInterest } = this.#payBack(order, paid)
    const [rest, missing] = [brought.minus(paid), debt.minus(paid)]
    if (isAbove(rest)) this.ledger.transfer(userId, account, 'spot', offer.coin, rest)
    order.sale = { time: this.clock.now, interest, paidInterest, rest, missing }
    this.#end(order, isAbove(missing) ? '6' : '5')
  }

  /** Pays with what lies in the loan's account. */
  #payBack(order: PledgeOrder, paid: Decimal): { principal: Decimal; interest: Decimal } {
    const interest = smaller(paid, this.figures(order).interest)
    const principal = paid.minus(interest)
    const change = { available: negative(paid), borrowed: negative(principal), interest: negative(interest) }
    this.ledger.enter(order.userId, order.account, order.offer.coin, 'repay', change)
    return { principal, interest }
  }

  #end(order: PledgeOrder, status: PledgeOrder['status']): void {
    order.status = status
    order.endTime = this.clock.now
  }
}
