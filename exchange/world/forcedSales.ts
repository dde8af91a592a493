import { decimal, isAbove, negative, smaller } from './Ledger'
import { type Borrower, roundedUp } from './Loans'
import { percentOf } from './PledgeLoans'
import type { World } from './World'

// What happens to margin accounts and pledges when prices turn against their loans.

/** Sells an account's coins for what it owes. */
function sell(world: World, { userId, account }: Borrower): void {
  const { ledger, spot, loans, worthIn } = world
  for (const order of spot.of(userId)) if (order.account === account && order.status === '3') spot.cancel(order)
  const coins = world.coinsOf(account)
  const free = (coin: string) => ledger.balance(userId, account, coin).available
  const owed = (coin: string) => {
    const { borrowed, interest } = ledger.balance(userId, account, coin)
    return borrowed.plus(interest)
  }
  const repay = (coin: string) => loans.repay(userId, account, coin, smaller(free(coin), owed(coin)), 'forced')
  // What is there of a coin pays for the same coin before anything is sold.
  for (const coin of coins) repay(coin)
  for (const coin of coins) {
    for (const other of coins) {
      const missing = owed(coin)
      if (!isAbove(missing)) break
      const price = worthIn(account, other).over(worthIn(account, coin))
      if (!isAbove(free(other)) || !isAbove(price)) continue
      const sold = smaller(free(other), roundedUp(missing.over(price)))
      ledger.enter(userId, account, other, 'forced', { available: negative(sold) })
      const brought = smaller(missing, decimal(sold.times(price).formatNum(8)))
      ledger.enter(userId, account, coin, 'forced', { available: brought })
      repay(coin)
    }
    loans.forgive(userId, account, coin)
  }
}

/** Warns those whose money hardly covers their debt any more, and sells what is about to be worth less than that. */
export function followLoans(world: World): void {
  const { warned, borrowers } = world.loans
  for (const borrower of borrowers) {
    const { userId, account } = borrower
    const { status, rate } = world.loans.risk(userId, account)
    const place = `${userId} ${account}`
    if (status < 4) warned.delete(place)
    else if (!warned.has(place)) {
      warned.add(place)
      console.log(`Warns ${world.people.get(userId)?.userName}: the risk rate of their ${account} account is ${rate}%`)
    }
    if (status === 5) sell(world, borrower)
  }
}

/** The same for loans against a pledge. */
export function followPledges({ pledges, people }: World): void {
  for (const order of pledges.running) {
    const { rate } = pledges.figures(order)
    const isShort = rate.compare(decimal(pledges.ratesOf(order).notify)) >= 0
    if (isShort && !order.isWarned)
      console.log(
        `Warns ${people.get(order.userId)?.userName}: the pledge rate of loan ${order.id} is ${percentOf(rate)}`,
      )
    order.isWarned = isShort
    if (pledges.mustBeSold(order)) pledges.sell(order)
  }
}
