import { observed } from 'platform/PageState'
import { asText, record } from 'platform/read'
import { NumUtil } from 'qv_common/utils/NumUtil'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { TextController } from 'qv_common/widgets/TextController'
import type { QVOtcHomeTransPairs } from '../model/OtcMarkets'
import type { QVOtcAdItem } from '../model/QVOtcAdItem'
import { OTCNetworkUtils } from '../utils/OTCNetworkUtils'

const Average = record({ avgPrice: asText })

/** What a merchant types. */
export const adFields = [
  'amount',
  'price',
  'floatPer',
  'minPrice',
  'maxPrcie',
  'minMoney',
  'maxMoney',
  'registerDays',
  'last30dBuyTradeTimesLimit',
  'merchantOrderLimit',
  'remark',
] as const
export type AdField =
  | ('amount' | 'price' | 'floatPer' | 'minPrice' | 'maxPrcie' | 'minMoney' | 'maxMoney')
  | ('registerDays' | 'last30dBuyTradeTimesLimit' | 'merchantOrderLimit' | 'remark')

const isPositive = (text: string) => Number(text) > 0

/** An offer for one market, as far as it is filled in. Another market gets another form: its prices are others. */
export class AdForm {
  readonly texts = Object.fromEntries(adFields.map((name) => [name, new TextController()])) as Record<
    AdField,
    TextController
  >
  /** What the coin costs elsewhere on this market; nothing while that is unknown. */
  average?: string = undefined

  constructor(
    readonly side: 'buy' | 'sell',
    readonly pair: QVOtcHomeTransPairs,
    ad?: QVOtcAdItem,
  ) {
    if (ad) {
      const { amount, price, minMoney, maxMoney, remark, minPrice, maxPrice: maxPrcie, merchantOrderLimit } = ad
      const floatPer = ad.floatPer && StringUtil.filterZero(`${NumUtil.subtractDecStr(ad.floatPer, 1).times(hundred)}`)
      const limits = {
        registerDays: String(ad.registerDays),
        merchantOrderLimit,
        last30dBuyTradeTimesLimit: String(ad.last30dBuyTradeTimesLimit),
      }
      const known = { amount, price, minMoney, maxMoney, remark, minPrice, maxPrcie, floatPer, ...limits }
      for (const [name, text] of Object.entries(known)) this.texts[name as AdField].text = text
    }
    observed(this)
  }

  /** Brings the market's price, if this one's hangs on it. */
  async loadAverage(): Promise<void> {
    if (!this.pair.isOpenFloatPrice) return
    const params = { marketName: this.pair.marketName }
    this.average = (await OTCNetworkUtils.ask('getMarketAvgPrice', params, Average))?.avgPrice
  }

  /** How the price stands to the market's: 1.02 for 2 % more. Nothing while no ratio above -100 % is there. */
  get factor(): string | undefined {
    const { text } = this.texts.floatPer
    if (text === '' || !(Number(text) > -100)) return undefined
    return StringUtil.filterZero(`${NumUtil.divideDecStr(text, 100).plus(one)}`)
  }

  /** The price that a floating offer has now. */
  get quote(): string | undefined {
    if (!this.factor || !this.average || !isPositive(this.average)) return undefined
    return StringUtil.filterZero(NumUtil.multiplyDecStr(this.average, this.factor).formatNum(this.pair.exchangeBixDian))
  }

  get isComplete(): boolean {
    const { amount, price, minPrice, maxPrcie, minMoney, maxMoney } = this.texts
    if (!isPositive(amount.text) || !minMoney.text || !maxMoney.text) return false
    if (!this.pair.isOpenFloatPrice) return isPositive(price.text)
    const { quote } = this
    if (!quote) return false
    return this.side === 'buy'
      ? isPositive(maxPrcie.text) && !StringUtil.greaterThanDecStr(quote, maxPrcie.text)
      : isPositive(minPrice.text) && !StringUtil.greaterThanDecStr(minPrice.text, quote)
  }

  /** What the exchange wants to know of it; certified merchants also say with whom they trade. */
  params(isCertified: boolean): Record<string, string | undefined> {
    const text = (...names: AdField[]) => Object.fromEntries(names.map((name) => [name, this.texts[name].text]))
    return {
      isBuy: this.side === 'buy' ? '1' : '2',
      marketName: this.pair.marketName,
      ...text('amount', 'minMoney', 'maxMoney', 'remark'),
      ...(this.pair.isOpenFloatPrice ? { ...text('maxPrcie', 'minPrice'), floatPer: this.factor } : text('price')),
      ...(isCertified && text('registerDays', 'last30dBuyTradeTimesLimit', 'merchantOrderLimit')),
    }
  }
}
const one = NumUtil.addDecStr(1, 0)
const hundred = NumUtil.addDecStr(100, 0)
