import type { Decimal } from 'qv_common/utils/NumUtil'
import { decimal, smaller } from './Ledger'

/** A coin against money from outside the exchange. */
export interface OtcMarket {
  coin: string
  fiat: string
  name: string
  /** What one coin is worth now, in the fiat. */
  price: Decimal
  /** Decimals of the price, of the coin's amounts, and of the money. */
  priceDigits: number
  digits: number
  moneyDigits: number
  floats: boolean
  isVisible: boolean
}

/** Where money can be sent to a user. */
export interface PayAccount {
  id: number
  userId: string
  /** The number of its pay way. */
  type: number
  account: string
  realName: string
  bankName: string
  address: string
  /** Of an account abroad. */
  swiftCode: string
  /** For who pays. */
  note?: string
  qrCode: string
  time: number
}

/** An offer to trade. `side` is the advertiser's: who takes a "sell" buys. */
export interface OtcAd {
  id: number
  userId: string
  market: OtcMarket
  side: 'buy' | 'sell'
  price: Decimal
  amount: Decimal
  /** What is not ordered yet. */
  rest: Decimal
  minMoney: Decimal
  maxMoney: Decimal
  payWays: readonly number[]
  remark: string
  time: number
  /** What the advertiser demands of others; 0 demands nothing. */
  authLevel: number
  registerDays: number
  /** Hours for which the price is protected, or 0. */
  protection: number
  /** Others can order on it. */
  isOnSale: boolean
  /** How far a floating price stands from the market's: 1.02 is 2 % above it. */
  factor?: string
  minPrice?: string
  maxPrice?: string
  /** The most purchases of the last 30 days that a buyer may have, and the days in which one may order once; 0 for any. */
  mostPurchases: number
  daysBetween: number
}
export type NewOtcAd = Omit<OtcAd, 'id' | 'rest' | 'time' | 'isOnSale'>

/** The most money that one order may be for now. */
export const mostMoney = ({ maxMoney, rest, price, market }: OtcAd): Decimal =>
  smaller(maxMoney, decimal(rest.times(price).formatNum(market.moneyDigits)))

/** The coins that some money buys. */
export const coinsFor = ({ price, market }: Pick<OtcAd, 'price' | 'market'>, money: Decimal): Decimal =>
  decimal(money.over(price).formatNum(market.digits))
