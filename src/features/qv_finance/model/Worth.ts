import { StringUtil } from 'qv_common/utils/StringUtil'
import type { FinanceHeaderValuationType } from '../stores/choices'
import { FinanceFilter } from './FinanceFilter'

/** What something is worth in each money that totals are shown in, unrounded; '' where that is not known. */
export type Worth = Record<FinanceHeaderValuationType, string>

const nothing: Worth = { USDT: '0', DQ: '0', BTC: '0' }
const add = (a: string, b: string) => a && b && StringUtil.addDecStr(a, b)

/** The sum; nothing as long as one part is not known, since a sum without it would be a wrong one. */
export function sum(...parts: (Worth | undefined)[]): Worth | undefined {
  let total = nothing
  for (const part of parts) {
    if (!part) return
    total = {
      USDT: add(total.USDT, part.USDT),
      DQ: add(total.DQ, part.DQ),
      BTC: add(total.BTC, part.BTC),
    }
  }
  return total
}

/** "--" for what is not known yet. */
export function written(worth: Worth | undefined, money: FinanceHeaderValuationType): string {
  if (!worth) return '--'
  return money === 'BTC' ? FinanceFilter.asBtc(worth.BTC) : FinanceFilter.convertAsFixed(worth[money])
}

/** What is left; nothing while one of the two is not known. */
export const difference = (from?: Worth, what?: Worth): Worth | undefined =>
  from &&
  what && {
    USDT: StringUtil.subtractDecStr(from.USDT, what.USDT),
    DQ: StringUtil.subtractDecStr(from.DQ, what.DQ),
    BTC: StringUtil.subtractDecStr(from.BTC, what.BTC),
  }
