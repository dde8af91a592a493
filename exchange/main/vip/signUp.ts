import { randomUUID } from 'node:crypto'
import { type Call, type Method, Refused } from '../../call'
import { type User, userInfo } from '../../world/users'

const isStrong = (password: string) =>
  password.length >= 8 && [/\d/, /\W/, /[a-z]/, /[A-Z]/].filter((kind) => kind.test(password)).length >= 3

function checkPassword(password = ''): string {
  if (isStrong(password)) return password
  throw new Refused('2006', 'This password is too weak')
}

/** Signs somebody up and in. */
function enter({ world, values, signIn }: Call, about: Partial<User> & { userName: string }) {
  if (world.people.find(about.userName)) throw new Refused('2007', 'This account exists already. Please sign in.')
  const user = world.people.signUp(about)
  return { userInfo: userInfo(user), token: signIn(user, { id: values.deviceId ?? '', name: values.deviceName ?? '' }) }
}

export const registerV2: Method = (call) => {
  const { userType, userName = '', countryCode = '', loginPwd, msgCode, recommendCode } = call.values
  const loginPassword = checkPassword(loginPwd)
  call.world.codes.check(userName, msgCode)
  const { userId: invitedBy = '' } =
    call.world.people.all.find(({ invitationCode }) => invitationCode === recommendCode) ?? {}
  const phone = { email: '', mobileNumber: userName, countryCode }
  return enter(call, { userName, loginPassword, invitedBy, ...(userType === '1' && phone) })
}

/** A Google account without a user gets one. Its password is nobody's until it is reset. */
export const socialMediaBind: Method = (call) => {
  const { email = '', dynamicCode } = call.values
  call.world.codes.check(email, dynamicCode)
  return enter(call, { userName: email, loginPassword: randomUUID() })
}

/** Another password for who has the code and can no longer sign in. It ends all sessions. */
export const changePwdV2: Method = ({ world, values: { userName = '', newPassword, msgCode } }) => {
  const user = userName && world.people.find(userName)
  if (!user) throw new Refused('3004', 'There is no such account')
  const password = checkPassword(newPassword)
  world.codes.check(userName, msgCode)
  user.loginPassword = password
}
