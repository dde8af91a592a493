import type { Decimal } from 'qv_common/utils/NumUtil'
import type { Clock } from './Clock'
import { type Account, decimal, isAbove, type Ledger, negative, smaller, zero } from './Ledger'
import { Refused } from './Refused'

/** The terms of margin accounts. */
export const marginTerms = {
  /** How many times its own money an account may trade with. */
  multiple: 3,
  /** Money against debt: below the first an account is warned, below the second it is sold. */
  noticeRate: 1.3,
  forceRepayRate: 1.1,
  dailyInterest: 0.00048,
}
const hourlyRate = decimal(marginTerms.dailyInterest).over(decimal(24))
/** Below these an account is in more and more danger. */
const limits = [2, 1.5, marginTerms.noticeRate, marginTerms.forceRepayRate].map(decimal)

/** What one hour costs. */
export const interestOf = (borrowed: Decimal): Decimal => decimal(borrowed.times(hourlyRate).toFixed(8))

/** What margin accounts owe. A debt stands in the ledger, beside the balance that it raised. */
export class Loans {
  readonly #debts = new Set<string>()

  constructor(
    private readonly ledger: Ledger,
    /** The value of one coin in USDT. */
    private readonly worth: (coin: string) => Decimal,
    /** The coins of an account. */
    private readonly coinsOf: (account: Account) => string[],
    clock: Clock,
  ) {
    clock.every(3600_000, () => this.#charge())
  }

  /** How much more an account may owe. */
  canBorrow(userId: string, account: Account, coin: string): Decimal {
    let room = zero
    for (const held of this.coinsOf(account)) {
      const { available, frozen, borrowed, interest } = this.ledger.balance(userId, account, held)
      const own = available.plus(frozen).minus(borrowed).minus(interest)
      room = room.plus(
        own
          .times(decimal(marginTerms.multiple - 1))
          .minus(borrowed)
          .times(this.worth(held)),
      )
    }
    const price = this.worth(coin)
    return isAbove(room) && isAbove(price) ? decimal(room.over(price).formatNum(4)) : zero
  }

  /** Everything that an account holds, and everything that it owes, in USDT. */
  sum(userId: string, account: Account): { money: Decimal; debt: Decimal } {
    let [money, debt] = [zero, zero]
    for (const coin of this.coinsOf(account)) {
      const { available, frozen, borrowed, interest } = this.ledger.balance(userId, account, coin)
      money = money.plus(available.plus(frozen).times(this.worth(coin)))
      debt = debt.plus(borrowed.plus(interest).times(this.worth(coin)))
    }
    return { money, debt }
  }

  /** Money against debt, in percent: nothing without a debt. The status is 0 then, and rises with the danger to 5. */
  risk(userId: string, account: Account): { rate?: string; status: number } {
    const { money, debt } = this.sum(userId, account)
    if (!isAbove(debt)) return { status: 0 }
    const rate = money.over(debt)
    return {
      rate: rate.times(decimal(100)).formatNum(2),
      status: 1 + limits.filter((limit) => isAbove(limit, rate)).length,
    }
  }

  /** How much may leave an account: what it holds beyond twice its debt. */
  canTakeOut(userId: string, account: Account, coin: string): Decimal {
    const { available } = this.ledger.balance(userId, account, coin)
    const { money, debt } = this.sum(userId, account)
    const rest = money.minus(debt).minus(debt)
    const price = this.worth(coin)
    if (!isAbove(debt)) return available
    return isAbove(rest) && isAbove(price) ? smaller(available, decimal(rest.over(price).formatNum(4))) : zero
  }

  borrow(userId: string, account: Account, coin: string, amount: Decimal, reference = ''): void {
    if (!isAbove(amount)) throw new Refused('2003', { zh: '数量必须大于0', en: 'The amount must be above 0' })
    if (account === 'spot' || isAbove(amount, this.canBorrow(userId, account, coin)))
      throw new Refused('2005', { zh: `超出${coin}可借额度`, en: `You cannot borrow so much ${coin}` })
    this.ledger.enter(userId, account, coin, 'borrow', { available: amount, borrowed: amount }, { reference })
    this.#debts.add(JSON.stringify([userId, account, coin]))
  }

  /** Pays back as much as is owed, the interest first, and returns how much that was. */
  repay(userId: string, account: Account, coin: string, amount: Decimal, reference = ''): Decimal {
    const owed = this.ledger.balance(userId, account, coin)
    const interest = smaller(amount, owed.interest)
    const borrowed = smaller(amount.minus(interest), owed.borrowed)
    const paid = interest.plus(borrowed)
    if (isAbove(paid)) {
      const change = { available: negative(paid), borrowed: negative(borrowed), interest: negative(interest) }
      this.ledger.enter(userId, account, coin, 'repay', change, { reference })
    }
    return paid
  }

  #charge(): void {
    for (const debt of this.#debts) {
      const [userId, account, coin] = JSON.parse(debt) as [string, Account, string]
      const { borrowed, interest } = this.ledger.balance(userId, account, coin)
      if (isAbove(borrowed)) {
        this.ledger.enter(userId, account, coin, 'interest', { interest: interestOf(borrowed) })
      } else if (!isAbove(interest)) this.#debts.delete(debt)
    }
  }
}
