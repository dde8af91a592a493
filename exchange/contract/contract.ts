import type { Method } from '../call'

export const balance: Method = ({ world, user }) =>
  world.ledger.balance(user.userId, 'second contract', 'USDT').available.toString()
