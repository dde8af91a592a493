import { decimal, isAbove, negative, smaller, zero } from '../Ledger'
import { greater, rounded } from './ContractOrder'
import type { Contracts } from './Contracts'
import { isLost } from './danger'
import type { Position, Stake } from './Stake'

// What the exchange does without being asked.

/**
 * Closes a position before more than its margin is lost. A large one is first made smaller, down to the next tier, where
 * less must be kept. Of crossed positions the one goes first that has lost most.
 */
export function liquidate(contracts: Contracts, stake: Stake, position: Position): void {
  const together = contracts.purse.together(stake)
  for (const { orders } of together) for (const order of [...orders]) contracts.cancel(order)
  const all = together.flatMap((one) => one.positions.map((held) => ({ one, held })))
  const worst = all.reduce((a, b) => (isAbove(a.one.gain(a.held), b.one.gain(b.held)) ? b : a))
  const { one, held } = stake.isIsolated ? { one: stake, held: position } : worst
  const { level, minPosition } = one.tierOf(held)
  const kept = decimal(decimal(minPosition).over(decimal(one.market.mark)).formatNum(one.market.amountDigits))
  console.log(`${stake.userId} loses ${level > 1 ? 'a part of ' : ''}a position in ${one.market.symbol}`)
  contracts.close(one, held, {
    amount: `${level > 1 ? held.amount.minus(kept) : held.amount}`,
    entrustType: level > 1 ? '2' : '3',
    source: '6',
  })
}

/** Adds margin to what is about to be lost, as far as the user allows it, and closes what that does not save. */
export function watch(contracts: Contracts, stake: Stake): void {
  for (const position of [...stake.positions])
    while (stake.positions.includes(position) && isLost(contracts.purse, stake, position))
      if (!contracts.margins.append(stake, position)) liquidate(contracts, stake, position)
}

/** The longs pay the shorts. Who has nothing free pays out of the position's margin. */
export function payFunding({ purse }: Contracts, stake: Stake): void {
  for (const position of stake.positions) {
    const due = rounded(stake.worthOf(position).times(decimal(stake.market.fundingRate)))
    const taken = smaller(greater(zero, due.minus(purse.free(stake))), position.margin)
    if (stake.isIsolated && position.isLong && isAbove(taken)) {
      position.margin = position.margin.minus(taken)
      purse.release(stake, taken)
    }
    purse.pay(stake, position.id, position.isLong ? negative(due) : due, { kind: 'funding' })
  }
}
