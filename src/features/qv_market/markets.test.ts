import { shown } from 'platform/forTests'
import { listOf, record } from 'platform/read'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { General } from 'qv_common/network/General'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import { futuresPrices } from 'qv_trade_base/common/futuresPrices'
import { QVSpotOptionalRequest } from 'qv_trade_base/common/QVSpotOptionalRequest'
import { spotPrices } from 'qv_trade_base/common/spotPrices'
import { QVMarketPriceModel } from 'qv_trade_base/model/QVMarketPriceModel'
import { QVTransPairsModel } from 'qv_trade_base/model/QVTransPairsModel'
import { QVTransPairsModelEx } from 'qv_trade_base/utils/database_api'
import { favourites } from 'qv_trade_base/utils/Favourites'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../exchange/exchange'
import { signIn, testExchange } from '../../../exchange/forTests'
import { OptionalList } from './pages/favourites/OptionalList'
import { QVHomeMarketRankingListState } from './pages/home/QVHomeMarketRankingListState'
import { QVMarketModulePageState } from './pages/markets/QVMarketModulePageState'
import { QVMarketSinglePageState } from './pages/markets/QVMarketSinglePage'
import { QVSearchMarketPageState } from './pages/search/QVSearchMarketPageState'
import { areasOf } from './stores/areas'
import { knownMarkets, type Rows } from './stores/knownMarkets'
import { MarketSort, type SortType, sorted } from './stores/sort'

class Trading extends QVFeatureModule {
  readonly moduleName = 'qv_transaction'
  override readonly interfaces = { getAreaList: async () => ['USDT', 'DQ'] }
}
void new Trading().setup()

const pairs = record({ transPairs: listOf(QVTransPairsModel.fromJson) })
const names = (rows: Rows = []) => rows.map((row) => `${row.currencyName}/${row.exchangeName}`).join(' ')

let exchange: Exchange
const open: { unmount(): void }[] = []
beforeEach(async () => {
  exchange = testExchange()
  vi.spyOn(CommonToast, 'show').mockImplementation(() => {})
  const reply = await General.ask('vip', 'getNewAllPairsV3', { canSearchHidden: '1' }, pairs)
  await QVTransPairsModelEx.deleteAndUpdate(reply?.transPairs ?? [])
  const end = knownMarkets().follow()
  open.push({ unmount: end })
  await vi.waitFor(() => expect(knownMarkets().spot.length).toBeGreaterThan(0))
})
afterEach(() => {
  for (const page of open.splice(0)) page.unmount()
})
function seen<Page extends Parameters<typeof shown>[0]>(page: Page): Page {
  open.push(page)
  return shown(page)
}

test('an area lists its open markets; a search finds the hidden ones, too', () => {
  expect(areasOf('spot').map(({ name }) => name)).toEqual(['USDT', 'DQ'])
  expect(names(areasOf('spot')[0]?.rows)).not.toContain('LTC')
  const search = seen(new QVSearchMarketPageState())
  for (const typed of ['ltc', 'LTC/us']) {
    search.input.text = typed
    expect(names(search.results)).toBe('LTC/USDT')
  }
})

test('zones and favourites keep the order they came in, also with a market that is gone', () => {
  const zones = [{ name: 'Old', maretList: ['XRP_USDT', 'GONE_DQ', 'nonsense', 'btc_usdt'] }]
  expect(names(areasOf('zones', zones)[0]?.rows)).toBe('XRP/USDT GONE/DQ BTC/USDT')
})

const price = (coin: string, last: string, riseRate = '', turnoverUsd = '') => {
  const symbol = `tnx${coin}sort`
  spotPrices().take([{ symbol, last, riseRate, turnoverUsd }])
  return QVMarketPriceModel.of({ symbol, currencyName: coin })
}
test.each<[SortType, string, string]>([
  ['name', 'A B C E D', 'E C B A D'],
  ['price', 'C A B E D', 'E B A C D'],
  ['riseRate', 'B A C E D', 'C A B E D'],
  // What is not known comes last in both directions, and what has no price after that.
  ['turnover', 'E C A B D', 'A C E B D'],
])('sorted by %s: %s, the other way %s', (type, down, up) => {
  const rows = [
    price('C', '100', '-3', '20'),
    price('D', ''),
    price('A', '9.5', '0', '3'),
    price('B', '9.05', '12'),
    price('E', '1e-7', '', '100'),
  ]
  const sort = new MarketSort()
  const coins = () => sorted(rows, sort).map(({ currencyName }) => currencyName)
  sort.change(type, 'down')
  expect(coins()).toEqual(down.split(' '))
  sort.change(type, 'up')
  expect(coins()).toEqual(up.split(' '))
  sort.change(type, 'none')
  expect(coins()).toEqual(['C', 'D', 'A', 'B', 'E'])
})

test('the editor keeps its order beside what changes elsewhere, and deletes what is ticked', async () => {
  await signIn(exchange)
  await QVSpotOptionalRequest.requestMarketOptionalList()
  const stored = () => favourites().spot?.map(({ marketName }) => marketName)
  await vi.waitFor(() => expect(stored()).toEqual(['BTC_USDT', 'QV_DQ', 'ETH_USDT']))
  const list = new OptionalList('spot')
  list.move(0, 2)
  expect(names(list.rows)).toBe('QV/DQ ETH/USDT BTC/USDT')
  exchange.world.favourites.remove('10001', 'spot', 'ETH_USDT')
  exchange.world.favourites.add('10001', 'spot', 'XRP_USDT')
  await QVSpotOptionalRequest.requestMarketOptionalList()
  await vi.waitFor(() => expect(names(list.rows)).toBe('QV/DQ BTC/USDT XRP/USDT'))
  await list.save()
  await vi.waitFor(() => expect(stored()).toEqual(['QV_DQ', 'BTC_USDT', 'XRP_USDT']))

  list.tick('tnxbtcusdt')
  exchange.trouble({ as: 'refuse', method: 'doEditUserMarket' })
  await list.deleteTicked()
  expect(list.ticked.size).toBe(1)
  await list.deleteTicked()
  await vi.waitFor(() => expect(names(list.rows)).toBe('QV/DQ XRP/USDT'))
  expect(list.ticked.size).toBe(0)
})

test('favourites that did not come are asked for again, and are not none', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  exchange.trouble({ as: 'status', method: 'getMarketList' })
  await signIn(exchange, 'sms')
  vi.useFakeTimers()
  open.push({ unmount: () => vi.useRealTimers() })
  const module = seen(new QVMarketModulePageState('optional'))
  const spot = () => module.areas[0]?.rows
  await vi.advanceTimersByTimeAsync(4000)
  expect(spot()).toBeUndefined()
  await vi.advanceTimersByTimeAsync(2000)
  expect(spot()).toEqual([])
})

test('a list stays that of its area, wherever the area stands', () => {
  const list = seen(new QVMarketSinglePageState(seen(new QVMarketModulePageState('spot')), 'DQ'))
  expect(names(list.rows)).toContain('QV/DQ')
  knownMarkets().areaNames = ['DQ', 'USDT']
  expect(names(list.rows)).toContain('QV/DQ')
})

test('the price of a contract is never kept as that of the spot market with its coins', async () => {
  await signIn(exchange)
  const module = seen(new QVMarketModulePageState('optional'))
  const lists = (['spot', 'futures'] as const).map((type) => seen(new QVMarketSinglePageState(module, type)))
  await vi.waitFor(() => expect(lists.map(({ rows }) => rows?.length)).toEqual([3, 1]))
  spotPrices().take([{ symbol: 'tnxbtcusdt', last: '25000' }])
  futuresPrices().take([{ symbol: 'BTC_USDT', last: '26000' }])
  for (const list of lists) list.visibleFraction = 0
  await Promise.resolve()
  const kept = ['spot', 'futures'].map((name) => defaultQVCacheManager.getData(`marketSpotPageNameCache${name}`))
  expect(kept).toEqual([expect.stringContaining('"c":"BTC"'), ''])
})

test('the home tab begins with the markets and prices that it showed last', async () => {
  const first = seen(new QVHomeMarketRankingListState())
  expect(first.rows).toBeUndefined()
  await vi.waitFor(() => expect(spotPrices().of('tnxethusdt').last).not.toBe('--'))
  const shownLast = names(first.rows)
  first.visibleFraction = 0
  await Promise.resolve()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  exchange.trouble({ as: 'status', status: 500, times: 100 })
  expect(names(seen(new QVHomeMarketRankingListState()).rows)).toBe(shownLast)
})
