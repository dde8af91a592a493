import type { Call } from '../call'
import { decimal } from '../world/Ledger'
import { type PledgeOffer, type PledgeOrder, percentOf } from '../world/PledgeLoans'
import { pageOf } from './records'
import { timeText } from './timeText'

/** Pledges and loans name coins by numbers. */
export const numberOf = ({ world }: Call, coin: string): number => [...world.coins.keys()].indexOf(coin) + 1
export const coinNumbered = ({ world }: Call, number: string): string =>
  [...world.coins.keys()][Number(number) - 1] ?? ''

export const orderOf = (call: Call): PledgeOrder => call.world.pledges.find(call.user.userId, call.need('orderNo'))

export const hourRate = ({ dayRate }: PledgeOffer): string => percentOf(decimal(dayRate).over(decimal(24)), 4)

/** "--" for what has not happened. */
export const shownTime = (time?: number): string => (time === undefined ? '--' : timeText(time))

/** A page of what happened to a user's loans, the newest first. */
export function history<T extends { time: number }>(
  { world, user, values }: Call,
  read: (order: PledgeOrder) => readonly T[],
): (readonly [PledgeOrder, T])[] {
  const all = world.pledges.of(user.userId).flatMap((order) => read(order).map((one) => [order, one] as const))
  return pageOf(
    all.sort(([, a], [, b]) => b.time - a.time),
    values,
  )
}
