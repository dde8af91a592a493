import { type Method, Refused } from '../../call'
import { userInfo } from '../../world/users'

export const getUserInfo: Method = ({ user, token }) => ({ userInfo: userInfo(user), token })

/** Who invited the user. */
export const getRecommendation: Method = ({ user }) => ({ userId: user.invitedBy })

/** Makes the user an agent, who may invite others. */
export const doAgent: Method = ({ user }) => {
  user.isAgent = true
}

export const getInvitations: Method = ({ user }) => {
  if (!user.isAgent) throw new Refused('2002', 'Only agents have an invitation code')
  return { code: user.invitationCode }
}

export const setRegistrationID: Method = ({ user, values }) => {
  user.registrationID = values.registrationID ?? ''
}
