import { asText, done, type Id, listOf, number, or, record, recordsOf, text, textOrEmpty, wholeId } from 'platform/read'
import { General } from 'qv_common/network/General'
import type { Look } from 'qv_common/network/moveMoney'
import { WorldIpTool } from 'qv_common/network/WorldIpTool'
import { type ShownOptions, withErrors } from 'qv_common/network/withLoading'
import { OTCNetworkUtils, type Params } from './OTCNetworkUtils'

// By card.

const optional = or(number, undefined)

/** A partner who takes cards, and the price there. */
export const MarketAndPriceModel = record({
  payName: textOrEmpty,
  /** The coins for one unit of money; from the partner who names a price for one amount only, those for that amount. */
  rate: optional,
  /** What one partner takes of the coins. */
  fee: optional,
  chanelEmail: textOrEmpty,
  agreementUrl: textOrEmpty,
  /** Another counts the other way round: money for a coin, its part of the money in percent, and of the coins. */
  exchangeRate: optional,
  fromFee: optional,
  toFee: optional,
})
export type MarketAndPriceModel = ReturnType<typeof MarketAndPriceModel>
const Channels = or(listOf(MarketAndPriceModel), undefined)

/** Who sells a coin for a fiat. */
export const getChannels = (market: string, options: ShownOptions) =>
  OTCNetworkUtils.ask('getMarketAndPrice', { market }, Channels, options)

/** The price of the partner who names one for one amount only. */
export const getQuotes = (market: string, amount: string) =>
  OTCNetworkUtils.ask('getSimpexQuot', { market, amount }, Channels, { showLoading: true })

/** What can be bought with cards, and with what. */
const QVOtcCreditCardRechargeModel = record({
  coins: or(listOf(record({ coin_code: or(text, 'USDT') })), undefined),
  fiats: or(listOf(record({ fiat_code: or(text, 'USD') })), undefined),
})
export const getCardCodes = () =>
  OTCNetworkUtils.ask('getAllMarket', {}, QVOtcCreditCardRechargeModel, { showErrorToast: false })

/** What a partner wants to know of an order. */
export type CardOrder = Record<string, unknown>
const readOrder = (data: unknown): CardOrder => {
  if (done(data) && typeof data === 'object' && data) return data as CardOrder
  throw new TypeError('an order should be there')
}
export const createCardOrder = (params: Params) =>
  OTCNetworkUtils.ask('createPayOrder', params, readOrder, { showLoading: true })

const value = or(asText, 'null')
const LegendParams = record({
  timestamp: value,
  signature: value,
  APP_ID: value,
  APP_UID: value,
  APP_URL: value,
  APP_KEY: value,
})
export type LegendParams = ReturnType<typeof LegendParams>

/** What the exchange signs for the partner who has a component of his own. */
export const getLegendParams = () =>
  General.ask(
    `https://vip.${WorldIpTool.getDomain()}/api/m/legendtrading/V1_0/`,
    'legendPageParams',
    {},
    LegendParams,
    withErrors,
  )

// By wire.

/** What the exchange sells for dollars that come by wire; without an id it sells nothing now. */
const QVOtcC2cAdModel = record({
  id: or(wholeId, undefined),
  price: or(number, undefined),
  minMoney: or(number, undefined),
  maxMoney: or(number, 0),
  remainMoney: or(number, 0),
})
export type QVOtcC2cAdModel = ReturnType<typeof QVOtcC2cAdModel>

export const getWireOffer = () => OTCNetworkUtils.ask('getC2cAd', {}, or(QVOtcC2cAdModel, {} as QVOtcC2cAdModel))

const info = <T>(read: (value: unknown) => T) => or((value: unknown) => read(JSON.parse(text(value))), undefined)
const QVOtcC2cOrderDetailModel = record({
  id: or(wholeId, undefined),
  amount: or(number, undefined),
  money: or(number, undefined),
  orderTime: or(number, undefined),
  receiveUserInfo: info(record({ receiveName: textOrEmpty, receiveAddr: textOrEmpty, receiveAccount: textOrEmpty })),
  receiveBankInfo: info(
    record({ receiveBankABA: textOrEmpty, receiveBankSWFT: textOrEmpty, receiveBankName: textOrEmpty }),
  ),
  /** Must stand in the transfer. */
  remark: textOrEmpty,
  /** 1 waits for the money, 2 cancelled, 3 done. */
  status: number,
})
export type QVOtcC2cOrderDetailModel = ReturnType<typeof QVOtcC2cOrderDetailModel>

export const placeWireOrder = (params: Params, look: Look) =>
  OTCNetworkUtils.sendOnce('c2cUsdOrder', params, record({ id: wholeId }), look)

/** An open page asks again and again, and says itself that nothing comes. */
export const getWireOrder = (orderId: Id) =>
  OTCNetworkUtils.ask('getC2cOrder', { orderId: String(orderId) }, QVOtcC2cOrderDetailModel, { showErrorToast: false })

export const getWireOrders = (params: Params) =>
  OTCNetworkUtils.ask('getC2cOrderPage', params, recordsOf(QVOtcC2cOrderDetailModel), { showErrorToast: false })
