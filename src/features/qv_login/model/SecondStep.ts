import { asTextOrEmpty, at, record } from 'platform/read'

const isOne = (value: unknown) => String(value) === '1'

const QVLoginInfo = record({ needDynamicCode: isOne, needGoogleCode: isOne })

/** What the exchange still asks for when the password is right, and for whom. */
export const SecondStep = record({
  needs: at('login2', QVLoginInfo),
  userId: at('userInfo.userId', asTextOrEmpty),
  countryCode: at('userInfo.countryCode', asTextOrEmpty),
  mobile: at('userInfo.mobile', asTextOrEmpty),
  email: at('userInfo.email', asTextOrEmpty),
  hasFundPassword: at('userInfo.isHadSecurePassword', isOne),
  /** Good for asking for codes, not for more. */
  token: asTextOrEmpty,
})
export type SecondStep = ReturnType<typeof SecondStep>
