import type { Call } from '../call'
import { type Account, isAbove, negative, zero } from '../world/Ledger'
import { type Booking, bookings } from './bookings'

type Label = [zh: string, en: string]
interface Kind {
  /** The group that `operType` asks for: 1 trading, 2 transfers, 3 loans. */
  group?: string
  /** The kind that `billType` asks for. */
  code?: string
  label: Label
}

const kinds: Record<string, Kind> = {
  borrow: { group: '3', code: '9', label: ['借款', 'Borrow'] },
  repay: { group: '3', code: '10', label: ['还款', 'Repay'] },
  forced: { group: '1', label: ['强制平仓', 'Forced sale'] },
  deposit: { label: ['充值', 'Deposit'] },
}

/** What a bill is called and how it is asked for. Bills of a new world's opening are none. */
function kindOf({ world, user }: Call, { kind, change, reference }: Booking): Kind | undefined {
  if (kind === 'transfer')
    return isAbove(change)
      ? { group: '2', code: '1', label: ['转入', 'Transfer in'] }
      : { group: '2', code: '2', label: ['转出', 'Transfer out'] }
  if (kind !== 'trade' && kind !== 'fee') return kinds[kind]
  // A loss that was given to an account for show belongs to no order.
  const isSale = !!reference && world.spot.find(user.userId, reference).side === 'sell'
  if (kind === 'fee') return { group: '1', code: isSale ? '8' : '6', label: ['手续费', 'Fee'] }
  return isSale ? { group: '1', code: '5', label: ['卖出', 'Sell'] } : { group: '1', code: '3', label: ['买入', 'Buy'] }
}

const accountsOf = (wanted: 'cross' | 'lever') => (account: Account) =>
  account === wanted || (wanted === 'lever' && account.startsWith('lever '))

/** BTC/USDT of an isolated account. */
export const pairOf = (account: Account): string => account.slice('lever '.length)

/** The bills of the cross account, or of the isolated ones, as far as the call wants them, the last step on top. */
export function billRows(call: Call, wanted: 'cross' | 'lever') {
  const { operType, billType } = call.values
  return bookings(call, accountsOf(wanted))
    .flatMap((booking) => {
      const { group, code, label } = kindOf(call, booking) ?? {}
      const isWanted = label && (!operType || operType === group) && (!billType || billType === code)
      return isWanted ? { ...booking, label: label[call.isChinese ? 0 : 1] } : []
    })
    .reverse()
}

/** What was paid back, and the interest in it. */
export const repayments = (call: Call, wanted: 'cross' | 'lever') =>
  bookings(call, accountsOf(wanted))
    .filter(({ kind }) => kind === 'repay')
    .map((row) => ({
      ...row,
      benJin: `${negative(row.borrowed ?? zero)}`,
      liXi: `${negative(row.interest ?? zero)}`,
    }))
