import { shown } from 'platform/forTests'
import { expect, test, vi } from 'vitest'
import { signIn, testExchange } from '../../../../../exchange/forTests'
import { coinInfoMap } from '../../calls/CoinBalance'
import { hidesSmallAssets } from '../../stores/choices'
import { FinanceSpotHomeState } from './FinanceSpotHome'

test('coins are found by a part of their code, and what is looked into is not among them', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const exchange = testExchange()
  await signIn(exchange, 'shop2')
  exchange.trouble({ as: 'refuse', method: 'supportCurrencyList' })
  const page = shown(new FinanceSpotHomeState())
  const names = () => page.rows?.map(({ currencyType }) => currencyType) ?? []
  // The user's own money is there without the list of all coins, and can be moved.
  await vi.waitFor(() => expect(names()).toContain('BTC'))
  expect([page.isPart, names().includes('XRP')]).toEqual([true, false])
  expect(coinInfoMap.get('BTC')?.isCanWithdraw).toBe(true)
  expect(await page.refresh()).toBe(true)
  expect(page.coins.value?.some(({ auditFundsType }) => auditFundsType)).toBe(true)
  expect(names().filter((name) => name.endsWith('K'))).toEqual([])
  page.search.text = 'usd'
  expect(names()).toEqual(['USDT'])
  page.search.text = ''
  expect(names()).toContain('XRP')
  hidesSmallAssets().choose(true)
  expect(names()).toContain('USDT')
  expect(names()).not.toContain('XRP')

  hidesSmallAssets().choose(false)
  const before = names()
  exchange.trouble({ as: 'refuse', method: 'supportCurrencyList' })
  await page.refresh()
  expect([page.isPart, names()]).toEqual([false, before])
  page.unmount()
})
