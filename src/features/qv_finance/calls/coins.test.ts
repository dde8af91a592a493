import { expect, test } from 'vitest'
import { signIn, testExchange } from '../../../../exchange/forTests'
import { followCurrencyData, getCurrencyImage } from '../stores/currencyData'
import { getSpotCurrencyInfo } from './CoinBalance'

test('other modules learn what the user has of a coin, by the name that they know it by', async () => {
  const exchange = testExchange()
  await signIn(exchange)
  expect(await getSpotCurrencyInfo(['btc', 'XYZ'])).toEqual({
    btc: { available: '2.5', frozen: '0' },
    XYZ: { available: '0.00', frozen: '0.00' },
  })
  exchange.trouble({ as: 'refuse', method: 'getUserAssets' })
  expect(await getSpotCurrencyInfo(['btc'])).toEqual({})
})

test('the picture of a coin is found by who asks before the coins have come', async () => {
  testExchange()
  const picture = getCurrencyImage('btc')
  followCurrencyData()
  expect(await picture).toMatch(/BTC\.svg$/)
})
