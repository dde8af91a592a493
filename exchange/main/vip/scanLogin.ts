import type { Method } from '../../call'
import { Refused } from '../../world/Refused'

export const getUserOpenId: Method = (call) => {
  // The client would show it.
  call.message = ''
  return { userOpenId: `open${call.user.userId}` }
}

/** What a user does with the code that another client shows: "1" scans it, "2" lets that client in, "3" does not. */
export const loginByQrcode: Method = (call) => {
  const { uid, type = '', qrcode = '' } = call.values
  if (uid !== `open${call.user.userId}`) throw new Refused('2001', 'This is another user')
  const state = ({ '1': 'scanned', '2': 'confirmed', '3': 'cancelled' } as const)[type]
  const before = call.world.scanLogins.get(qrcode)
  if (!state || !before)
    throw new Refused('2004', {
      zh: '二维码已过期，请刷新后重新扫描',
      en: 'This code has expired. Load the other page again.',
    })
  if (state === 'scanned') call.message = ''
  call.world.scanLogins.set(qrcode, state)
}
