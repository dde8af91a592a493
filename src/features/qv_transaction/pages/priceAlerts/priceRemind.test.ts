import { shown } from 'platform/forTests'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { Localized } from 'qv_localizable/Localized'
import { spotPrices } from 'qv_trade_base/common/spotPrices'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { signIn, testExchange } from '../../../../../exchange/forTests'
import { createReminder } from '../../calls/priceAlerts'
import { PriceRemindPageState } from './PriceRemindPage'
import { RemindRecordPageState, SORT_TYPE } from './RemindRecordPage'

let exchange: Exchange
const open: { unmount(): void }[] = []
beforeEach(async () => {
  exchange = testExchange()
  Localized.changeLocale('en')
  await signIn(exchange)
})
afterEach(() => {
  for (const page of open.splice(0)) page.unmount()
})

const remind = (market: string, price: string, dir?: string) =>
  createReminder({ marketName: market, warnPrice: price, noticeType: '2', dir, frequency: '0' })

test('an alert waits for a rise or a fall, as the price stood when it was typed', async () => {
  exchange.world.marketNamed('BTC/USDT').set(26000)
  const page = shown(new PriceRemindPageState({ currency: 'btc', exchange: 'usdt' }))
  open.push(page)
  await vi.waitFor(() => expect(Number(page.ticker.last)).toBe(26000))
  const typed = ['26000.01', '26000', '', 'x', '26001', '26001x', '25999'].map((text) => {
    page.priceController.text = text
    return page.isPriceUp
  })
  expect(typed).toEqual([true, false, undefined, undefined, true, true, false])
  spotPrices().take([{ symbol: 'tnxbtcusdt', last: '25000' }])
  expect(page.isPriceUp).toBe(false)

  await page.create()
  expect([page.priceController.text, page.isPriceUp]).toEqual(['', undefined])
  expect(page.reminders.value).toMatchObject([{ marketName: 'BTC/USDT', warnPrice: '25999', dir: 0, noticeType: 1 }])
  await page.create()
  expect(page.reminders.value).toHaveLength(1)
})

test('an alert whose creation was not answered is looked for, and not given up', async () => {
  const page = shown(new PriceRemindPageState({ currency: 'btc', exchange: 'usdt' }))
  open.push(page)
  const said = vi.spyOn(CommonToast, 'show').mockImplementation(() => {})
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const { fetch } = globalThis
  vi.stubGlobal('fetch', async (path: string, init?: RequestInit) => {
    const answer = await fetch(path, init)
    if (path.endsWith('setPriceWarns')) throw new TypeError('The connection broke')
    return answer
  })
  page.priceController.text = '30000'
  await page.create()
  expect(said.mock.calls.flat()[0]).toContain('may have been created')
  expect(page.reminders.value).toMatchObject([{ warnPrice: '30000' }])
})

test('all alerts stand in the order chosen last, whatever answer comes last', async () => {
  for (const [market, price] of [
    ['ETH/USDT', '1'],
    ['BTC/USDT', '3'],
    ['XRP/USDT', '2'],
  ] as const)
    await remind(market, price, '0')
  const page = shown(new RemindRecordPageState())
  open.push(page)
  const prices = () => page.reminders.value?.map(({ warnPrice }) => warnPrice).join('')
  await vi.waitFor(() => expect(prices()).toBe('132'))

  exchange.trouble({ as: 'wait', method: 'getPriceWarnsPage', milliseconds: 50 })
  page.sort(SORT_TYPE.MARKET, 'down')
  const late = page.reminders
  await Promise.resolve()
  page.sort(SORT_TYPE.PRICE, 'up')
  expect([page.stateOf(SORT_TYPE.MARKET), page.stateOf(SORT_TYPE.PRICE)]).toEqual(['none', 'up'])
  await vi.waitFor(() => expect(prices()).toBe('123'))
  await vi.waitFor(() => expect(late.value?.[0]?.marketName).toBe('XRP/USDT'))
  expect(prices()).toBe('123')
})
