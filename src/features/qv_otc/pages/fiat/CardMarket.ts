import { observed } from 'platform/PageState'
import { type Decimal, NumUtil } from 'qv_common/utils/NumUtil'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { getChannels, getQuotes, type MarketAndPriceModel } from '../../calls/fiat'
import { termsOf } from './cardPartners'

type Partner = 'banxa' | 'simplex' | 'advcash' | 'itez'
export const isPartner = (channel: MarketAndPriceModel | undefined, name: Partner): boolean =>
  channel?.payName.toLowerCase() === name

/** What the money buys there: nothing without a price, and less than nothing when the fees are more than the money. */
export function coinsFrom(channel: MarketAndPriceModel, money: string): string {
  const { rate, fee = 0, exchangeRate, fromFee = 0, toFee = 0 } = channel
  const paid = StringUtil.isNum(money) ? money : '0'
  let coins: Decimal | undefined
  if (rate !== undefined) coins = NumUtil.multiplyDecStr(paid, rate)
  if (coins && isPartner(channel, 'advcash')) coins = coins.minus(NumUtil.addDecStr(fee, 0))
  if (isPartner(channel, 'itez')) {
    const kept = NumUtil.multiplyDecStr(paid, fromFee).over(NumUtil.addDecStr(100, 0))
    const spent = NumUtil.addDecStr(paid, 0).minus(kept)
    const bought = exchangeRate ? spent.over(NumUtil.addDecStr(exchangeRate, 0)) : NumUtil.addDecStr(0, 0)
    const rest = bought.minus(NumUtil.addDecStr(toFee, 0))
    if (rest.toNumber() !== 0) coins = rest
  }
  return coins ? StringUtil.doubleText(coins.toNumber()) : ''
}

/** One coin for one fiat. Another coin or fiat gets another object, so no price can belong to the wrong one. */
export class CardMarket {
  /** Nothing until they have come. */
  channels?: readonly MarketAndPriceModel[] = undefined
  failed = false
  /** The price that one partner has named, and the amount it is for. */
  private quote?: { money: string; coins: string } = undefined

  constructor(
    readonly coin: string,
    readonly fiat: string,
  ) {
    observed(this)
  }

  private get name(): string {
    return `${this.coin}_${this.fiat}`
  }

  readonly load = async (): Promise<void> => {
    this.failed = false
    // Without any partners the page itself says that they are missing.
    const options = { showLoading: !!this.channels, showErrorToast: !!this.channels }
    const channels = await getChannels(this.name, options)
    // Nobody can agree to terms that can't be read.
    this.channels = channels?.filter((channel) => termsOf(channel).url) ?? this.channels
    this.failed = !this.channels
  }

  async askQuote(amount: string): Promise<void> {
    const [first] = (await getQuotes(this.name, amount)) ?? []
    if (first?.rate !== undefined)
      this.quote = { money: amount, coins: StringUtil.convertAsOrigin2(String(first.rate)) }
  }

  /** Another amount was typed: also for the one before, the price has to be asked for again. */
  forgetQuote(): void {
    this.quote = undefined
  }

  /** Whether the price has to be asked for before one can buy. */
  needsPrice(channel: MarketAndPriceModel | undefined, money: string): boolean {
    if (!channel) return this.failed || !!this.channels
    return isPartner(channel, 'simplex') ? this.quote?.money !== money : channel.rate === undefined
  }

  /** What some money buys from a partner; '' while nobody knows. */
  coinsFor(channel: MarketAndPriceModel | undefined, money: string): string {
    if (!channel || !money) return ''
    if (!isPartner(channel, 'simplex')) return coinsFrom(channel, money)
    return this.quote?.money === money ? this.quote.coins : ''
  }
}
