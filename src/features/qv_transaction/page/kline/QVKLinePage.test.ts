import { shown } from 'platform/forTests'
import { FuturesPublicWebSocketService } from 'qv_common/websocket/FuturesPublicWebSocketService'
import { SpotWebSocketService } from 'qv_common/websocket/SpotWebSocketService'
import { WebSocketManager } from 'qv_common/websocket/WebSocketManager'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { KLineDataPresenterInterface, KLineFamily } from 'qv_trade_base/kline/KLineSource'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { setupClient, testExchange } from '../../../../../exchange/forTests'
import { QVKLineType } from '../../model/QVKLineType'
import { QVKLinePageState } from './QVKLinePageState'
import { QVKLineViewAreaState } from './QVKLineViewAreaState'

let exchange: Exchange
const opened: { unmount(): void }[] = []
beforeEach(async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  exchange = testExchange()
  await setupClient()
  exchange.world.clock.stop()
  // What was due before.
  exchange.run()
})
afterEach(() => {
  for (const page of opened.splice(0)) page.unmount()
  SpotWebSocketService.closeWS()
  FuturesPublicWebSocketService.closeWS()
})

const familyOf = (family: KLineFamily): KLineDataPresenterInterface =>
  QVModuleService.invoke(family === 'spot' ? 'qv_transaction' : 'qv_futures', 'getKLineDataPresenterInterface')

async function open(family: KLineFamily = 'spot') {
  const page = shown(new QVKLinePageState(await familyOf(family).open('BTC', 'USDT'), 'spot'))
  const area = shown(new QVKLineViewAreaState(page))
  opened.push(page, area)
  await vi.waitFor(() => expect(area.bars().list.length).toBeGreaterThan(900))
  return { page, area }
}

test.each(['spot', 'futures'] as const)('%s bars and prices are pushed while the socket is open', async (family) => {
  WebSocketManager.openMarketSockets()
  WebSocketManager.openFuturesPublicSocket('usdt')
  const socket = family === 'spot' ? SpotWebSocketService : FuturesPublicWebSocketService
  await vi.waitFor(() => expect(socket.isOpen).toBe(true))
  const { page, area } = await open(family)
  const { length } = area.bars().list
  const market =
    family === 'spot' ? exchange.world.marketNamed('BTC/USDT') : exchange.world.contractMarkets.get('BTC_USDT')
  for (const price of [26000, 25500]) {
    market?.set(price)
    exchange.run()
    await vi.waitFor(() => expect(Number(page.market.ticker.value?.last)).toBe(price))
    await vi.waitFor(() => expect(area.bars().list[0]?.closePrice).toBe(price))
  }
  expect(page.market.rising).toBe(false)
  expect(area.bars().list).toHaveLength(length)
})

test('what arrives late for another market or interval is shown nowhere', async () => {
  const { page, area } = await open()
  exchange.trouble({ as: 'wait', method: 'indexMarketChart', milliseconds: 100 })
  area.changeKLineType(QVKLineType.of(1, 'week'))
  const late = area.bars()
  page.show(await familyOf('spot').open('ETH', 'USDT'))
  await vi.waitFor(() => expect(late.list).not.toEqual([]))
  await vi.waitFor(() => expect(area.bars().list[0]?.closePrice).toBeLessThan(3000))
  expect(late.list[0]?.closePrice).toBeGreaterThan(20000)
  expect(area.bars()).not.toBe(late)
})
