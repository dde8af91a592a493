import type { TextFormat } from './TextInput'

/** An amount with at most so many fraction digits. It reads the comma of keyboards that have no point. */
export function amountFormat(decimals: number): TextFormat {
  const allowed = new RegExp(`^([1-9]\\d*|0)?${decimals ? `(\\.\\d{0,${decimals}})?` : ''}$`)
  return (typed) => {
    const text = typed.replace(',', '.')
    return allowed.test(text) ? text : undefined
  }
}

/** A code of so many characters. Blanks go first, so that a pasted "123 456" arrives whole. */
export const codeFormat =
  (length: number): TextFormat =>
  (typed) =>
    typed.replace(/\s/g, '').slice(0, length)
