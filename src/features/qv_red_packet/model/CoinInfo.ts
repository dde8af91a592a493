import { or, record, text, textOrEmpty } from 'platform/read'

/** A coin with the user's balance, as the chat server lists it. */
export const CoinInfo = record({
  total: or(text, '0'),
  freeze: or(text, '0'),
  available: or(text, '0'),
  /** The chat server's own number of the coin. */
  currencyTypeId: textOrEmpty,
  name: textOrEmpty,
  unitDecimal: or(text, '0'),
  icon: textOrEmpty,
})
export type CoinInfo = ReturnType<typeof CoinInfo>

/** How many decimals an amount of the coin may have. */
export const decimalsOf = ({ unitDecimal }: Pick<CoinInfo, 'unitDecimal'>): number =>
  Math.max(0, Math.trunc(Number(unitDecimal)) || 0)

/** The least amount there is of a coin: "0.0001". */
export const minUnitString = (coin: Pick<CoinInfo, 'unitDecimal'>): string =>
  (10 ** -decimalsOf(coin)).toFixed(decimalsOf(coin))
