import type { Method } from '../../call'
import { Refused } from '../../world/Refused'
import { userInfo } from '../../world/users'

export const getUserInfo: Method = ({ user, token }) => ({ userInfo: userInfo(user), token })

/** Who invited the user. */
export const getRecommendation: Method = ({ user }) => ({ userId: user.invitedBy })

/** Makes the user an agent, who may invite others. */
export const doAgent: Method = ({ user }) => {
  user.isAgent = true
}

export const getInvitations: Method = ({ user }) => {
  if (!user.isAgent)
    throw new Refused('2002', { zh: '成为代理后才有邀请码', en: 'Only agents have an invitation code' })
  return { code: user.invitationCode }
}

export const setRegistrationID: Method = ({ user, need }) => {
  user.registrationID = need('registrationID')
}
