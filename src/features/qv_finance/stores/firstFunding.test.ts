import { AppsflyerSdk } from 'qv_appsflyer/AppsflyerSdk'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { beforeEach, expect, test, vi } from 'vitest'
import { testExchange } from '../../../../exchange/forTests'
import { noteFirstFunding } from './firstFunding'

beforeEach(() => {
  testExchange()
  defaultQVCacheManager.clearData()
})

test.each([
  ['the first money on a device is told once', ['0', '0', '0.5', '0.7', '0', '0.2'], [{ af_currency: '12.35' }]],
  ['where there was money already, nothing is told', ['0.5', '0', '0.7'], []],
])('%s', (_name, totals, told) => {
  const logEvent = vi.spyOn(AppsflyerSdk.prototype, 'logEvent').mockResolvedValue(true)
  for (const BTC of totals) noteFirstFunding({ BTC, DQ: '0', USDT: '12.345' })
  expect(logEvent.mock.calls).toEqual(told.map((values) => ['af_purchase', values]))
  logEvent.mockRestore()
})
