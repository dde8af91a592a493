import type { QVOtcPayWay } from '../../calls/accounts'

const realName = { name: 'realName', label: '姓名' } as const
const bankName = { name: 'bankName', label: '银行名称' } as const
const number = { name: 'account', label: '银行账号' } as const

/** What the form of an account asks for. */
export type PaymentField =
  | typeof realName
  | typeof bankName
  | { name: 'account'; label: '银行账号' | '账号' | '电话号码' }
  | { name: 'address'; label: '支行名称' | '银行地址' }
  | { name: 'note'; label: '交易备注（选填）' }
  | { name: 'swftCode'; label: 'SWIFT码（选填）' }

/** A bank whose name is chosen from a list. */
export const isBank = ({ type }: QVOtcPayWay): boolean => type === 1
/** These wallets are known by a phone number, and need no payment code. */
const goesByPhone = ({ accountType }: QVOtcPayWay) => [22, 23, 24].includes(accountType)
export const hasCode = ({ type }: QVOtcPayWay): boolean => type === 3
export const needsCode = (payWay: QVOtcPayWay): boolean => hasCode(payWay) && !goesByPhone(payWay)
export const isOptional = (name: PaymentField['name']): boolean => name === 'note' || name === 'swftCode'
/** How many accounts of it a user may have. */
export const mostAccounts = ({ accountType }: QVOtcPayWay): number => (accountType === 1 || accountType === 21 ? 3 : 1)

/** What an account of a pay way consists of, in the order of the form. */
export function fieldsOf(payWay: QVOtcPayWay): readonly PaymentField[] {
  const { type, accountType } = payWay
  if (type === 1) {
    const note = { name: 'note', label: '交易备注（选填）' } as const
    if (accountType === 21) return [realName, number, bankName, note]
    return [realName, number, bankName, { name: 'address', label: '支行名称' }, note]
  }
  if (type === 2) {
    const swift = { name: 'swftCode', label: 'SWIFT码（选填）' } as const
    return [realName, bankName, number, { name: 'address', label: '银行地址' }, swift]
  }
  return [realName, { name: 'account', label: type === 3 && goesByPhone(payWay) ? '电话号码' : '账号' }]
}
