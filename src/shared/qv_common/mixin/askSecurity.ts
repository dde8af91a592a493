import { goToWithdrawalValidationPageMixinFn } from './CommonWithdrawValidationMixin'
import type { NeededChecks } from './EWithdrawalValidationType'

/** As the calls send them, '' for what was not asked. */
export interface SecurityProofs {
  safePwd: string
  dynamicCode: string
  googleCode: string
}

interface Options extends Partial<NeededChecks> {
  /** The user's own mode says what is asked; otherwise it is what they have set up. */
  isWithdraw?: boolean
  sendCodeCurrency?: string
}

/** Asks for the proofs that an action needs; nothing when the user turns away. */
export async function askSecurity(
  type: '1099' | '1100' | '1101' | '1102',
  { isWithdraw = false, ...options }: Options = {},
): Promise<SecurityProofs | undefined> {
  const entered = await goToWithdrawalValidationPageMixinFn(type, isWithdraw, options)
  if (!entered) return
  const { password, dynamicCode, googleCode } = entered
  return { safePwd: password, dynamicCode, googleCode }
}
