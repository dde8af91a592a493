import { shown } from 'platform/forTests'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { SpotWebSocketService } from 'qv_common/websocket/SpotWebSocketService'
import { WebSocketManager } from 'qv_common/websocket/WebSocketManager'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { favourites } from 'qv_trade_base/utils/Favourites'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { signIn, testExchange } from '../../../../../exchange/forTests'
import { spotPresenter } from '../../actions/openKLinePage'
import { QVKLineType } from '../../model/QVKLineType'
import { QVTransactionProvider } from '../../stores/QVTransactionProvider'
import { KLineBars } from './KLineBars'
import { type KLineChoice, storeChanges, storedChoice } from './KLineChoice'
import { QVKLinePageState } from './QVKLinePageState'

let exchange: Exchange
const ends: (() => void)[] = []
beforeEach(async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  exchange = testExchange()
  await new QVTransactionProvider().updateMarketInfo()
  vi.useFakeTimers()
})
afterEach(async () => {
  for (const end of ends.splice(0)) end()
  SpotWebSocketService.closeWS()
  await pass()
  vi.useRealTimers()
})
const pass = (milliseconds = 300) => vi.advanceTimersByTimeAsync(milliseconds)
async function open(coin: string) {
  const page = shown(new QVKLinePageState(await spotPresenter.open(coin, 'usdt'), 'spot'))
  ends.push(() => page.unmount())
  await pass()
  return page
}
const move = async (price: number) => {
  exchange.world.marketNamed('BTC/USDT')?.set(price)
  exchange.tick(0)
  await pass(3000)
}

test.each([
  ['asked for', 60],
  ['pushed', 604800],
])('%s: price and bars of a market agree, and go on together', async (how, seconds) => {
  if (how === 'pushed') WebSocketManager.openMarketSockets()
  await pass()
  const page = await open('btc')
  const bars = new KLineBars(page.market.source, QVKLineType.ofSeconds(seconds))
  ends.push(bars.follow())
  await pass()
  const { length } = bars.list
  expect(length).toBeGreaterThan(900)
  const directions = []
  for (const price of [26000, 25500]) {
    await move(price)
    expect(bars.list[0]?.closePrice).toBe(exchange.world.marketNamed('BTC/USDT')?.last)
    expect(Number(page.market.price.last)).toBe(bars.list[0]?.closePrice)
    directions.push(page.market.rising)
  }
  expect([directions, bars.list.length]).toEqual([[true, false], length])
})

test('a kept price that cannot be read counts as none', async () => {
  for (const kept of ['{', 'null', '{"last":{}}']) {
    defaultQVCacheManager.saveData('klineOrderTicketDataCacheBTCUSDT', kept)
    const { market } = await open('btc')
    expect(Number(market.price.last)).toBeGreaterThan(0)
  }
})

test('the last choices are back the next time, also an index that was turned off', () => {
  const choose = (act: (choice: KLineChoice) => void) => {
    const choice = storedChoice()
    const end = storeChanges(choice)
    act(choice)
    end()
    const { type, masterIndexType, assistIndexType } = storedChoice()
    return [QVKLineType.serverCode(type), masterIndexType, assistIndexType]
  }
  expect(choose(() => {})).toEqual(['15min', 'ema', 'macd'])
  expect(
    choose((choice) => {
      choice.changeKLineType(QVKLineType.of(4, 'hour'))
      choice.masterIndexConfigOnTap('boll')
      choice.assistIndexConfigOnTap('rsi')
      choice.assistIndexConfigOnTap('rsi')
      expect(choice.assistIndexType).toBe('none')
    }),
  ).toEqual(['4hour', 'boll', 'rsi'])
  // An interval without a tab has no place to be stored.
  expect(choose((choice) => choice.changeKLineType(QVKLineType.of(1, 'week')))[0]).toBe('15min')
  expect(defaultQVCacheManager.getData('klineTypeSelectedTypeCache', '')).toBe('5')
})

test('a favourite is kept at the exchange, one that is refused goes out again, and 42 are the most', async () => {
  await signIn(exchange)
  const names = () => exchange.world.favourites.of('10001', 'spot').map(({ marketName }) => marketName)
  const page = await open('trx')
  const before = page.market.isFavourite
  const tap = async () => {
    void page.favoriteOnTap()
    const meanwhile = page.market.isFavourite
    await pass()
    return [meanwhile, page.market.isFavourite]
  }
  expect(before).toBe(false)
  expect(await tap()).toEqual([true, true])
  expect(names()).toContain('TRX_USDT')
  exchange.trouble({ as: 'refuse', method: 'doEditUserMarket' })
  expect(await tap()).toEqual([false, true])
  expect(await tap()).toEqual([false, false])
  const toast = vi.spyOn(CommonToast, 'show')
  favourites().futures = Array(42).fill({ marketName: 'BTC_USDT' })
  expect(await tap()).toEqual([false, false])
  expect(toast).toHaveBeenCalledOnce()
})
