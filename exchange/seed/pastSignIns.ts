import { hour } from '../world/Clock'
import type { People } from '../world/People'
import type { User } from '../world/users'

const phone = { mark: '00000001', name: 'iPhone 15', osType: 1, city: 'Singapore', ip: '203.0.113.21' }
const computer = { mark: '00000002', name: 'Windows', osType: 3, city: 'Jakarta', ip: '198.51.100.4' }

/** Signs a user in so many times until yesterday, on a phone and on a computer in turn. */
export function signInBefore(people: People, user: User, now: number, times = 1): void {
  for (let ago = times; ago > 0; ago--)
    people.signIn(user, { ...(ago % 2 ? phone : computer), time: now - (17 + 7 * ago) * hour })
}
