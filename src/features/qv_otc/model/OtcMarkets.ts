import { or, record, text, textOrEmpty, truth, whole, wholeId } from 'platform/read'
import { isSame } from 'qv_common/utils/isSame'

export const sides = ['buy', 'sell'] as const
/** What the user does with coins. */
export type Side = (typeof sides)[number]

/** A coin against a fiat, with its rules. */
export const QVOtcHomeTransPairs = record({
  symbol: text,
  currencyType: text,
  exchangeType: text,
  marketName: text,
  isOpenFloatPrice: truth,
  minTradeMoney: text,
  maxTradeMoney: text,
  isVisible: truth,
  /** Decimals of the price, of coins and of money. */
  exchangeBixDian: whole,
  numberBixDian: whole,
  totalMoneyPrecision: whole,
  firstBuyTradeMaxMoney: textOrEmpty,
})
export type QVOtcHomeTransPairs = ReturnType<typeof QVOtcHomeTransPairs>

export const OtcCurrencyModel = record({ id: or(wholeId, undefined), showName: textOrEmpty, symbol: textOrEmpty })
export type OtcCurrencyModel = ReturnType<typeof OtcCurrencyModel>

/** The fiats in the order of the codes, if there are any; one that no code names is left out. */
export const sortByTransAreaToCurrencyList = (fiats: readonly OtcCurrencyModel[], transArea?: readonly string[]) =>
  transArea?.flatMap((code) => fiats.filter(({ showName }) => isSame(showName, code))) ?? fiats
