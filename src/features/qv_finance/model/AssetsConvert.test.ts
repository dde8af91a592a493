import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { InitConfigInterface } from 'qv_common/network/InitConfigInterface'
import { expect, test, vi } from 'vitest'
import { setupClient, signIn, testExchange } from '../../../../exchange/forTests'
import { assets } from './AssetsConvert'
import { written } from './Worth'

test('the total is that of all accounts, or not known', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const exchange = testExchange()
  exchange.world.clock.stop()
  await setupClient()
  await InitConfigInterface.getFiatCurrencyExchangeRates()
  await signIn(exchange, 'margin')
  exchange.trouble({ as: 'refuse', method: 'assetInfoEx' })
  await assets().refresh()
  expect(written(assets().main?.spot, 'BTC')).toMatch(/^\d\.\d{8}$/)
  expect(written(assets().total, 'USDT')).toBe('--')
  await assets().refresh()
  expect(Number(written(assets().total, 'USDT'))).toBeGreaterThan(Number(written(assets().main?.spot, 'USDT')))
  const old = assets()
  await QVUserInfoManager.sharedInstance.logout()
  await old.refresh()
  expect(written(assets().total, 'USDT')).toBe('--')
})
