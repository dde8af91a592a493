import { Refused } from './Refused'

/** Asks for the captcha with "1030", as often as a call comes without its answer. */
export function checkCaptcha(answer?: string): void {
  if (!answer) throw new Refused('1030', { zh: '请完成安全验证', en: 'Please complete the security check' })
}
