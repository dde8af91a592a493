import { shown } from 'platform/forTests'
import { expect, test, vi } from 'vitest'
import { signIn, testExchange, testPages } from '../../../../../exchange/forTests'
import { FinanceQuantitativeState } from './FinanceQuantitativeState'

test('bots are shown by their strategy', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const answer = testPages()
  await signIn(testExchange())
  const page = shown(new FinanceQuantitativeState())
  const markets = () => page.robots.value?.map(({ market }) => market)
  await vi.waitFor(() => expect(markets()).toEqual(['BTC/DQ', 'ETH/DQ', 'QV/DQ']))
  await vi.waitFor(() => expect(Number(page.income?.totalIncome)).toBeGreaterThan(0))
  const all = page.strategyText

  void page.chooseStrategy()
  await answer('QVActionDialog', 2)
  await vi.waitFor(() => expect(markets()).toEqual(['QV/DQ']))
  expect(page.strategyText).not.toBe(all)
  void page.chooseStrategy()
  await answer('QVActionDialog')
  expect(markets()).toEqual(['QV/DQ'])
  page.unmount()
})
