import { format } from 'date-fns'
import type { Method } from '../call'

/** Where a request for another authenticator stands; without one there is no status. */
export const getVerifyUserInfo: Method = ({ world, halfUser }) => {
  const reset = world.authenticatorResets.get(halfUser.userId)
  if (!reset) return {}
  const { state, memo, time } = reset
  return { addTimeShow: format(time, 'yyyy-MM-dd HH:mm'), memo, status: state === 'refused' ? 1 : 0 }
}
