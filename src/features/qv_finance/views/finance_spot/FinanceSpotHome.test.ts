import { shown } from 'platform/forTests'
import { expect, test, vi } from 'vitest'
import { signIn, testExchange } from '../../../../../exchange/forTests'
import { hidesSmallAssets } from '../../common/choices'
import { FinanceSpotHomeState } from './FinanceSpotHome'

test('coins are found by a part of their code, and what is looked into is not among them', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const exchange = testExchange()
  await signIn(exchange, 'shop2')
  const page = shown(new FinanceSpotHomeState())
  const names = () => page.rows?.map(({ currencyType }) => currencyType) ?? []
  await vi.waitFor(() => expect(names()).toContain('BTC'))
  expect(page.coins?.some(({ auditFundsType }) => auditFundsType)).toBe(true)
  expect(names().filter((name) => name.endsWith('K'))).toEqual([])
  page.search.text = 'usd'
  expect(names()).toEqual(['USDT'])
  page.search.text = ''
  expect(names()).toContain('XRP')
  hidesSmallAssets().choose(true)
  expect(names()).toContain('USDT')
  expect(names()).not.toContain('XRP')

  const before = page.coins
  exchange.trouble({ as: 'refuse', method: 'supportCurrencyList' })
  expect(await page.refresh()).toBe(false)
  expect(page.coins).toBe(before)
  page.unmount()
})
