import { observed } from 'platform/PageState'
import type { OtcCurrencyModel } from '../model/OtcMarkets'

/** What the user looks for on the market, in the whole package. */
class QVOtcHomeFilterItem {
  currency?: OtcCurrencyModel = undefined
  /** The number of a pay way, or nothing for all. */
  payWay?: number = undefined
  /** The verification that advertisers ask for: "11" a phone, "2" an identity, or '' for any. */
  level = ''
  /** The money to trade, or ''. */
  amount = ''

  /** Another fiat begins with a clean filter; so does the same one when the markets have been loaded anew. */
  chooseCurrency(currency?: OtcCurrencyModel): void {
    if (currency === this.currency) return
    Object.assign(this, { currency, payWay: undefined, level: '', amount: '' })
  }
}
export const otcFilter = observed(new QVOtcHomeFilterItem())
