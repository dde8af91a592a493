import { or, type Read, whole } from 'platform/read'
import { type RowOf, table } from 'qv_database/QVDBObject'

const description = table(
  'QVUserInfo',
  {
    /** Where the avatar is. */
    headUrl: 'TEXT',
    nickName: 'TEXT',
    userId: 'TEXT',
    /** Encrypted, wherever a record is held or stored. The session's token is that of `QVUserInfoManager`. */
    token: 'TEXT',
    /** What the user signs in with. */
    userName: 'TEXT',
    mobileNumber: 'TEXT',
    email: 'TEXT',
    /** "1" when a fund password is set. */
    isHadSecurePassword: 'TEXT',
    safePwdPeriod: 'TEXT',
    zuzUserId: 'TEXT',
    tnUserId: 'TEXT',
    realName: 'TEXT',
    /** "1" when an authenticator app is bound. */
    googleAuth: 'TEXT',
    vipLevel: 'TEXT',
    vipImgUrl: 'TEXT',
    loginSmsCheck: 'TEXT',
    loginGoogleAuth: 'TEXT',
    payGoogleAuth: 'TEXT',
    identityAuthStatus: 'TEXT',
    userOpenId: 'TEXT',
    totalJifen: 'TEXT',
    paySmsAuth: 'TEXT',
    loginAuthenType: 'TEXT',
    tradeAuthenType: 'TEXT',
    withdrawAuthenType: 'TEXT',
    countryCode: 'TEXT',
    isSimplePass: 'TEXT',
    isDepthPass: 'TEXT',
    isVideoPass: 'TEXT',
    enableExpress: 'TEXT',
    enableRepay: 'TEXT',
    isBindWeChat: 'TEXT',
    useQVPayTransFee: 'TEXT',
    isAgent: 'TEXT',
    /** The invitation code, once `QVUserInfoManager.getInvitations` has fetched it. */
    invitations: 'TEXT',
    /** 1 for the signed-in account, 0 for others that signed in on this device. */
    isOnline: 'INTEGER',
    addressWhiteMode: 'TEXT',
    noviceUser: 'TEXT',
    isQVTalent: 'TEXT',
    /** The partner through whom the account came. */
    pId: 'TEXT',
  },
  {
    primaryKey: ['userId'],
    updateTable: {
      7: 'alter table QVUserInfo add countryCode TEXT',
      8: 'alter table QVUserInfo add pId TEXT',
    },
  },
)

/** What stands for a member that is missing or null, and for one that is missing; "null" stands for all others. */
const absent: Partial<Record<string, string>> = { isAgent: '', invitations: '', addressWhiteMode: 'false' }
const missing: Partial<Record<string, string>> = { isQVTalent: '', pId: '' }

/** Reads the user of a reply. The exchange sends numbers and truth values too: all become texts. */
const fromMap: Read<RowOf<typeof description>> = (value) => {
  const map = value as Record<string, unknown>
  const read = (name: string) => String(map[name] ?? absent[name] ?? (name in map ? null : (missing[name] ?? null)))
  const texts = Object.keys(description.columns).map((name) => [name, read(name)])
  return { ...Object.fromEntries(texts), isOnline: or(whole, 0)(map.isOnline) }
}

/** An account that signed in on this device. Replace a record as a whole; never edit it in place. */
export const QVUserInfo = Object.assign(description, { fromMap })
export type QVUserInfo = RowOf<typeof description>

/** What a record really says: without the members for which the exchange has sent null, kept as the text "null". */
export const known = (user: QVUserInfo | undefined): Partial<QVUserInfo> =>
  Object.fromEntries(Object.entries(user ?? {}).filter(([, value]) => value !== 'null'))

type User = Partial<QVUserInfo> | undefined

/** Margin orders borrow by themselves. */
export const isEnableExpress = (user: User): boolean => user?.enableExpress === 'true'
/** Margin orders repay by themselves. */
export const isEnableRepay = (user: User): boolean => user?.enableRepay === 'true'
export const isSetGoogleAuth = (user: User): boolean => user?.payGoogleAuth === '1'
