import { randomBytes } from 'node:crypto'
import { type Method, Refused } from '../../call'

const letters = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ234567'

/** A secret for another authenticator app, also for who cannot sign in without one. */
export const getGoogleSecretNew: Method = () => ({
  secret: Array.from(randomBytes(16), (byte) => letters[byte % 32]).join(''),
})

/** Type "3" asks for another authenticator with a photo; people look at it before it counts. */
export const setGoogleCode: Method = (call) => {
  const { world, halfUser, values } = call
  const { type, secret = '', dynamicCode, googleCode, realImg = '' } = values
  if (type !== '3') throw new Refused('1002', `There is no type ${type}`)
  world.codes.check(halfUser.email || halfUser.mobileNumber, dynamicCode)
  world.codes.checkAuthenticator(googleCode)
  if (!world.files.has(realImg.replace('/files/', ''))) throw new Refused('2001', 'The photo is missing')
  world.authenticatorResets.set(halfUser.userId, { state: 'review', time: world.now(), memo: '', secret })
  call.message = values.lang === '1' ? '申请已提交，请等待审核' : 'Request sent. We will review it soon.'
}
