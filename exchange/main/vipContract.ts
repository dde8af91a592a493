import type { Method } from '../call'
import { decimal } from '../world/Ledger'

const playMoney = decimal(10_000)

/** Opens the user's futures account, with play money for the markets to practise in. */
export const syncUser2Contract: Method = ({ user, world }) => {
  if (user.hasContract) return
  user.hasContract = true
  world.ledger.enter(user.userId, 'futures 1', 'KUSD', 'deposit', { available: playMoney })
}

export const contractLoginAuth: Method = ({ user }) => void user
