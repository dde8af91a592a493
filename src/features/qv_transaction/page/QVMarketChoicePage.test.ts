import { shown } from 'platform/forTests'
import { spotPrices } from 'qv_trade_base/common/spotPrices'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../exchange/exchange'
import { signIn, testExchange } from '../../../../exchange/forTests'
import { QVTransactionProvider } from '../common/QVTransactionProvider'
import { QVMarketChoicePageState } from './QVMarketChoicePageState'
import { type MarketSource, QVMarketListPageState } from './QVMarketListPage'

let exchange: Exchange
const open: { unmount(): void }[] = []
beforeEach(async () => {
  exchange = testExchange()
  await new QVTransactionProvider().requestTransPair()
})
afterEach(() => {
  for (const page of open.splice(0)) page.unmount()
})

async function picker(category: 'spot' | 'lever' = 'spot') {
  const page = shown(new QVMarketChoicePageState(category))
  open.push(page)
  await vi.waitFor(() => expect(page.markets).toBeDefined())
  return page
}
function listOf(source: MarketSource) {
  const list = new QVMarketListPageState(source)
  list.wasFullyVisible = true
  open.push(list)
  return shown(list)
}
const names = ({ rows }: MarketSource) => rows()?.map((row) => `${row.currencyName}/${row.exchangeName}`)

test('opens on the first area, and a search looks at both coins of all markets', async () => {
  const page = await picker('lever')
  expect([page.areas, page.tabs.index]).toEqual([['USDT', 'DQ'], 1])
  expect(names(page.areaSource('DQ'))).toEqual(['QV/DQ', 'BTC/DQ', 'ETH/DQ'])
  page.searchInputController.text = 'qV'
  expect(names(page.searchSource)).toEqual(['QV/DQ', 'QV/USDT'])
  page.searchInputController.text = '_'
  expect(names(page.searchSource)).toEqual([])
})

test('the favourites are those of the signed-in user, in their order', async () => {
  const page = await picker()
  listOf(page.favouritesSource)
  await vi.waitFor(() => expect(names(page.favouritesSource)).toEqual([]))
  await signIn(exchange)
  await page.favouritesSource.load?.()
  const wanted = exchange.world.favourites.of('10001', 'spot').map(({ marketName }) => marketName.replace('_', '/'))
  expect(wanted.length).toBeGreaterThan(1)
  await vi.waitFor(() => expect(names(page.favouritesSource)).toEqual(wanted))
})

test('a list has live prices while it is seen', async () => {
  exchange.world.marketNamed('BTC/USDT').set(26000)
  listOf((await picker()).areaSource('USDT'))
  await vi.waitFor(() => expect(Number(spotPrices().of('tnxbtcusdt').last)).toBe(26000))
})
