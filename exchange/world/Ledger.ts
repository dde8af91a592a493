import { Decimal } from 'qv_common/utils/NumUtil'
import { Refused } from './Refused'

/**
 * Where a user's coins are: `lever BTC/USDT` is the isolated margin account of one pair, `pledge 80001` what secures one
 * loan.
 */
export type Account =
  | 'spot'
  | 'cross'
  | `lever ${string}`
  | `pledge ${string}`
  | `futures ${'1' | '2' | '3' | 'competition'}`
  | 'second contract'
  | 'wealth'
  | 'bots'
  | `coupons ${'bonus' | 'deduction'}`
  /** What mini-apps have sold, by its code. */
  | 'props'

export interface Balance {
  available: Decimal
  frozen: Decimal
  /** Owed by the account, without the interest. */
  borrowed: Decimal
  interest: Decimal
}

export interface Entry extends Partial<Balance> {
  userId: string
  account: Account
  coin: string
  kind: string
  time: number
  /** The order, transfer or loan that it belongs to. */
  reference: string
}

/** Most numbers come from outside, so one that is none refuses the call. */
export function decimal(value: string | number): Decimal {
  try {
    return Decimal.parse(String(value))
  } catch {
    throw new Refused('2003', { zh: `${value}不是数字`, en: `${value || 'An empty text'} is no number` })
  }
}
export const zero = decimal(0)
export const negative = (amount: Decimal): Decimal => zero.minus(amount)
export const isAbove = (amount: Decimal, other = zero): boolean => amount.compare(other) > 0
export const smaller = (a: Decimal, b: Decimal): Decimal => (isAbove(a, b) ? b : a)

const parts = ['available', 'frozen', 'borrowed', 'interest'] as const
const nothing: Balance = { available: zero, frozen: zero, borrowed: zero, interest: zero }

/** Behind what happened until then. A new world's past comes in no order, so this is found quickly. */
function placeAfter(entries: readonly Entry[], time: number): number {
  let [first, last] = [0, entries.length]
  while (first < last) {
    const middle = (first + last) >> 1
    if ((entries[middle] as Entry).time <= time) first = middle + 1
    else last = middle
  }
  return first
}

/** Every change of every balance. A balance is the sum of its entries, and a bill is a choice of them. */
export class Ledger {
  readonly #entries = new Map<string, Entry[]>()
  readonly #balances = new Map<string, Map<string, Balance>>()

  constructor(private readonly now: () => number) {}

  /** Writes one change. It is refused when it would take more than there is. */
  enter(
    userId: string,
    account: Account,
    coin: string,
    kind: string,
    change: Partial<Balance>,
    { reference = '', time = this.now() } = {},
  ): void {
    const balance = { ...this.balance(userId, account, coin) }
    for (const part of parts) {
      const by = change[part]
      if (!by) continue
      balance[part] = balance[part].plus(by)
      if (balance[part].compare(zero) < 0)
        throw new Refused('2002', { zh: `${coin}余额不足`, en: `Insufficient ${coin} balance` })
    }
    const own = this.#entries.get(userId) ?? []
    own.splice(placeAfter(own, time), 0, { userId, account, coin, kind, time, reference, ...change })
    this.#entries.set(userId, own)
    const balances = this.#balances.get(userId) ?? new Map<string, Balance>()
    this.#balances.set(userId, balances.set(`${account} ${coin}`, balance))
  }

  balance(userId: string, account: Account, coin: string): Balance {
    return this.#balances.get(userId)?.get(`${account} ${coin}`) ?? nothing
  }

  /** A user's entries, the oldest first. */
  entries(userId: string): readonly Entry[] {
    return this.#entries.get(userId) ?? []
  }

  /** Moves free coins from one account of a user to another. */
  transfer(userId: string, from: Account, to: Account, coin: string, amount: Decimal, kind = 'transfer'): void {
    if (!isAbove(amount)) throw new Refused('2003', { zh: '数量必须大于0', en: 'The amount must be above 0' })
    this.enter(userId, from, coin, kind, { available: negative(amount) }, { reference: to })
    this.enter(userId, to, coin, kind, { available: amount }, { reference: from })
  }
}
