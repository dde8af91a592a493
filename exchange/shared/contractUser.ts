import type { Call } from '../call'
import { Refused } from '../world/Refused'
import type { User } from '../world/users'

/** The signed-in user, who must have opened a futures account; the client then opens one by itself. */
export function contractUser({ user }: Call): User {
  if (user.hasContract) return user
  throw new Refused('10006', { zh: '尚未开通合约账户', en: 'The user has no contract account' })
}
