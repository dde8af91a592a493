import type { Call } from '../call'
import { type Account, isAbove } from '../world/Ledger'
import { Refused } from '../world/Refused'
import { readNumber } from '../world/readNumber'
import { coinOf } from './marginTransfers'
import { checkFundPassword } from './passwords'

/** Who has no fund password borrows without one. */
function checkUser({ user, values }: Call): void {
  if (user.fundPassword) checkFundPassword(user, values.safePwd)
}

/** Lends to a margin account. */
export function lend(call: Call, account: Account, name: string): void {
  checkUser(call)
  const coin = coinOf(call.world, account, name)
  call.world.loans.borrow(call.user.userId, account, coin, readNumber(call.need('amount'), 8))
  call.message = { zh: '借款成功', en: 'Borrowed' }
}

/** Takes back what a margin account owes, the interest first. */
export function payBack(call: Call, account: Account, name: string, { isSafe = false } = {}): void {
  if (isSafe) checkUser(call)
  const coin = coinOf(call.world, account, name)
  const amount = readNumber(call.need('repayAmount'), 8)
  if (!isAbove(call.world.loans.repay(call.user.userId, account, coin, amount)))
    throw new Refused('2007', { zh: `没有${coin}借款`, en: `You owe no ${coin}` })
  call.message = { zh: '还款成功', en: 'Repaid' }
}
