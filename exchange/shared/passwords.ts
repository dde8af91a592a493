import type { Call } from '../call'
import { Refused } from '../world/Refused'
import type { User } from '../world/users'
import type { World } from '../world/World'

const isStrong = (password: string) =>
  password.length >= 8 && [/\d/, /\W/, /[a-z]/, /[A-Z]/].filter((kind) => kind.test(password)).length >= 3

/** A log-in password to be. */
export function checkPassword(password = ''): string {
  if (isStrong(password)) return password
  throw new Refused('2006', { zh: '密码强度不足', en: 'This password is too weak' })
}

export function checkFundPassword({ fundPassword }: User, typed?: string): void {
  if (!fundPassword || typed !== fundPassword)
    throw new Refused('2011', { zh: '资金密码错误', en: 'The fund password is wrong' })
}

/** The proofs that the user's own mode asks for before money leaves. */
export function checkWithdrawal({ world, user, values }: Call): void {
  const { withdrawAuthenType: mode, email, mobileNumber } = user
  if (mode !== '0') checkFundPassword(user, values.safePwd)
  if (mode !== '2') world.codes.check(email || mobileNumber, values.dynamicCode)
  if (mode === '2' || mode === '3') world.codes.checkAuthenticator(values.googleCode)
}

/** The code that went to the user, and the authenticator's code where one is bound. */
export function checkCodes(world: World, user: User, { dynamicCode, googleCode }: Record<string, string>): void {
  world.codes.check(user.email || user.mobileNumber, dynamicCode)
  if (user.googleSecret) world.codes.checkAuthenticator(googleCode)
}

/** The proofs that people give before they trade with one another: the fund password, and a code where one is due. */
export function checkProofs({ world, user, values }: Call, { code }: { code: boolean }): void {
  if (user.fundPassword) checkFundPassword(user, values.safePwd)
  if (!code) return
  if (user.googleSecret && values.googleCode) world.codes.checkAuthenticator(values.googleCode)
  else world.codes.check(user.email || user.mobileNumber, values.dynamicCode)
}
