import { asText, type Read } from 'platform/read'
import { Decimal } from 'qv_common/utils/NumUtil'
import { StringUtil } from 'qv_common/utils/StringUtil'

/** Reads an amount, in plain digits when it comes as "1E-8"; "--" for an empty one. */
export const asAmount: Read<string> = (value) => StringUtil.convertAsOrigin2(asText(value)) || '--'

/** Amounts as the finance pages write them. What may be spent is cut instead: `StringUtil.withDecimal`. */
export const FinanceFilter = {
  /** Rounded to exactly so many fraction digits. */
  convertAsFixed: (text: string, fractionDigits = 2): string =>
    StringUtil.isNum(text) ? Decimal.parse(text).toFixed(fractionDigits) : text || '--',

  /** Eight digits, and "0.00" for nothing. */
  asBtc: (text: string): string =>
    StringUtil.isNum(text) && StringUtil.isZero(text) ? '0.00' : FinanceFilter.convertAsFixed(text, 8),
}
