import type { Call } from '../call'
import { type Account, type Entry, isAbove, zero } from '../world/Ledger'

export interface Booking extends Entry {
  id: number
  change: typeof zero
  /** What the account held of the coin afterwards. */
  balance: typeof zero
}

/** What came to some of the user's accounts and went from them, the oldest first. What is only frozen or freed is neither. */
export function bookings({ world, user }: Call, isWanted: (account: Account) => boolean): Booking[] {
  const balances = new Map<string, typeof zero>()
  return world.ledger.entries(user.userId).flatMap((entry, id) => {
    if (!isWanted(entry.account)) return []
    const { account, coin, available = zero, frozen = zero } = entry
    const place = `${account} ${coin}`
    const change = available.plus(frozen)
    const balance = (balances.get(place) ?? zero).plus(change)
    balances.set(place, balance)
    return change.compare(zero) === 0 ? [] : { ...entry, id, change, balance }
  })
}

/** A change as a bill shows it. */
export const signed = (amount: typeof zero): string => `${isAbove(zero, amount) ? '' : '+'}${amount}`
