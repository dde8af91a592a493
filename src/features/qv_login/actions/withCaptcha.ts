import { settings } from 'platform/settings'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { General } from 'qv_common/network/General'
import { Localized } from 'qv_localizable/Localized'
import { QvVerifyCode } from 'qv_verify_code/QvVerifyCode'

interface Options {
  captchaId?: string
  lang?: number
}

/**
 * Sends a request, and again with the captcha's answer each time the exchange asks for one. The answer is a text; it is
 * empty at first, and once more when the user gives up.
 */
export async function withCaptcha<T>(send: (answer: string) => Promise<T>, options: Options = {}): Promise<T> {
  const { captchaId = settings.captchaId, lang = Localized.symbol } = options
  const page = QVNavigator.stack.at(-1)
  let hasGivenUp = false
  for (let answer = ''; ; )
    try {
      return await send(answer)
    } catch (thrown) {
      const error = General.handleError(thrown)
      // Nobody waits for a captcha who has left the page meanwhile.
      if (error.code !== '1030' || hasGivenUp || QVNavigator.stack.at(-1) !== page) throw error
      QvVerifyCode.initNTEVerifyCode(captchaId, { lang }).catch((reason) => console.warn(`The captcha: ${reason}`))
      answer = (await QvVerifyCode.openNTEVerifyCode()) ?? ''
      hasGivenUp = !answer
    }
}

/** The answer's parts, as most requests take it. */
export function captchaFields(answer: string): Record<string, string> {
  const parts: Record<string, unknown> = answer ? JSON.parse(answer) : {}
  return Object.fromEntries(
    ['lot_number', 'pass_token', 'gen_time', 'captcha_output'].map((name) => [name, String(parts[name] ?? '')]),
  )
}
