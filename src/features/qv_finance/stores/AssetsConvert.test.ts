import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { InitConfigInterface } from 'qv_common/network/InitConfigInterface'
import { FiatCurrencyExchangeRatesRes, QVExchangeRateManager } from 'qv_common/utils/QVExchangeRateManager'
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

test('coins that were moved on another device stay in the total while one answer is late', async () => {
  await signIn(exchange)
  await assets().refresh()
  const before = Number(assets().total?.USDT)
  const [spot, inCfd] = [Number(assets().main?.spot.USDT), Number(assets().diffFutures?.USDT)]
  expect(await transferAccounts.diffAccount().send?.(false, 'USDT', '1000')).toBe('done')
  exchange.trouble({ as: 'wait', method: 'asset', milliseconds: 300 })
  const refreshed = assets().refresh()
  await vi.waitFor(() => expect(Number(assets().main?.spot.USDT)).toBeCloseTo(spot - 1000, 2))
  expect([Number(assets().diffFutures?.USDT), Number(assets().total?.USDT)]).toEqual([inCfd, expect.closeTo(before, 2)])
  await refreshed
  expect(Number(assets().total?.USDT)).toBeCloseTo(before, 2)
})

test('a failure is told under the figures that lack an answer', async () => {
  await signIn(exchange)
  await assets().refresh()
  const failing = () => (['main', 'usd', 'diff', 'total'] as const).filter((figure) => assets().hasFailed(figure))
  for (const [method, figures] of [
    ['assetsConvert', ['main', 'usd', 'total']],
    ['asset', ['diff', 'total']],
  ] as const) {
    assets().change()
    exchange.trouble({ as: 'refuse', method })
    await assets().refresh()
    expect(failing()).toEqual(figures)
    await assets().refresh()
    expect(failing()).toEqual([])
  }
})

const loseDq = () => {
  const { fetch } = globalThis
  vi.stubGlobal('fetch', (path: string, init?: RequestInit) =>
    path.includes('/dq/') ? Promise.reject(new Error('Lost')) : fetch(path, init),
  )
  return () => void vi.stubGlobal('fetch', fetch)
}

test('the first DQ in the contracts leaves the total as it is until its answer comes', async () => {
  await signIn(exchange, 'sms')
  await assets().refresh()
  const before = Number(assets().total?.USDT)
  expect(await transferAccounts.usdFuturesAccount().send?.(false, 'DQ', '1000')).toBe('done')
  assets().change({ inDq: true })
  // Back on the page that shows it.
  assets().change()
  const end = loseDq()
  await assets().refresh()
  end()
  expect(Number(assets().total?.USDT)).toBeCloseTo(before, 2)
})

test.each(['sms', 'full'])(
  'while the answer for DQ fails the total of %s is right, and the rest is new',
  async (name) => {
    vi.spyOn(console, 'warn').mockImplementation(() => {})
    await signIn(exchange, name)
    await assets().refresh()
    const before = Number(assets().total?.USDT)
    const inCfd = Number(assets().diffFutures?.USDT)
    expect(await transferAccounts.diffAccount().send?.(false, 'USDT', '1000')).toBe('done')
    assets().change()
    const end = loseDq()
    await assets().refresh()
    end()
    expect(Number(assets().total?.USDT)).toBeCloseTo(before, 2)
    expect(Number(assets().diffFutures?.USDT) - inCfd).toBe(1000)
  },
)

test('without exchange rates only what they would give is missing', async () => {
  await signIn(exchange)
  await assets().refresh()
  QVExchangeRateManager.keep(FiatCurrencyExchangeRatesRes({ usd2usdt: '1', usdt2btc: '0.00001' }))
  expect(assets().diffFutures).toMatchObject({ USDT: expect.stringMatching(/\d/), DQ: '' })
  expect(written(assets().total, 'DQ')).toBe('--')
  expect([assets().total?.USDT, assets().total?.BTC]).toEqual([
    expect.stringMatching(/\d/),
    expect.stringMatching(/\d/),
  ])
})
