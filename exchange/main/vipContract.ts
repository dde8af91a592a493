import type { Method } from '../call'

/** Opens the user's futures account. */
export const syncUser2Contract: Method = ({ user }) => {
  user.hasContract = true
}

export const contractLoginAuth: Method = ({ user }) => void user
