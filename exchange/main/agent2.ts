import type { Method } from '../call'
import { Refused } from '../world/Refused'

/** Whoever came without an invitation may still name one. */
export const canBind: Method = ({ user }) => ({ canBind: !user.invitedBy })

export const doBindRelation: Method = (call) => {
  const { world, user } = call
  const code = call.need('recommendCode').trim()
  const inviter = world.people.all.find(({ invitationCode }) => invitationCode === code)
  if (!inviter || inviter === user)
    throw new Refused('2012', { zh: '邀请码无效', en: 'There is no such invitation code' })
  if (user.invitedBy) throw new Refused('2013', { zh: '您已绑定邀请人', en: 'You have named an inviter already' })
  user.invitedBy = inviter.userId
}

/** "0" when nobody else has brought the receiver to the exchange. */
export const getRecommendStatus: Method = ({ world, user, need }) => {
  const inviter = world.people.get(need('receiveUserId'))?.invitedBy
  return { status: inviter && inviter !== user.userId ? '1' : '0' }
}
