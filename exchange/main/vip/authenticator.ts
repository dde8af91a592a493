import { randomBytes } from 'node:crypto'
import type { Call, Method } from '../../call'
import { Refused } from '../../world/Refused'

const letters = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ234567'
const newSecret = () => Array.from(randomBytes(16), (byte) => letters[byte % 32]).join('')

/** A secret for an authenticator app. */
export const getGoogleSecret: Method = ({ user }) => user && { secret: newSecret() }

/** The same for who cannot sign in without one. */
export const getGoogleSecretNew: Method = () => ({ secret: newSecret() })

/** "1" binds an authenticator, "2" takes the bound one away, "3" asks for another one. */
export const setGoogleCode: Method = (call) => {
  const { world, halfUser, values } = call
  const type = call.need('type', '1', '2', '3')
  world.codes.check(halfUser.email || halfUser.mobileNumber, values.dynamicCode)
  world.codes.checkAuthenticator(values.googleCode)
  if (type === '3') {
    askForAnother(call)
    return
  }
  // Only who has signed in.
  if (type === '1' && call.user.googleSecret)
    throw new Refused('2017', { zh: '您已开启谷歌验证', en: 'An authenticator is on already' })
  call.user.googleSecret = type === '1' ? call.need('secret') : ''
  call.message =
    type === '1'
      ? { zh: '谷歌验证已开启', en: 'Authenticator is on' }
      : { zh: '谷歌验证已关闭', en: 'Authenticator is off' }
}

/** People look at the photo before it counts. */
function askForAnother(call: Call): void {
  const { secret = '', realImg = '' } = call.values
  if (!call.world.files.has(realImg.replace('/files/', '')))
    throw new Refused('2001', { zh: '请上传照片', en: 'The photo is missing' })
  call.halfUser.authenticatorReset = { state: 'review', time: call.world.now(), memo: '', secret }
  call.message = { zh: '申请已提交，请等待审核', en: 'Request sent. We will review it soon.' }
}
