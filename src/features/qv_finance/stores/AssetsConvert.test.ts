import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { InitConfigInterface } from 'qv_common/network/InitConfigInterface'
import { beforeAll, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../exchange/exchange'
import { setupClient, signIn, testExchange } from '../../../../exchange/forTests'
import { written } from '../model/Worth'
import { transferAccounts } from '../pages/transfer/accounts'
import { assets } from './AssetsConvert'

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

test('money that has moved is never counted twice, whichever answer fails', async () => {
  await InitConfigInterface.getFiatCurrencyExchangeRates()
  await signIn(exchange)
  await assets().refresh()
  const total = () => Number(assets().total?.USDT)
  const inCfd = () => Number(assets().diffFutures?.USDT)
  const [allAtFirst, cfdAtFirst] = [total(), inCfd()]
  expect(allAtFirst).toBeGreaterThan(0)
  const { usdFuturesAccount, diffAccount } = transferAccounts
  const move = async (account: typeof diffAccount | typeof usdFuturesAccount) =>
    expect(await account().send?.(false, 'USDT', '1000')).toBe('done')

  for (const method of ['assetsConvert', 'assetInfoEx', 'asset']) {
    await move(diffAccount)
    await move(usdFuturesAccount)
    assets().change()
    exchange.trouble({ as: 'refuse', method })
    await assets().refresh()
    expect(total()).toBeCloseTo(allAtFirst, 2)
    // The contracts are asked more often than the rest.
    exchange.trouble({ as: 'refuse', method })
    await assets().requestContracts()
    expect(total()).toBeCloseTo(allAtFirst, 2)
  }
  await assets().requestContracts()
  expect([total(), inCfd() - cfdAtFirst]).toEqual([expect.closeTo(allAtFirst, 2), 3000])
})

test.each([
  ['sms', 1000],
  // Here some of the money lies in DQ.
  ['full', 0],
])('without an answer for DQ the total of %s is right, and %d more are seen in CFD', async (name, more) => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  await signIn(exchange, name)
  await assets().refresh()
  const before = Number(assets().total?.USDT)
  const inCfd = Number(assets().diffFutures?.USDT)
  expect(await transferAccounts.diffAccount().send?.(false, 'USDT', '1000')).toBe('done')
  assets().change()
  const { fetch } = globalThis
  vi.stubGlobal('fetch', (path: string, init?: RequestInit) =>
    path.includes('/dq/') ? Promise.reject(new Error('Lost')) : fetch(path, init),
  )
  await assets().refresh()
  vi.stubGlobal('fetch', fetch)
  expect(Number(assets().total?.USDT)).toBeCloseTo(before, 2)
  expect(Number(assets().diffFutures?.USDT) - inCfd).toBe(more)
})
