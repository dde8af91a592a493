/** So much of an account's name as others may read on the screen: "fu***@***.com", "13****0001". */
export function maskAccount(account: string): string {
  const [start, sign, dot] = [account.slice(0, 2), account.indexOf('@'), account.lastIndexOf('.')]
  if (sign > 0) return `${start}***@***${dot > sign ? account.slice(dot) : ''}`
  return `${start}****${account.length > 9 ? account.slice(8) : ''}`
}

/** The same where the user must see which account is meant: "fu***@example.com", "138***001". */
export function maskOwnAccount(account: string): string {
  const sign = account.indexOf('@')
  if (sign >= 0) return `${account.slice(0, Math.min(2, sign))}***${account.slice(sign)}`
  return `${account.slice(0, 3)}***${account.slice(8)}`
}

export const maskName = (name: string): string => name && `${[...name][0]}**`

/** A document's number: its ends, if it is long enough to have a middle. */
export function maskDocument(number: string): string {
  const { length } = number
  if (length < 3) return '*'.repeat(length)
  if (length < 6) return `${number.slice(0, 1)}*${number.slice(Math.min(3, length - 1))}`
  return `${number.slice(0, 2)}***${number.slice(-2)}`
}
