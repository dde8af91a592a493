import { StringUtil } from 'qv_common/utils/StringUtil'

/** How much of an order is filled, from "0" to "1". Without a readable amount the order counts as one coin. */
export function filledPart(filled: string, amount: string): string {
  if (Number(amount || 1) === 0) return '0'
  const part = StringUtil.divideDecStr(filled, StringUtil.isNum(amount) ? amount : '1')
  if (StringUtil.greaterThanDecStr(part, '1')) return '1'
  return StringUtil.greaterThanDecStr(part, '0') ? part : '0'
}
