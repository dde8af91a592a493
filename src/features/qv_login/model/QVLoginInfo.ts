import { asText, at, or, record } from 'platform/read'

const isOne = (value: unknown) => String(value) === '1'

const QVLoginInfo = record({ needDynamicCode: isOne, needGoogleCode: isOne })

/** What the exchange still asks for when the password is right, and for whom. */
export const SecondStep = record({
  needs: at('login2', QVLoginInfo),
  userId: at('userInfo.userId', or(asText, '')),
  countryCode: at('userInfo.countryCode', or(asText, '')),
  mobile: at('userInfo.mobile', or(asText, '')),
  email: at('userInfo.email', or(asText, '')),
  hasFundPassword: at('userInfo.isHadSecurePassword', isOne),
  /** Good for asking for codes, not for more. */
  token: or(asText, ''),
})
export type SecondStep = ReturnType<typeof SecondStep>
