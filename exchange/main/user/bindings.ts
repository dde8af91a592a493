import type { Call, Method } from '../../call'
import { checkFundPassword } from '../../shared/passwords'
import { Refused } from '../../world/Refused'

/** Binds a phone number. */
export const doAuthMobile: Method = (call) => {
  const [mobileNumber, countryCode] = [call.need('mobile'), call.need('countryCode')]
  if (call.user.mobileNumber) throw new Refused('2018', { zh: '您已绑定手机', en: 'A phone is bound already' })
  check(call, { email: call.user.email, mobile: mobileNumber, wanted: mobileNumber })
  Object.assign(call.user, { mobileNumber, countryCode })
  call.message = { zh: '手机已绑定', en: 'Your phone is bound' }
}

/** Binds an e-mail address. */
export const doAuthEmail: Method = (call) => {
  const email = call.need('email').toLowerCase()
  if (call.user.email) throw new Refused('2018', { zh: '您已绑定邮箱', en: 'An email address is bound already' })
  check(call, { email, mobile: call.user.mobileNumber, wanted: email })
  call.user.email = email
  call.message = { zh: '邮箱已绑定', en: 'Your email address is bound' }
}

/** A code went to what is wanted and another to what is bound; nobody else may have the one that is wanted. */
function check(
  { world, user, values }: Call,
  { email, mobile, wanted }: Record<'email' | 'mobile' | 'wanted', string>,
) {
  world.codes.check(email, values.emailCode)
  world.codes.check(mobile, values.mobileCode)
  if (user.googleSecret) world.codes.checkAuthenticator(values.googleCode)
  if (user.fundPassword) checkFundPassword(user, values.safePwd)
  if (world.people.find(wanted))
    throw new Refused('2019', { zh: '该账号已被其他用户绑定', en: 'It belongs to another account' })
}
