import { beforeEach, expect, test } from 'vitest'
import type { Exchange } from '../../../../exchange/exchange'
import { signIn, testExchange } from '../../../../exchange/forTests'
import { getCrossLeverCurrencyInfo, getIsolatedLeverCurrencyInfo } from './margin'

let exchange: Exchange

beforeEach(async () => {
  exchange = testExchange()
  await signIn(exchange, 'margin')
})

test('accounts in every degree of danger, the first without a debt', async () => {
  const pairs = ['QV/DQ', 'BTC/DQ', 'ETH/DQ', 'BTC/USDT', 'ETH/USDT', 'QV/USDT'].map((name) => name.split('/'))
  const accounts = await Promise.all(
    pairs.map(([coin = '', market = '']) => getIsolatedLeverCurrencyInfo(coin, market)),
  )
  expect(accounts.map((account) => account?.status)).toEqual([0, 1, 2, 3, 4, 5])
  expect(accounts[0]?.repayLeverShow).toBe('-')
  const rates = accounts.slice(1).map((account) => Number(account?.repayLeverShow))
  expect(rates.toSorted((a, b) => b - a)).toEqual(rates)
})

test('coins are found in any case, and one that is not there has no entry', async () => {
  expect(await getCrossLeverCurrencyInfo(['btc', 'XRP'])).toMatchObject({ btc: { key: 'BTC' }, XRP: undefined })
  expect(await getIsolatedLeverCurrencyInfo('XRP', 'USDT')).toBeNull()
  exchange.trouble({ as: 'refuse', method: 'getLeverFunds' })
  expect(await getIsolatedLeverCurrencyInfo('BTC', 'USDT')).toBeUndefined()
})
