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
/** What may leave an account keeps this much money against its debt. */
const keptRate = 1.5
/** Prices move while a client asks: so much more than it was told is granted, too. */
export const slack = decimal('1.01')
/** Below these an account is in more and more danger. */
const limits = [2, keptRate, marginTerms.noticeRate, marginTerms.forceRepayRate].map(decimal)

/** What one hour costs. */
export const interestOf = (borrowed: Decimal): Decimal => decimal(borrowed.times(hourlyRate).toFixed(8))
/** The same as clients show it. */
export const hourlyInterest = `${hourlyRate.times(decimal(100))}%`

/** Debts have eight decimals at most, so that who pays back what a client shows owes nothing more. */
export function roundedUp(amount: Decimal): Decimal {
  const cut = decimal(amount.formatNum(8))
  return isAbove(amount, cut) ? cut.plus(decimal('0.00000001')) : cut
}

export interface Borrower {
  userId: string
  account: Account
}
interface Debt extends Borrower {
  coin: string
}

/** What margin accounts owe. A debt stands in the ledger, beside the balance that it raised. */
export class Loans {
  readonly #debts = new Map<string, Debt>()
  /** Whose accounts stay in danger for everyone to see: they are never sold. */
  readonly spared = new Set<string>()
  /** The accounts whose owners have been warned of the danger that they are in now. */
  readonly warned = new Set<string>()

  constructor(
    private readonly ledger: Ledger,
    /** The value of one coin of an account in USDT. */
    private readonly worth: (account: Account, coin: string) => Decimal,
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
          .times(this.worth(account, held)),
      )
    }
    const price = this.worth(account, coin)
    return isAbove(room) && isAbove(price) ? decimal(room.over(price).formatNum(4)) : zero
  }

  /** Everything that an account holds, and everything that it owes, in USDT. */
  sum(userId: string, account: Account): { money: Decimal; debt: Decimal } {
    let [money, debt] = [zero, zero]
    for (const coin of this.coinsOf(account)) {
      const { available, frozen, borrowed, interest } = this.ledger.balance(userId, account, coin)
      money = money.plus(available.plus(frozen).times(this.worth(account, coin)))
      debt = debt.plus(borrowed.plus(interest).times(this.worth(account, coin)))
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

  /** How much may leave an account: what it holds beyond one and a half times its debt. */
  canTakeOut(userId: string, account: Account, coin: string): Decimal {
    const { available } = this.ledger.balance(userId, account, coin)
    const { money, debt } = this.sum(userId, account)
    const rest = money.minus(debt.times(decimal(keptRate)))
    const price = this.worth(account, coin)
    if (!isAbove(debt)) return available
    return isAbove(rest) && isAbove(price) ? smaller(available, decimal(rest.over(price).formatNum(4))) : zero
  }

  borrow(userId: string, account: Account, coin: string, amount: Decimal, reference = ''): void {
    if (!isAbove(amount)) throw new Refused('2003', { zh: '数量必须大于0', en: 'The amount must be above 0' })
    if (account === 'spot' || isAbove(amount, this.canBorrow(userId, account, coin).times(slack)))
      throw new Refused('2005', { zh: `超出${coin}可借额度`, en: `You cannot borrow so much ${coin}` })
    const borrowed = roundedUp(amount)
    // The first hour counts as soon as it begins.
    const change = { available: borrowed, borrowed, interest: interestOf(borrowed) }
    this.ledger.enter(userId, account, coin, 'borrow', change, { reference })
    this.#debts.set(`${userId} ${account} ${coin}`, { userId, account, coin })
  }

  /** Pays back as much as is owed, the interest first, and returns how much that was. */
  repay(userId: string, account: Account, coin: string, amount: Decimal, reference = ''): Decimal {
    const owed = this.ledger.balance(userId, account, coin)
    const offered = decimal(amount.formatNum(8))
    const interest = smaller(offered, owed.interest)
    const borrowed = smaller(offered.minus(interest), owed.borrowed)
    const paid = interest.plus(borrowed)
    if (isAbove(paid)) {
      const change = { available: negative(paid), borrowed: negative(borrowed), interest: negative(interest) }
      this.ledger.enter(userId, account, coin, 'repay', change, { reference })
      if (paid.compare(owed.borrowed.plus(owed.interest)) === 0) this.#debts.delete(`${userId} ${account} ${coin}`)
    }
    return paid
  }

  /** The exchange bears what is left of a debt. */
  forgive(userId: string, account: Account, coin: string): void {
    const { borrowed, interest } = this.ledger.balance(userId, account, coin)
    const change = { borrowed: negative(borrowed), interest: negative(interest) }
    if (this.#debts.delete(`${userId} ${account} ${coin}`)) this.ledger.enter(userId, account, coin, 'loss', change)
  }

  /** The accounts that owe something. */
  get borrowers(): Borrower[] {
    const places = [...this.#debts.values()].map((debt) => [`${debt.userId} ${debt.account}`, debt] as const)
    return [...new Map(places).values()].filter(({ userId }) => !this.spared.has(userId))
  }

  #charge(): void {
    for (const { userId, account, coin } of this.#debts.values()) {
      const { borrowed } = this.ledger.balance(userId, account, coin)
      if (isAbove(borrowed)) this.ledger.enter(userId, account, coin, 'interest', { interest: interestOf(borrowed) })
    }
  }
}
