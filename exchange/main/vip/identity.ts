import type { Method } from '../../call'

/** Whether a user is known by name and face. */
export const getIdentityAuthStatus: Method = ({ user }) => ({
  status: user.verification,
  statusShow: '',
  detailStatus: [],
  userName: user.userName,
  ...user.identity,
})
