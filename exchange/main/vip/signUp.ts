import { randomUUID } from 'node:crypto'
import type { Call, Method } from '../../call'
import { checkPassword } from '../../shared/passwords'
import { Refused } from '../../world/Refused'
import { type User, userInfo } from '../../world/users'

/** Signs somebody up and in. */
function enter({ world, values, signIn }: Call, about: Partial<User> & { userName: string }) {
  if (world.people.find(about.userName))
    throw new Refused('2007', { zh: '该账号已注册，请直接登录', en: 'This account exists already. Please sign in.' })
  const user = world.people.signUp(about)
  return { userInfo: userInfo(user), token: signIn(user, { id: values.deviceId ?? '', name: values.deviceName ?? '' }) }
}

export const registerV2: Method = (call) => {
  const { countryCode = '', loginPwd, msgCode, recommendCode } = call.values
  const userName = call.need('userName')
  const loginPassword = checkPassword(loginPwd)
  call.world.codes.check(userName, msgCode)
  const { userId: invitedBy = '' } =
    call.world.people.all.find(({ invitationCode }) => invitationCode === recommendCode) ?? {}
  const phone = { email: '', mobileNumber: userName, countryCode }
  return enter(call, { userName, loginPassword, invitedBy, ...(call.need('userType', '1', '2') === '1' && phone) })
}

/** A Google account without a user gets one. Its password is nobody's until it is reset. */
export const socialMediaBind: Method = (call) => {
  const email = call.need('email')
  call.world.codes.check(email, call.values.dynamicCode)
  return enter(call, { userName: email, loginPassword: randomUUID() })
}

/** Another password for who has the code and can no longer sign in. It ends all sessions. */
export const changePwdV2: Method = ({ world, values: { userName = '', newPassword, msgCode } }) => {
  const user = world.people.find(userName)
  if (!user) throw new Refused('3004', { zh: '该账号不存在', en: 'There is no such account' })
  const password = checkPassword(newPassword)
  world.codes.check(userName, msgCode)
  world.people.changePassword(user, password)
}
