import { autorun } from 'mobx'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { expect, test, vi } from 'vitest'
import { testExchange } from '../../../../exchange/forTests'
import { General } from '../network/General'
import { InitConfigInterface } from '../network/InitConfigInterface'
import { FiatCurrencyExchangeRatesRes, QVExchangeRateManager } from './QVExchangeRateManager'

const { getToBtc, getToCny, getToUsd, getToUsdt, keep } = QVExchangeRateManager

test('the first value shown fetches the rates, and follows them', async () => {
  testExchange()
  const shown: unknown[] = []
  const end = autorun(() => shown.push(getToUsdt(8)))
  await vi.waitFor(() => expect(shown).toEqual([undefined, '1.00']))
  keep(FiatCurrencyExchangeRatesRes({ dq2usdt: 0.25 }))
  expect(shown).toEqual([undefined, '1.00', '2.00'])
  end()
})

test.each([{ dq2usdt: {} }, { error: 'busy' }, {}, []])('%j in place of rates leaves the last ones', async (reply) => {
  keep(FiatCurrencyExchangeRatesRes({ dq2usdt: '0.5' }))
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  vi.spyOn(General, 'ask').mockImplementation(async (_host, _method, _params, read) => {
    try {
      return read(reply)
    } catch {
      return undefined
    }
  })
  await InitConfigInterface.getFiatCurrencyExchangeRates()
  expect(getToUsdt(8)).toBe('4.00')
  expect(defaultQVCacheManager.getForeverData('QVFiatCurrencyExchangeRates', '')).toContain('"dq2usdt":"0.5"')
})

test('amounts are cut, never rounded', () => {
  keep(FiatCurrencyExchangeRatesRes({ cny2dq: '6.5', usd2usdt: '1.0003', usdt2btc: 0.00002, dq2usdt: '0' }))
  expect(getToCny('13')).toBe('2.00')
  expect(getToUsd(100)).toBe('99.97')
  expect(getToBtc('12.3456789', 'usdt')).toBe('0.00024691')
  expect([getToBtc(1, 'dq'), getToBtc(1, 'btc'), getToUsdt(1), getToUsd('--')]).toEqual([
    undefined,
    undefined,
    undefined,
    undefined,
  ])
})
