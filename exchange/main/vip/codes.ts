import type { Method } from '../../call'
import { checkCaptcha } from '../../world/Captcha'
import { Refused } from '../../world/Refused'

/** For who is not signed in: "1" signs up, "2" wants another password, "7" comes with a Google account. */
export const sendCode: Method = ({ world, values, need }) => {
  const type = need('type', '1', '2', '7')
  const { encryptEmail, encryptNumber, lot_number, puzzleCode } = values
  const to = encryptEmail || encryptNumber
  if (!to) throw new Refused('2001', 'Nobody to send the code to')
  const isKnown = world.people.find(to) !== undefined
  if (type === '2' && !isKnown) throw new Refused('3004', { zh: '该账号不存在', en: 'There is no such account' })
  if (type === '1' && isKnown)
    throw new Refused('2007', { zh: '该账号已注册，请直接登录', en: 'This account exists already. Please sign in.' })
  checkCaptcha(lot_number || puzzleCode)
  world.codes.send(to)
}

/** To the user; "1005" and "1007" go to an address or number that is to be bound. */
export const userSendCode: Method = ({ world, halfUser, need, values: { email, mobile } }) => {
  const { email: ownEmail, mobileNumber } = halfUser
  const places = new Map([
    ['1005', email],
    ['1006', mobileNumber],
    ['1007', mobile],
    ['1008', ownEmail],
  ])
  const to = places.get(need('type')) ?? (ownEmail || mobileNumber)
  if (!to) throw new Refused('2001', 'Nobody to send the code to')
  world.codes.send(to)
}
