import type { TextFormat } from './TextInput'

const writesComma = () => (1.5).toLocaleString().includes(',')

/**
 * An amount with at most so many fraction digits. A comma is the point only where the phone's language writes it so, and
 * only when it was typed by itself: in a pasted "1,000" it parts thousands.
 */
export function amountFormat(decimals: number): TextFormat {
  const allowed = new RegExp(`^([1-9]\\d*|0)?${decimals ? `(\\.\\d{0,${decimals}})?` : ''}$`)
  return (typed, key) => {
    const text = key === ',' && writesComma() ? typed.replace(',', '.') : typed
    return allowed.test(text) ? text : undefined
  }
}

/** A code of so many characters. Blanks go first, so that a pasted "123 456" arrives whole. */
export const codeFormat =
  (length: number): TextFormat =>
  (typed) =>
    typed.replace(/\s/g, '').slice(0, length)
