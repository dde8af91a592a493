import type { Call } from '../call'
import { type Account, type Balance, type Entry, negative, zero } from '../world/Ledger'

/** The kinds of entries that a bill can be asked for, by their codes. */
const codes: Record<string, string> = { 9: 'borrow', 10: 'repay' }

/** What changed, as a bill names it. */
const labels: Record<string, { zh: string; en: string }> = {
  borrow: { zh: '借款', en: 'Borrow' },
  cancel: { zh: '撤单', en: 'Order cancelled' },
  deposit: { zh: '充值', en: 'Deposit' },
  fee: { zh: '手续费', en: 'Fee' },
  freeze: { zh: '委托冻结', en: 'Order placed' },
  repay: { zh: '还款', en: 'Repay' },
  trade: { zh: '成交', en: 'Trade' },
  transfer: { zh: '划转', en: 'Transfer' },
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
    .filter(({ account, available }) => available && available.compare(zero) !== 0 && isOf(account, wanted))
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
  const wantedKind = codes[call.values.billType ?? '']
  return rows(call, wanted)
    .filter(({ kind }) => labels[kind] && (!wantedKind || kind === wantedKind))
    .map((row) => ({ ...row, label: labels[row.kind]?.[call.isChinese ? 'zh' : 'en'] ?? '' }))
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
