import { format } from 'date-fns/format'
import type { Method } from '../../call'

/** Where a request for another authenticator stands; without one there is no status. */
export const getVerifyUserInfo: Method = ({ halfUser }) => {
  if (!halfUser.authenticatorReset) return {}
  const { state, memo, time } = halfUser.authenticatorReset
  return { addTimeShow: format(time, 'yyyy-MM-dd HH:mm'), memo, status: state === 'refused' ? 1 : 0 }
}
