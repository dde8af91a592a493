import type { TextFormat } from './TextInput'

/**
 * An amount with at most so many fraction digits, any number of them while that isn't known. A comma typed by itself is
 * the point, which some phones' number pads lack; in a pasted "1,000" it parts thousands.
 */
export function amountFormat(decimals?: number): TextFormat {
  const allowed = new RegExp(`^([1-9]\\d*|0)?${decimals === 0 ? '' : `(\\.\\d{0,${decimals ?? ''}})?`}$`)
  return (typed, key) => {
    const text = key === ',' ? typed.replace(',', '.') : typed
    return allowed.test(text) ? text : undefined
  }
}

/** The same, but of a pasted number the blanks around it go, and the digits that are too many. */
export function pastedAmountFormat(decimals?: number): TextFormat {
  const amount = amountFormat(decimals)
  return (typed, key) => {
    if (key?.length === 1) return amount(typed, key)
    const text = typed.trim()
    const [, whole, fraction = ''] = /^(\d*)\.(\d*)$/.exec(text) ?? []
    if (whole === undefined) return amount(text)
    return amount(decimals === 0 ? whole : `${whole}.${fraction.slice(0, decimals)}`)
  }
}

/** The keyboard for an amount: one without a point where none can be typed. */
export const amountKeys = (decimals?: number) => (decimals === 0 ? 'numeric' : 'decimal')

/** A code of so many characters. Blanks go first, so that a pasted "123 456" arrives whole. */
export const codeFormat =
  (length: number): TextFormat =>
  (typed) =>
    typed.replace(/\s/g, '').slice(0, length)

/**
 * A phone number of the country whose code stands beside it: the same code goes from the beginning of "+84 900 000 009"
 * or "0084 …", another one stays there with a "+", which no number has.
 */
export const phoneFormat =
  (countryCode: string, length?: number): TextFormat =>
  (typed) => {
    const digits = typed.replace(/\D/g, '')
    const abroad = /^\s*\+/.test(typed) ? digits : /^00(.*)/.exec(digits)?.[1]
    if (abroad === undefined) return digits.slice(0, length)
    const code = countryCode.replace(/^\+0*/, '')
    return abroad.startsWith(code) ? abroad.slice(code.length).slice(0, length) : `+${abroad}`
  }
