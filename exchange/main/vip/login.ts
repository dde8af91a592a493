import { markOf } from '../../auth'
import type { Call, Method } from '../../call'
import { checkCaptcha } from '../../world/Captcha'
import { Refused } from '../../world/Refused'
import { type User, userInfo } from '../../world/users'

const deviceOf = ({ values: { deviceId = '', deviceName = '' } }: Call) => ({ id: deviceId, name: deviceName })

const enter = (call: Call, user: User) => ({ userInfo: userInfo(user), token: call.signIn(user, deviceOf(call)) })

/** The password is right, but that is not enough. The half session lets the client ask for codes. */
function askForMore(call: Call, user: User, isNewDevice: boolean): never {
  const about = {
    ...userInfo(user),
    mobile: user.mobileNumber,
    // The client asks for the fund password where the account has one; here it is wanted of new devices only.
    isHadSecurePassword: isNewDevice && user.fundPassword ? '1' : '0',
  }
  throw new Refused(
    isNewDevice ? '1035' : '2009',
    { zh: '还需一步验证即可登录', en: 'One more step to sign in' },
    {
      login2: { needDynamicCode: Number(user.asksSmsCode), needGoogleCode: Number(user.asksGoogleCode) },
      userInfo: about,
      token: call.signIn(user, deviceOf(call), { isHalf: true }),
    },
  )
}

export const loginV2: Method = (call) => {
  const { world, values } = call
  const { userName, password, dynamicCode, googleCode, safePwd } = values
  const user = world.people.find(userName)
  if (!user || user.loginPassword !== password)
    throw new Refused('2010', { zh: '账号或密码错误', en: 'Wrong account or password' })
  if (user.signInRule === 'closed')
    throw new Refused('1025', { zh: '该账号已关闭登录', en: 'Signing in is closed for this account' })
  if (user.signInRule === 'captcha') checkCaptcha(values.lot_number)

  const mark = markOf(deviceOf(call).id)
  const isNewDevice = user.signInRule === 'device' && !user.devices.some((device) => device.mark === mark)
  if (!user.asksSmsCode && !user.asksGoogleCode) return enter(call, user)
  if (!dynamicCode && !googleCode) askForMore(call, user, isNewDevice)
  if (user.asksSmsCode) world.codes.check(user.email || user.mobileNumber, dynamicCode)
  if (user.asksGoogleCode) world.codes.checkAuthenticator(googleCode)
  if ((safePwd || isNewDevice) && safePwd !== user.fundPassword)
    throw new Refused('2011', { zh: '资金密码错误', en: 'Wrong fund password' })
  return enter(call, user)
}

/** An ID token is the account's address here. */
export const socialMediaLogin: Method = (call) => {
  const user = call.world.people.find(call.values.id_token)
  if (!user) throw new Refused('1033', { zh: '该谷歌账号尚未注册', en: 'No account belongs to this Google account' })
  return enter(call, user)
}
