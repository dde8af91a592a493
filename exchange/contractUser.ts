import { type Call, Refused } from './call'
import type { User } from './world/users'

/** The signed-in user, who must have opened a futures account; the client then opens one by itself. */
export function contractUser({ user }: Call): User {
  if (user.hasContract) return user
  throw new Refused('10006', 'The user has no contract account')
}
