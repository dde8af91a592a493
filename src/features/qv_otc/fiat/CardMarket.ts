import { observed } from 'platform/PageState'
import { listOf, number, or, record, text } from 'platform/read'
import type { Decimal } from 'qv_common/utils/NumUtil'
import { NumUtil } from 'qv_common/utils/NumUtil'
import { OTCNetworkUtils } from '../utils/OTCNetworkUtils'

const optional = or(number, undefined)

/** A partner who takes cards, and the price there. */
export const MarketAndPriceModel = record({
  payName: or(text, ''),
  /** The coins for one unit of money; from the partner who names a price for one amount only, those for that amount. */
  rate: optional,
  fee: optional,
  chanelEmail: or(text, ''),
  agreementUrl: or(text, ''),
  /** One partner counts the other way round: money for a coin, its part of the money in percent, and of the coins. */
  exchangeRate: optional,
  fromFee: optional,
  toFee: optional,
})
export type MarketAndPriceModel = ReturnType<typeof MarketAndPriceModel>

export const isPartner = (channel: MarketAndPriceModel | undefined, name: string): boolean =>
  channel?.payName.toLowerCase() === name

/** What the money buys there, or nothing where that is unknown or not above zero. */
export function coinsFrom(channel: MarketAndPriceModel, money: string): string | undefined {
  const { rate, fee = 0, exchangeRate, fromFee = 0, toFee = 0 } = channel
  if (!(Number(money) > 0)) return
  let coins: Decimal | undefined
  if (isPartner(channel, 'itez') && exchangeRate) {
    const part = NumUtil.multiplyDecStr(money, fromFee).over(NumUtil.addDecStr(100, 0))
    coins = NumUtil.subtractDecStr(money, `${part}`).over(NumUtil.addDecStr(exchangeRate, 0))
    coins = NumUtil.subtractDecStr(`${coins}`, toFee)
  } else if (rate !== undefined) {
    coins = NumUtil.multiplyDecStr(money, rate)
    if (isPartner(channel, 'advcash')) coins = NumUtil.subtractDecStr(`${coins}`, fee)
  }
  const text = coins?.formatNum(8).replace(/\.?0+$/, '')
  return Number(text) > 0 ? text : undefined
}

const Channels = listOf(MarketAndPriceModel)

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

  readonly load = async (): Promise<void> => {
    this.failed = false
    const market = `${this.coin}_${this.fiat}`
    this.channels = await OTCNetworkUtils.ask('getMarketAndPrice', { market }, Channels)
    this.failed = !this.channels
  }

  async askQuote(amount: string): Promise<void> {
    const market = `${this.coin}_${this.fiat}`
    const options = { showLoading: true }
    const [first] = (await OTCNetworkUtils.ask('getSimpexQuot', { market, amount }, Channels, options)) ?? []
    if (first?.rate !== undefined) this.quote = { money: amount, coins: String(first.rate) }
  }

  /** What some money buys from a partner; nothing while that has to be asked. */
  coinsFor(channel: MarketAndPriceModel | undefined, money: string): string | undefined {
    if (!channel) return
    if (isPartner(channel, 'simplex')) return this.quote?.money === money ? this.quote.coins : undefined
    return coinsFrom(channel, money)
  }
}
