import type { TextFormat } from '../widgets/TextInput'
import { amountFormat } from '../widgets/textFormats'
import { NumUtil } from './NumUtil'

/** The fraction digits of a coin's smallest step: 4 for 0.0001. */
function decimalsOf(minUnit: number): number {
  let decimals = 0
  for (let step = minUnit; step > 0 && step < 1; step = NumUtil.multiply(step, 10)) decimals++
  return decimals
}

export const QVFormatterUtils = {
  /** What an amount field takes. The smallest step, where a coin has one, decides over `decimalPlaces`. */
  numberInputFormatter: (decimalPlaces = 2, { minUnit }: { minUnit?: number } = {}): TextFormat =>
    amountFormat(minUnit === undefined ? decimalPlaces : decimalsOf(minUnit)),
}
