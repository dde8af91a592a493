import { asText, or, record } from 'platform/read'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { InitConfigInterface } from '../network/InitConfigInterface'
import { NumUtil, type Value } from './NumUtil'
import { StringUtil } from './StringUtil'

const rate = or(asText, '--')

/** A member x2y holds how much of y one x is worth. */
export const FiatCurrencyExchangeRatesRes = record({
  usd2usdt: rate,
  dq2usdt: rate,
  cny2usdt: rate,
  btc2usdt: rate,
  usd2dq: rate,
  cny2dq: rate,
  usd2btc: rate,
  usdt2btc: rate,
  dq2btc: rate,
  cny2btc: rate,
})
export type FiatCurrencyExchangeRatesRes = ReturnType<typeof FiatCurrencyExchangeRatesRes>

export type EExchangeRateType = 'usd' | 'usdt' | 'dq' | 'cny' | 'btc'

type Name = keyof FiatCurrencyExchangeRatesRes

/** Computes with the rate, then cuts; nothing without a rate. */
async function convert(name: Name, digits: number, compute: (rate: string) => number): Promise<string | undefined> {
  const text = (await QVExchangeRateManager.getExchangeRateModel())?.[name] ?? ''
  return StringUtil.isNum(text) && !StringUtil.isZero(text)
    ? StringUtil.withDecimal(String(compute(text)), digits)
    : undefined
}

/** Values amounts in other currencies, by the last rates that the exchange sent. Without a rate there is no value. */
export const QVExchangeRateManager = {
  async getExchangeRateModel(): Promise<FiatCurrencyExchangeRatesRes | undefined> {
    const kept = defaultQVCacheManager.getForeverData('QVFiatCurrencyExchangeRates', '')
    const rates = kept ? JSON.parse(kept) : await InitConfigInterface.getFiatCurrencyExchangeRates()
    return rates && FiatCurrencyExchangeRatesRes(rates)
  },

  /** An amount in DQ as CNY. */
  getToCny: (amount: Value) => convert('cny2dq', 2, (rate) => NumUtil.divide(amount, rate)),
  /** An amount in USDT as USD. */
  getToUsd: (amount: Value) => convert('usd2usdt', 2, (rate) => NumUtil.divide(amount, rate)),
  /** An amount in DQ as USDT. */
  getToUsdt: (amount: Value) => convert('dq2usdt', 2, (rate) => NumUtil.multiply(amount, rate)),
  getToBtc: async (amount: Value, from: EExchangeRateType) =>
    from === 'btc' ? undefined : convert(`${from}2btc`, 8, (rate) => NumUtil.multiply(amount, rate)),
}
