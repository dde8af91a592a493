import { Refused } from './Refused'

const lifetime = 600_000

/** The codes that the exchange sends by text message and e-mail. Each is 111111 and holds for ten minutes. */
export class Codes {
  /** When the last code went to an address or a number. */
  readonly #sent = new Map<string, number>()

  constructor(private readonly now: () => number) {}

  send(to: string): void {
    const now = this.now()
    for (const [other, time] of this.#sent) if (now - time > lifetime) this.#sent.delete(other)
    this.#sent.set(to.toLowerCase(), now)
    console.log(`The code for ${to} is 111111`)
  }

  check(to: string, code = ''): void {
    if (code !== '111111')
      throw new Refused('2003', { zh: '验证码错误，请核对后重试', en: 'This code is wrong. Check it and try again.' })
    const age = this.now() - (this.#sent.get(to.toLowerCase()) ?? 0)
    if (age > lifetime)
      throw new Refused('2004', { zh: '验证码已过期，请重新获取', en: 'This code has expired. Send a new one.' })
  }

  /** The code that everyone's authenticator app shows. */
  checkAuthenticator(code = ''): void {
    if (code !== '222222')
      throw new Refused('2005', {
        zh: '谷歌验证码错误，请输入当前显示的验证码',
        en: 'This authenticator code is wrong. Enter the one shown now.',
      })
  }
}
