import { shown } from 'platform/forTests'
import { spotPrices } from 'qv_trade_base/common/spotPrices'
import type { TransactionCategory } from 'qv_trade_base/const/constant'
import type { MarketList } from 'qv_trade_base/widgets/MarketChoice'
import { MarketPickerState } from 'qv_trade_base/widgets/MarketPicker'
import { MarketPickerListState } from 'qv_trade_base/widgets/MarketPickerList'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { signIn, testExchange } from '../../../../../exchange/forTests'
import { LocalData, QVTransactionProvider } from '../../stores/QVTransactionProvider'
import { spotMarketChoice } from './spotMarketChoice'

let exchange: Exchange
beforeEach(async () => {
  exchange = testExchange()
  await new QVTransactionProvider().requestTransPair()
})

async function choice(category: TransactionCategory = 'spot') {
  const choice = spotMarketChoice(category, () => {})
  await choice.load?.()
  return { ...choice, favourites: choice.lists[0] as MarketList, areas: choice.lists.slice(1) }
}
const names = (rows: ReturnType<MarketList['rows']>) =>
  rows?.map(({ currencyName, exchangeName }) => `${currencyName}/${exchangeName}`)

test('opens on the first area, and a search looks at both coins of all markets', async () => {
  const { areas, first, search } = await choice('lever')
  expect([areas.map(({ title }) => title), first]).toEqual([['USDT', 'DQ'], 1])
  expect(names(areas[1]?.rows())).toEqual(['QV/DQ', 'BTC/DQ', 'ETH/DQ'])
  expect(names(search('qV '))).toEqual(['QV/DQ', 'QV/USDT'])
  expect(names(search('_'))).toEqual([])
})

test('the favourites are those of the signed-in user, in their order', async () => {
  const { favourites } = await choice()
  await vi.waitFor(() => expect(names(favourites.rows())).toEqual([]))
  await signIn(exchange)
  await favourites.load?.()
  const wanted = exchange.world.favourites.of('10001', 'spot').map(({ marketName }) => marketName.replace('_', '/'))
  expect(wanted.length).toBeGreaterThan(1)
  await vi.waitFor(() => expect(names(favourites.rows())).toEqual(wanted))
})

test.each(['', 'btc'])('areas that arrive while the picker is open get their tabs (typed: "%s")', async (typed) => {
  const areas = LocalData.getTransArea()
  LocalData.saveTransArea([])
  const offered = spotMarketChoice('spot', () => {})
  const picker = shown(new MarketPickerState(offered))
  picker.searchInputController.text = typed
  expect([offered.lists.length, picker.tabs.index]).toEqual([1, 0])
  LocalData.saveTransArea(areas)
  await offered.load?.()
  expect([offered.lists.length, picker.tabs.index]).toEqual([1 + areas.length, typed ? 0 : 1])
  picker.unmount()
})

test('a list has live prices while it is seen', async () => {
  exchange.world.marketNamed('BTC/USDT').set(26000)
  const offered = await choice()
  const list = new MarketPickerListState({ choice: offered, list: offered.areas[0] as MarketList })
  list.wasFullyVisible = true
  shown(list)
  await vi.waitFor(() => expect(Number(spotPrices().of('tnxbtcusdt').last)).toBe(26000))
  list.unmount()
})
