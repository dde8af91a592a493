import { commonLocalized } from '../common/commonLocalized'

/** A security check of the account: the fund password, the authenticator's code, a code by SMS or email. */
export type EWithdrawalValidationType = 'password' | 'google' | 'dynamicCode'

/** What the signed-in user's record says of them. */
export interface SecurityUser {
  /** Which checks a withdrawal takes. */
  withdrawAuthenType?: string
  isHadSecurePassword?: string
  googleAuth?: string
  mobileNumber?: string
  email?: string
}

const labels = { password: '资金密码', google: '谷歌验证码', dynamicCode: '动态验证码' } as const
export const validationText = (type: EWithdrawalValidationType): string => commonLocalized(labels[type])

export function checkIsOpen(type: EWithdrawalValidationType, user: SecurityUser): boolean {
  if (type === 'password') return user.isHadSecurePassword === '1'
  if (type === 'google') return user.googleAuth === '1'
  // Every account was opened with one of them, whose text may be kept back.
  return user.mobileNumber !== undefined || user.email !== undefined
}

const needed: Record<string, readonly EWithdrawalValidationType[]> = {
  2: ['password', 'google'],
  3: ['password', 'dynamicCode', 'google'],
}

/** The checks that a withdrawal takes and that the user has not set up yet. */
export const missingChecks = (user: SecurityUser): EWithdrawalValidationType[] =>
  (needed[user.withdrawAuthenType ?? '0'] ?? []).filter((type) => !checkIsOpen(type, user))

export interface NeededChecks {
  needPwd: boolean
  needDynamic: boolean
  needGoogle: boolean
}

/** What the user is asked for: on a withdrawal what its mode says, else what is wanted and set up. */
export function checksToPass(
  user: SecurityUser,
  isWithdraw: boolean,
  wanted: Partial<NeededChecks> = {},
): NeededChecks {
  const { needPwd = true, needDynamic = true, needGoogle = true } = wanted
  if (!isWithdraw)
    return {
      needPwd: needPwd && checkIsOpen('password', user),
      needDynamic: needDynamic && checkIsOpen('dynamicCode', user),
      needGoogle: needGoogle && checkIsOpen('google', user),
    }
  const mode = user.withdrawAuthenType ?? '0'
  return {
    needPwd: mode !== '0',
    needDynamic: ['0', '1', '3'].includes(mode),
    needGoogle: ['2', '3'].includes(mode),
  }
}
