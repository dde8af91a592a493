import type { Device, User } from './users'

const nothing = { countryCode: '', mobileNumber: '', fundPassword: '', googleSecret: '', nickName: '' }
/** Someone who has just signed up. */
const bare = {
  ...nothing,
  ...{ withdrawAuthenType: '0', tradeAuthenType: '0', verification: 4, country: '', hasContract: false },
}
const phone = (number: string, countryCode = '+86') => ({ countryCode, mobileNumber: number })
const google = { googleSecret: 'JBSWY3DPEHPK3PXP' }

/** Everyone whom the exchange knows from the start, in the order of their ids. */
const known: [name: string, about?: Partial<User>][] = [
  [
    'full',
    {
      ...phone('13800000001'),
      ...google,
      ...{ withdrawAuthenType: '3', tradeAuthenType: '3', vipLevel: 5, isTalent: true, invitedBy: '10013' },
    },
  ],
  ['new', bare],
  ['sms', { ...phone('13800000003'), asksSmsCode: true }],
  ['google', { ...google, asksGoogleCode: true }],
  ['device', { ...phone('13800000005'), ...google, asksSmsCode: true, asksGoogleCode: true, signInRule: 'device' }],
  ['captcha', { signInRule: 'captcha' }],
  ['closed', { signInRule: 'closed' }],
  ['phone', { ...phone('13800000002'), userName: '13800000002', email: '', withdrawAuthenType: '2' }],
  ['viet', { ...phone('900000001', '+84'), country: 'Vietnam' }],
  ['review', { verification: 1 }],
  ['refused', { verification: 3 }],
  ['stateless', { country: '' }],
  ['shop2'],
  ['shop3'],
  ['shop4'],
  ['busy1'],
  ['busy3'],
  ['white', { addressWhiteMode: true, isWhite: true }],
  ['margin'],
  ['contest'],
]

/** The people of the exchange. A user's objects are changed in place: there is one record of everyone. */
export class People {
  readonly #users = new Map<string, User>()
  /** How often the sessions of a user's device were ended, by "userId mark". */
  readonly #signOuts = new Map<string, number>()

  constructor(private readonly now: () => number) {
    for (const [name, about] of known) this.add({ userName: `${name}@example.com`, nickName: name, ...about })
  }

  get all(): User[] {
    return [...this.#users.values()]
  }

  get = (userId: string): User | undefined => this.#users.get(userId)

  /** By e-mail address, by phone number or by the name that they sign in with. */
  find(login: string): User | undefined {
    const name = login.trim().toLowerCase()
    return this.all.find(({ userName, email, mobileNumber }) => [userName, email, mobileNumber].includes(name))
  }

  /** A new user with the next id. */
  add(about: Partial<User> & { userName: string }): User {
    const userId = String(10001 + this.#users.size)
    const user: User = {
      ...{ userId, headUrl: '', nickName: '', countryCode: '', mobileNumber: '' },
      ...{ email: about.userName, loginPassword: 'Passw0rd!', fundPassword: '123456', googleSecret: '' },
      ...{ asksSmsCode: false, asksGoogleCode: false, withdrawAuthenType: '1', tradeAuthenType: '0' },
      ...{ verification: 2, realName: 'Li Ming', country: 'China', vipLevel: 0, isTalent: false },
      ...{ isAgent: false, invitationCode: `QV${userId}`, invitedBy: '', addressWhiteMode: false, isWhite: false },
      ...{ enableExpress: false, enableRepay: false, useQvFee: false, hasContract: true, registrationID: '' },
      devices: [],
      ...about,
    }
    this.#users.set(userId, user)
    return user
  }

  /** A new user who has set up nothing yet. */
  signUp = (about: Partial<User> & { userName: string }): User => this.add({ ...bare, ...about })

  /** Notes that a user signs in on a device. */
  signIn(user: User, { mark, name, osType }: Pick<Device, 'mark' | 'name' | 'osType'>): void {
    const old = user.devices.find((device) => device.mark === mark)
    const id = old?.id ?? Math.max(0, ...user.devices.map((device) => device.id)) + 1
    user.devices = [{ id, mark, name, osType, time: this.now() }, ...user.devices.filter((device) => device !== old)]
  }

  /** Ends a user's sessions on a device. Another password ends all of them by itself. */
  signOut(user: User, mark: string): void {
    user.devices = user.devices.filter((device) => device.mark !== mark)
    this.#signOuts.set(`${user.userId} ${mark}`, this.signOuts(user, mark) + 1)
  }

  signOuts = (user: User, mark: string): number => this.#signOuts.get(`${user.userId} ${mark}`) ?? 0
}
