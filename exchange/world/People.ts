import { type Device, newcomer, noIdentity, type User } from './users'

const liMing = { realName: 'Li Ming', country: 'China', countryCode: '+86', cardId: '110101199003078515' }

/** The people of the exchange. A user's objects are changed in place: there is one record of everyone. */
export class People {
  readonly #users = new Map<string, User>()
  /** How often the sessions of a user's device were ended, by "userId mark". */
  readonly #signOuts = new Map<string, number>()

  /** The password of before, by "userId mark", where a session has outlived a change of it. */
  readonly #seals = new Map<string, string>()

  constructor(private readonly now: () => number) {}

  get all(): User[] {
    return [...this.#users.values()]
  }

  get = (userId: string): User | undefined => this.#users.get(userId)

  /** By e-mail address, by phone number or by the name that they sign in with. */
  find(login = ''): User | undefined {
    const name = login.trim().toLowerCase()
    if (!name) return
    return this.all.find(({ userName, email, mobileNumber }) => [userName, email, mobileNumber].includes(name))
  }

  /** A new user with the next id. */
  add({ userName, ...about }: Partial<User> & { userName: string }): User {
    const login = userName.trim().toLowerCase()
    const userId = String(10001 + this.#users.size)
    const user: User = {
      userId,
      userName: login,
      headUrl: '',
      nickName: '',
      countryCode: '',
      mobileNumber: '',
      email: login,
      loginPassword: 'Passw0rd!',
      fundPassword: '123456',
      googleSecret: '',
      asksSmsCode: false,
      asksGoogleCode: false,
      withdrawAuthenType: '1',
      tradeAuthenType: '0',
      verification: 2,
      identity: { ...noIdentity, ...liMing },
      vipLevel: 0,
      merchantType: 0,
      isTalent: false,
      isAgent: false,
      invitationCode: `QV${userId}`,
      invitedBy: '',
      addressWhiteMode: false,
      isWhite: false,
      enableExpress: false,
      enableRepay: false,
      useQvFee: false,
      hasContract: true,
      agreesToContracts: true,
      registrationID: '',
      devices: [],
      signIns: [],
      ...about,
    }
    this.#users.set(userId, user)
    return user
  }

  signUp = (about: Partial<User> & { userName: string }): User => this.add({ ...newcomer, ...about })

  /** Notes that a user signs in on a device. */
  signIn(user: User, about: Pick<Device, 'mark' | 'name' | 'osType'> & Partial<Device>): void {
    const known = user.signIns.find(({ mark }) => mark === about.mark)
    const id = known?.id ?? Math.max(0, ...user.signIns.map((one) => one.id)) + 1
    const device = { id, time: this.now(), city: 'Singapore', ip: '203.0.113.7', ...about }
    user.devices = [device, ...user.devices.filter((other) => other.id !== id)]
    user.signIns = [device, ...user.signIns]
  }

  /** Another password ends all sessions, but not on the device on which the user has chosen it. */
  changePassword(user: User, password: string, mark?: string): void {
    const seal = mark && this.sealOf(user, mark)
    for (const key of this.#seals.keys()) if (key.startsWith(`${user.userId} `)) this.#seals.delete(key)
    if (seal) this.#seals.set(`${user.userId} ${mark}`, seal)
    user.devices = user.devices.filter((device) => device.mark === mark)
    user.loginPassword = password
  }

  /** With what the tokens of a device are sealed. */
  sealOf = (user: User, mark: string): string => this.#seals.get(`${user.userId} ${mark}`) ?? user.loginPassword

  /** Ends a user's sessions on a device. */
  signOut(user: User, mark: string): void {
    user.devices = user.devices.filter((device) => device.mark !== mark)
    this.#signOuts.set(`${user.userId} ${mark}`, this.signOuts(user, mark) + 1)
  }

  signOuts = (user: User, mark: string): number => this.#signOuts.get(`${user.userId} ${mark}`) ?? 0
}
