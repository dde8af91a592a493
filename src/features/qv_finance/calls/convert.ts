import { done, listOf, number, or, record, textOrEmpty, whole } from 'platform/read'
import { General } from 'qv_common/network/General'
import type { ShownOptions } from 'qv_common/network/withLoading'

const currency = record({
  currencyName: (value) => textOrEmpty(value).toUpperCase(),
  /** How many digits its amounts have behind the point. */
  amountDecimal: or(whole, 0),
  minExAmt: or(number, 0),
  /** 1 for an audit token. */
  molCoin: or(whole, 0),
})
/** A coin of the conversions. Audit tokens end in K: BTCK stands for BTC that are looked into. */
export type FinanceConvertCurrency = ReturnType<typeof currency>

const get = { type: 'GET' } as const

export const requestGetExCurrencyList = () =>
  General.ask('quickexchange', 'getExCurrencyList', {}, listOf(currency), { ...get, showErrorToast: true })

/** How many of one coin another one brings. */
export const requestGetExchangePrice = (fromCurrency: string, toCurrency: string, options?: ShownOptions) =>
  General.ask('quickexchange', 'getExchangePrice', { fromCurrency, toCurrency }, number, { ...get, ...options })

/** How many USDT the user may still set free. */
export const requestGetExUsdtAmt = () => General.ask('quickexchange', 'getExUsdtAmt', {}, number, get)

/** Turns the daily conversion on or off, or only asks. */
export async function requestAutoExUsdt(isOn?: boolean): Promise<boolean | undefined> {
  const isChange = isOn !== undefined
  const params = isChange ? { autoExUsdt: isOn ? '1' : '0' } : {}
  const options = { showLoading: isChange, showErrorToast: true }
  const read = (data: unknown) => (isChange ? done(data) && whole(data) : whole(data))
  const reply = await General.ask('quickexchange', 'autoExUsdt', params, read, options)
  return reply === undefined ? undefined : reply === 1
}

/** The name of the coin that a token stands for. */
export const coinOf = (token: string): string => token.slice(0, -1)
