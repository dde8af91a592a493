import { asText, at, or, record } from 'platform/read'
import { QVUserInfo } from 'qv_common/model/QVUserInfo'

const isOne = (value: unknown) => String(value) === '1'

const QVLoginInfo = record({ needDynamicCode: isOne, needGoogleCode: isOne })

/** What the exchange still asks for when the password is right, and for whom. */
export const SecondStep = record({
  needs: at('login2', QVLoginInfo),
  userInfo: QVUserInfo.fromMap,
  userId: at('userInfo.userId', or(asText, '')),
  countryCode: at('userInfo.countryCode', or(asText, '')),
  mobile: at('userInfo.mobile', or(asText, '')),
  /** Good for asking for codes, not for more. */
  token: or(asText, ''),
})
export type SecondStep = ReturnType<typeof SecondStep>
