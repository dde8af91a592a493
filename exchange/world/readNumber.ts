import type { Decimal } from 'qv_common/utils/NumUtil'
import { decimal, isAbove, zero } from './Ledger'
import { Refused } from './Refused'

/** A price or an amount with so many digits behind the point at most; zeros at the end don't count. */
export function readNumber(text: string, digits: number): Decimal {
  const number = /^\+?(\d+\.?\d*|\.\d+)(e[+-]?\d\d?)?$/i.test(text) ? decimal(text) : zero
  if (!isAbove(number)) throw new Refused('2003', { zh: '价格和数量必须大于0', en: 'Price and amount must be above 0' })
  if (number.compare(decimal(number.toFixed(digits))) !== 0)
    throw new Refused('2020', { zh: `${text}最多${digits}位小数`, en: `${text} may have ${digits} decimals at most` })
  return number
}
