import type { TextFormat } from './TextInput'

export interface AmountRule {
  /** It may be below 0. */
  isSigned?: boolean
  /** Of a pasted number the blanks around it go, and the fraction digits that are too many. */
  cutsPasted?: boolean
}

/**
 * An amount with at most so many fraction digits, any number of them while that isn't known. A comma typed by itself is
 * the point, which some phones' number pads lack; in a pasted "1,000" it parts thousands. Each field needs its own.
 */
export function amountFormat(decimals?: number, { isSigned, cutsPasted }: AmountRule = {}): TextFormat {
  const fraction = decimals === 0 ? '' : `(\\.\\d{0,${decimals ?? ''}})?`
  const allowed = new RegExp(`^${isSigned ? '-?' : ''}([1-9]\\d*|0)?${fraction}$`)
  const surplus = decimals === 0 ? /^(\d*)\.\d*$/ : new RegExp(`^(\\d*\\.\\d{${decimals ?? 99}})\\d+$`)
  /** The text with the point that was refused last. */
  let pointed = ''
  return (typed, key) => {
    // Digits may have become too many, since the market's were not known yet: they can be deleted.
    if (key === '') {
      pointed = ''
      return typed
    }
    if (key?.length !== 1) {
      const text = cutsPasted ? typed.trim().replace(surplus, '$1') : typed
      return allowed.test(text) ? text : undefined
    }
    const text = key === ',' ? typed.replace(',', '.') : typed
    // After a refused point its digits are refused, too: of "1.5" a 1 is left, not 15.
    if (pointed && text === pointed.replace('.', key)) return
    if (allowed.test(text)) {
      pointed = ''
      return text
    }
    if (!/[.,]/.test(key) || !/^-?\d*\.\d*$/.test(text)) return
    pointed = text
    // What was selected is gone, as with any key. Of ".25" a 0 is left.
    return text.replace('.', '') || '0'
  }
}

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
