import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { expect, test, vi } from 'vitest'
import { testExchange } from '../../../../exchange/forTests'
import { QVExchangeRateManager } from './QVExchangeRateManager'

const { getToBtc, getToCny, getToUsd, getToUsdt } = QVExchangeRateManager
const keep = (rates: object) =>
  defaultQVCacheManager.saveForeverData('QVFiatCurrencyExchangeRates', JSON.stringify(rates))

test('the first conversion fetches the rates; a failure is none, and the next one tries again', async () => {
  const exchange = testExchange()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  exchange.trouble({ as: 'html' })
  expect(await getToUsdt(8)).toBeUndefined()
  expect(await getToUsdt(8)).toBe('1.00')
})

test('amounts are cut, never rounded', async () => {
  keep({ cny2dq: '6.5', usd2usdt: '1.0003', usdt2btc: 0.00002, dq2usdt: '0' })
  expect(await getToCny('13')).toBe('2.00')
  expect(await getToUsd(100)).toBe('99.97')
  expect(await getToBtc('12.3456789', 'usdt')).toBe('0.00024691')
  expect([await getToBtc(1, 'dq'), await getToBtc(1, 'btc'), await getToUsdt(1)]).toEqual([
    undefined,
    undefined,
    undefined,
  ])
})
