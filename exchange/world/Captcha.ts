import { Refused } from './Refused'

/**
 * Asks for the captcha with "1030". Who then comes back without one has given up and is refused with another code: the
 * client answers each "1030" with a new captcha, and would never come to an end.
 */
export class Captcha {
  readonly #asked = new Set<string>()

  check(who: string, answer?: string): void {
    const wasAsked = this.#asked.delete(who)
    if (answer) return
    if (wasAsked) throw new Refused('2008', { zh: '请完成安全验证', en: 'Please complete the security check' })
    this.#asked.add(who)
    throw new Refused('1030', { zh: '请完成安全验证', en: 'Please complete the security check' })
  }
}
