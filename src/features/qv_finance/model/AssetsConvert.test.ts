import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { InitConfigInterface } from 'qv_common/network/InitConfigInterface'
import { beforeAll, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../exchange/exchange'
import { setupClient, signIn, testExchange } from '../../../../exchange/forTests'
import { assets } from './AssetsConvert'
import { written } from './Worth'

let exchange: Exchange

// The contracts' code loads at its first use, which may take longer than a test.
beforeAll(async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  exchange = testExchange()
  exchange.world.clock.stop()
  await setupClient()
  await assets().refresh()
}, 60_000)

test('the total is that of all accounts, or not known', async () => {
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
