/** A device, with the last sign-in on it. */
export interface Device {
  id: number
  /** What the device calls itself, as a short mark that also stands in its tokens. */
  mark: string
  name: string
  /** 1 iOS, 2 Android, 3 a computer. */
  osType: number
  /** In milliseconds. */
  time: number
  city: string
  ip: string
}

/** What became of a request for another authenticator. */
export interface AuthenticatorReset {
  state: 'review' | 'refused'
  time: number
  /** The reviewer's remark. */
  memo: string
  /** What the new authenticator app holds. */
  secret: string
}

/** Who somebody has shown to be. */
export interface Identity {
  realName: string
  /** The country's name in the language in which it was chosen, or ''. */
  country: string
  /** "+86" */
  countryCode: string
  /** "0" identity card, "3" passport, "4" driving licence. */
  cardType: string
  cardId: string
  frontalImg: string
  backImg: string
  /** Why it was refused. */
  failReason: string
}

export const noIdentity: Identity = {
  realName: '',
  country: '',
  countryCode: '',
  cardType: '0',
  cardId: '',
  frontalImg: '',
  backImg: '',
  failReason: '',
}

export interface User {
  readonly userId: string
  /** What they sign in with. */
  userName: string
  email: string
  /** "+86" */
  countryCode: string
  mobileNumber: string
  nickName: string
  headUrl: string
  loginPassword: string
  /** Six digits, or '' without one. */
  fundPassword: string
  /** When another one took its place. */
  fundPasswordChanged?: number
  /** The secret of the bound authenticator app, or ''. */
  googleSecret: string
  authenticatorReset?: AuthenticatorReset
  /** What a sign-in asks for besides the password. */
  asksSmsCode: boolean
  asksGoogleCode: boolean
  /** Signing in always needs a captcha, is closed, or needs more proofs on a new device. */
  signInRule?: 'captcha' | 'closed' | 'device'
  /** "0" to "3": what a withdrawal and a trade ask for. */
  withdrawAuthenType: string
  tradeAuthenType: string
  /** 0 to 11: 1 under review, 2 verified, 3 refused, 4 not yet. */
  verification: number
  /** When people have last decided about it. */
  decided?: number
  identity: Identity
  vipLevel: number
  /** In the trade between people: 0 nobody special, 2 a merchant, 3 and 4 a certified one. */
  merchantType: number
  isTalent: boolean
  isAgent: boolean
  invitationCode: string
  /** The id of the user who invited them, or ''. */
  invitedBy: string
  addressWhiteMode: boolean
  /** On the white list: new coins without limits, and contract markets that others don't see. */
  isWhite: boolean
  enableExpress: boolean
  enableRepay: boolean
  useQvFee: boolean
  /** They have opened their futures account. */
  hasContract: boolean
  /** They have accepted the terms of contract trading. */
  agreesToContracts: boolean
  /** Where push messages go. */
  registrationID: string
  /** Where the user is signed in, the last one first. */
  devices: Device[]
  /** Every sign-in so far, the newest first. */
  signIns: Device[]
}

/** Someone who has just signed up and set up nothing yet. */
export const newcomer = {
  countryCode: '',
  mobileNumber: '',
  fundPassword: '',
  googleSecret: '',
  nickName: '',
  withdrawAuthenType: '0',
  tradeAuthenType: '0',
  verification: 4,
  identity: noIdentity,
  hasContract: false,
  agreesToContracts: false,
} satisfies Partial<User>

export const isVerified = ({ verification }: User): boolean => [2, 8, 9, 10].includes(verification)

/** Texts, and null for what a user does not have. */
export const userInfo = (user: User): Record<string, string | null> => {
  const flag = (is: unknown) => (is ? '1' : '0')
  const verified = isVerified(user)
  return {
    headUrl: user.headUrl || null,
    nickName: user.nickName || null,
    userId: user.userId,
    userName: user.userName,
    mobileNumber: user.mobileNumber ? `${user.countryCode} ${user.mobileNumber}` : null,
    email: user.email || null,
    countryCode: user.countryCode || null,
    isHadSecurePassword: flag(user.fundPassword),
    safePwdPeriod: '0',
    zuzUserId: user.userId,
    tnUserId: user.userId,
    userOpenId: `open${user.userId}`,
    pId: null,
    googleAuth: flag(user.googleSecret),
    // What a withdrawal asks for, by its mode.
    payGoogleAuth: flag(['2', '3'].includes(user.withdrawAuthenType)),
    paySmsAuth: flag(['1', '3'].includes(user.withdrawAuthenType)),
    loginSmsCheck: String(user.asksSmsCode),
    loginGoogleAuth: String(user.asksGoogleCode),
    loginAuthenType: String(Number(user.asksSmsCode) + 2 * Number(user.asksGoogleCode)),
    tradeAuthenType: user.tradeAuthenType,
    withdrawAuthenType: user.withdrawAuthenType,
    identityAuthStatus: String(user.verification),
    realName: verified ? user.identity.realName : null,
    isSimplePass: flag(verified),
    isDepthPass: flag(verified),
    isVideoPass: flag(user.verification === 10),
    vipLevel: String(user.vipLevel),
    vipImgUrl: null,
    totalJifen: String(user.vipLevel * 1000),
    enableExpress: String(user.enableExpress),
    enableRepay: String(user.enableRepay),
    isBindWeChat: '0',
    useQVPayTransFee: flag(user.useQvFee),
    addressWhiteMode: String(user.addressWhiteMode),
    // The client asks to become an agent, and for its code, while these are empty.
    isAgent: user.isAgent ? '1' : '',
    invitations: user.isAgent ? user.invitationCode : '',
    noviceUser: flag(!user.hasContract),
    isQVTalent: flag(user.isTalent),
  }
}
