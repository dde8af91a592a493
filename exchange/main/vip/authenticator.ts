import { randomBytes } from 'node:crypto'
import type { Method } from '../../call'
import { Refused } from '../../world/Refused'

const letters = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ234567'

/** A secret for another authenticator app, also for who cannot sign in without one. */
export const getGoogleSecretNew: Method = () => ({
  secret: Array.from(randomBytes(16), (byte) => letters[byte % 32]).join(''),
})

/** Type "3" asks for another authenticator with a photo; people look at it before it counts. */
export const setGoogleCode: Method = (call) => {
  const { world, halfUser, values } = call
  const { secret = '', dynamicCode, googleCode, realImg = '' } = values
  call.need('type', '3')
  world.codes.check(halfUser.email || halfUser.mobileNumber, dynamicCode)
  world.codes.checkAuthenticator(googleCode)
  if (!world.files.has(realImg.replace('/files/', '')))
    throw new Refused('2001', { zh: '请上传照片', en: 'The photo is missing' })
  halfUser.authenticatorReset = { state: 'review', time: world.now(), memo: '', secret }
  call.message = { zh: '申请已提交，请等待审核', en: 'Request sent. We will review it soon.' }
}
