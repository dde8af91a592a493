import { at, or, record, text } from 'platform/read'
import { QVUserInfo } from 'qv_common/model/QVUserInfo'

const isOne = (value: unknown) => value === 1

const QVLoginInfo = record({ needDynamicCode: isOne, needGoogleCode: isOne })

/** What the exchange still asks for when the password is right, and for whom. */
export const SecondStep = record({
  needs: at('login2', QVLoginInfo),
  userInfo: QVUserInfo.fromMap,
  userId: at('userInfo.userId', or(text, '')),
  countryCode: at('userInfo.countryCode', or(text, '')),
  mobile: at('userInfo.mobile', or(text, '')),
  /** Good for asking for codes, not for more. */
  token: or(text, ''),
})
export type SecondStep = ReturnType<typeof SecondStep>
