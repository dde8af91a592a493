import { observed } from 'platform/PageState'
import { NumUtil } from 'qv_common/utils/NumUtil'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { TextController } from 'qv_common/widgets/TextController'
import { getAveragePrice } from '../../calls/markets'
import type { QVOtcHomeTransPairs, Side } from '../../model/OtcMarkets'
import type { QVOtcAdItem } from '../../model/QVOtcAdItem'

/** The market of an offer. Another one is another object, so that a late price stays where it belongs. */
export class AdMarket {
  /** What the coin costs there; nothing while that is unknown. */
  average?: string = undefined

  constructor(readonly pair: QVOtcHomeTransPairs) {
    observed(this)
  }

  /** Asks for the price, if offers can hang on it. False when it has to be asked for again. */
  async loadAverage(): Promise<boolean> {
    const { isOpenFloatPrice, marketName } = this.pair
    if (!isOpenFloatPrice) return true
    const average = await getAveragePrice(marketName)
    this.average = average ?? this.average
    return average !== undefined
  }
}

/** What a merchant types. */
const adFields = [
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
export type AdField = (typeof adFields)[number]

const isPositive = (text: string) => Number(text) > 0
const isAmount = (text: string) => text !== '' && Number(text) >= 0

/** An offer to buy or to sell, as far as it is filled in. */
export class AdForm {
  readonly texts = Object.fromEntries(adFields.map((name) => [name, new TextController()])) as Record<
    AdField,
    TextController
  >
  market?: AdMarket = undefined

  constructor(
    readonly side: Side,
    ad?: QVOtcAdItem,
  ) {
    if (ad) this.fillIn(ad)
    observed(this)
  }

  private fillIn(ad: QVOtcAdItem): void {
    const { amount, price, minMoney, maxMoney, remark, minPrice, maxPrice, floatPer } = ad
    const known = {
      amount,
      price,
      minMoney,
      maxMoney,
      remark,
      minPrice,
      maxPrcie: maxPrice,
      floatPer: floatPer && StringUtil.filterZero(`${NumUtil.subtractDecStr(floatPer, 1).times(hundred)}`),
      registerDays: String(ad.registerDays),
      last30dBuyTradeTimesLimit: String(ad.last30dBuyTradeTimesLimit),
      merchantOrderLimit: ad.merchantOrderLimit,
    }
    for (const [name, text] of Object.entries(known)) this.texts[name as AdField].text = text
  }

  /** Takes another market. The prices typed were for the old one: 8 CNY for USDT are no price for BTC. */
  moveTo(market: AdMarket): void {
    if (this.market) for (const name of ['price', 'minPrice', 'maxPrcie'] as const) this.texts[name].text = ''
    this.market = market
  }

  get floats(): boolean {
    return !!this.market?.pair.isOpenFloatPrice
  }

  /** How the price stands to the market's: 1.02 for 2 % more, and 0 without a ratio. */
  get floatPer(): string {
    const { text } = this.texts.floatPer
    return StringUtil.isNum(text) ? StringUtil.filterZero(`${NumUtil.divideDecStr(text, 100).plus(one)}`) : '0'
  }

  /** The price that a floating offer has now; nothing while the market's is unknown. */
  get nowPrice(): string | undefined {
    const average = this.market?.average
    if (!average || !isPositive(average)) return undefined
    return StringUtil.doubleText(StringUtil.filterZero(`${NumUtil.multiplyDecStr(average, this.floatPer)}`))
  }

  private get hasPrice(): boolean {
    const { price, floatPer, minPrice, maxPrcie } = this.texts
    if (!this.floats) return isPositive(price.text)
    const { nowPrice } = this
    // Nobody gives coins away.
    if (!nowPrice || (floatPer.text && !isPositive(this.floatPer))) return false
    if ([minPrice, maxPrcie].some(({ text }) => text && !isAmount(text))) return false
    return this.side === 'buy'
      ? isAmount(maxPrcie.text) && !StringUtil.greaterThanDecStr(nowPrice, maxPrcie.text)
      : isAmount(minPrice.text) && !StringUtil.greaterThanDecStr(minPrice.text, nowPrice)
  }

  get isComplete(): boolean {
    const { amount, minMoney, maxMoney } = this.texts
    return isPositive(amount.text) && this.hasPrice && isAmount(minMoney.text) && isAmount(maxMoney.text)
  }

  /** What the exchange wants to know of it; certified merchants also say with whom they trade. */
  params(isCertified: boolean): Record<string, string | undefined> {
    const text = (...names: AdField[]) => Object.fromEntries(names.map((name) => [name, this.texts[name].text]))
    return {
      isBuy: this.side === 'buy' ? '1' : '2',
      marketName: this.market?.pair.marketName,
      ...text('amount', 'minMoney', 'maxMoney', 'remark'),
      ...(this.floats ? { ...text('maxPrcie', 'minPrice'), floatPer: this.floatPer } : text('price')),
      ...(isCertified && text('registerDays', 'last30dBuyTradeTimesLimit', 'merchantOrderLimit')),
    }
  }
}
const one = NumUtil.addDecStr(1, 0)
const hundred = NumUtil.addDecStr(100, 0)
