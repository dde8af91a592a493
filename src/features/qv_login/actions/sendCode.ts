import { done } from 'platform/read'
import { settings } from 'platform/settings'
import { General, type QVNetworkError } from 'qv_common/network/General'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { captchaFields, withCaptcha } from './withCaptcha'

/** Who gets the code: an address or a number. With both, the address does. */
export interface Receiver {
  email?: string
  phone?: string
  countryCode?: string
}

const request = ({ email = '', phone = '', countryCode = '' }: Receiver, params: Record<string, string>) =>
  General.doRequest(
    'vip',
    'sendCode',
    { encryptNumber: phone, encryptEmail: email, countryCode, newApp: '1', ...params },
    done,
    { showLoading: true, asGuest: true },
  )

/** Tells whether the code is on its way; the user has been told why not. */
const isSent = (sending: Promise<unknown>): Promise<boolean> =>
  sending.then(
    () => true,
    (error: QVNetworkError) => {
      CommonToast.show(error.message)
      return false
    },
  )

/** For a new account: type "1", or "7" for who comes with a Google account. */
export const sendSignUpCode = (to: Receiver, type: '1' | '7' = '1'): Promise<boolean> =>
  isSent(withCaptcha((answer) => request(to, { type, ...captchaFields(answer) })))

/** For another password. This captcha is one of its own, with one language, and its answer goes as a whole. */
export const sendResetCode = (to: Receiver, idCardNo: string): Promise<boolean> =>
  isSent(
    withCaptcha((puzzleCode) => request(to, { type: '2', idCardNo, puzzleCode }), {
      captchaId: settings.passwordCaptchaId,
      lang: 1,
    }),
  )
