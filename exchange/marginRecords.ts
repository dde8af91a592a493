import type { Call } from './call'
import { type Account, type Balance, type Entry, negative, zero } from './world/Ledger'

/** The kinds of entries by the codes of a bill. */
const kinds: Record<string, { kind: string; zh: string; en: string }> = {
  9: { kind: 'borrow', zh: '借款', en: 'Borrow' },
  10: { kind: 'repay', zh: '还款', en: 'Repay' },
}

interface Row extends Entry {
  /** What was free after it. */
  balance: Balance['available']
}

const isOf = (account: Account, wanted: string) =>
  account === wanted || (wanted === 'lever' && account.startsWith('lever '))

/** What changed the free coins of the user's cross account, or of the isolated ones, the oldest first. */
function rows({ world, user }: Call, wanted: 'cross' | 'lever'): Row[] {
  const balances = new Map<string, Balance['available']>()
  return world.ledger
    .entries(user.userId)
    .filter(({ account, available }) => available && isOf(account, wanted))
    .map((entry) => {
      const place = `${entry.account} ${entry.coin}`
      const balance = (balances.get(place) ?? zero).plus(entry.available ?? zero)
      balances.set(place, balance)
      return { ...entry, balance }
    })
}

/** BTC/USDT of an isolated account. */
export const pairOf = (account: Account): string => account.slice('lever '.length)

/** The entries of one kind, with its label for the user. */
export function billRows(call: Call, wanted: 'cross' | 'lever') {
  const { kind, zh, en } = kinds[call.values.billType ?? ''] ?? {}
  const label = call.values.lang === '1' ? zh : en
  return rows(call, wanted)
    .filter((row) => !kind || row.kind === kind)
    .map((row) => ({ ...row, label: label ?? row.kind }))
}

/** A change as a bill shows it. */
export const signed = (amount = zero): string => `${amount.compare(zero) < 0 ? '' : '+'}${amount}`

/** What was paid back, and the interest in it. */
export const repayments = (call: Call, wanted: 'cross' | 'lever') =>
  rows(call, wanted)
    .filter(({ kind }) => kind === 'repay')
    .map((row) => ({
      ...row,
      benJin: `${negative(row.borrowed ?? zero)}`,
      liXi: `${negative(row.interest ?? zero)}`,
    }))
