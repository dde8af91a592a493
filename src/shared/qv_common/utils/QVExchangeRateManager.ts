import { onBecomeObserved } from 'mobx'
import { observed } from 'platform/PageState'
import { asTextOrDashes, record } from 'platform/read'
import { otherWindows } from 'platform/windows'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { InitConfigInterface } from '../network/InitConfigInterface'
import { NumUtil, type Value } from './NumUtil'
import { StringUtil } from './StringUtil'

const rate = asTextOrDashes
const table = record({
  usd2usdt: rate,
  dq2usdt: rate,
  cny2usdt: rate,
  btc2usdt: rate,
  usd2dq: rate,
  usdt2dq: rate,
  cny2dq: rate,
  btc2dq: rate,
  usd2btc: rate,
  usdt2btc: rate,
  dq2btc: rate,
  cny2btc: rate,
})

/** A member x2y holds how much of y one x is worth. What holds no rate at all is no table. */
export function FiatCurrencyExchangeRatesRes(value: unknown): ReturnType<typeof table> {
  const rates = table(value)
  if (Object.values(rates).some(StringUtil.isNum)) return rates
  throw new TypeError('It holds no rate')
}
export type FiatCurrencyExchangeRatesRes = ReturnType<typeof FiatCurrencyExchangeRatesRes>

export type EExchangeRateType = 'usd' | 'usdt' | 'dq' | 'cny' | 'btc'

const key = 'QVFiatCurrencyExchangeRates'

function stored(): FiatCurrencyExchangeRatesRes | undefined {
  try {
    return FiatCurrencyExchangeRatesRes(JSON.parse(defaultQVCacheManager.getForeverData(key, '')))
  } catch {
    return undefined
  }
}

interface Held {
  rates: FiatCurrencyExchangeRatesRes | undefined
}
let held: Held | undefined

function shown(): Held {
  if (held) return held
  const made = observed<Held>({ rates: stored() })
  // Whoever first shows a value need not wait for the next refresh.
  onBecomeObserved(made, 'rates', () => {
    if (!made.rates) void InitConfigInterface.getFiatCurrencyExchangeRates()
  })
  otherWindows.listen<FiatCurrencyExchangeRatesRes>(key, (rates) => {
    made.rates = rates
  })
  held = made
  return made
}

/** Computes with the rate, then cuts; nothing without a rate or an amount. */
function convert(
  name: keyof FiatCurrencyExchangeRatesRes,
  digits: number,
  amount: Value,
  compute: (amount: Value, rate: string) => number,
): string | undefined {
  const by = shown().rates?.[name] ?? ''
  if (!StringUtil.isNum(by) || StringUtil.isZero(by) || !StringUtil.isNum(String(amount))) return
  return StringUtil.withDecimal(String(compute(amount, by)), digits)
}

/**
 * Values amounts in other currencies, by the last rates that the exchange sent. Views follow the rates. Without one
 * there is no value.
 */
export const QVExchangeRateManager = {
  getExchangeRateModel: (): FiatCurrencyExchangeRatesRes | undefined => shown().rates,

  keep(rates: FiatCurrencyExchangeRatesRes): void {
    defaultQVCacheManager.saveForeverData(key, JSON.stringify(rates))
    shown().rates = rates
    otherWindows.tell(key, rates)
  },

  /** An amount in DQ as CNY. */
  getToCny: (amount: Value) => convert('cny2dq', 2, amount, NumUtil.divide),
  /** An amount in USDT as USD. */
  getToUsd: (amount: Value) => convert('usd2usdt', 2, amount, NumUtil.divide),
  /** An amount in DQ as USDT. */
  getToUsdt: (amount: Value) => convert('dq2usdt', 2, amount, NumUtil.multiply),
  getToBtc: (amount: Value, from: EExchangeRateType) =>
    from === 'btc' ? undefined : convert(`${from}2btc`, 8, amount, NumUtil.multiply),
}
