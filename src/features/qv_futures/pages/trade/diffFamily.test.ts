import { shown } from 'platform/forTests'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { Localized } from 'qv_localizable/Localized'
import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { signIn, testExchange } from '../../../../../exchange/forTests'
import { decimal } from '../../../../../exchange/world/Ledger'
import { QvDiffProvider } from '../../stores/QvDiffProvider'
import { changeEntrustType, changeMarket } from './changes'
import { doOrderButtonOnTap } from './createOrder'
import { diffFamily } from './diffFamily'
import { amountInputOnChange, sliderProgressOnChange } from './input'
import { markPriceOf, profitOf, returnRateOf } from './positionFigures'
import { QVFuturesPageState } from './QVFuturesPageState'
import { closeAllPositions } from './sheets'

let exchange: Exchange
let page: QVFuturesPageState
const buy = { isLong: true, isOpen: true }

beforeEach(async () => {
  exchange = testExchange()
  Localized.changeLocale('zh')
  await signIn(exchange, 'contest')
  exchange.world.ledger.enter(userId(), 'second contract', 'USDT', 'deposit', { available: decimal('1000') })
  const market = await diffFamily.open('ETH_USDT')
  if (!market) throw new Error('There is no such market')
  page = shown(new QVFuturesPageState(market))
  await vi.waitFor(() => expect(Number(diffFamily.tradable(page, buy))).toBeGreaterThan(0))
})
afterEach(() => page.unmount())

const userId = () => QVUserInfoManager.sharedInstance.userId ?? ''
const account = () => page.market.account
async function order() {
  page.lastClickTime = 0
  await doOrderButtonOnTap(page, buy)
  await doOrderButtonOnTap(page, buy)
}

test('all that there is opens a position, for the margin that was shown', async () => {
  sliderProgressOnChange(page, 100)
  await vi.waitFor(() => expect(Number(page.market.order.keepCash)).toBeGreaterThan(900))
  await order()
  await vi.waitFor(() => expect(account().positions.rows).toHaveLength(1))
  expect(Number(account().positions.rows?.[0]?.margin)).toBeGreaterThan(900)
  await diffFamily.closeAll(page.market, account().marginMode)
  await vi.waitFor(() => expect(account().positions.rows).toEqual([]))
})

test('the margin of another amount is not shown, and a moving price does not keep the right one away', async () => {
  const write = (text: string) => {
    page.market.order.amountInputController.text = text
    amountInputOnChange(page)
  }
  const margin = () => Number(diffFamily.margin(page, buy))
  write('1000')
  await vi.waitFor(() => expect(margin()).toBeGreaterThan(45))
  exchange.trouble({ as: 'wait', method: 'order_keep_cash', milliseconds: 1500, times: 9 })
  write('5000')
  await vi.waitFor(() => expect(diffFamily.margin(page, buy)).toBe('--'))
  for (const price of [2010, 2020]) exchange.world.secondMarkets.get('ETH_USDT')?.set(price)
  await vi.waitFor(() => expect(margin()).toBeGreaterThan(240), 5000)
})

test('orders of all markets stand in the list, and all of them are cancelled', async () => {
  changeEntrustType(page, 'limit')
  for (const symbol of ['ETH_USDT', 'BTC_USDT']) {
    await changeMarket(page, symbol)
    await vi.waitFor(() => expect(Number(page.market.currentPrice)).toBeGreaterThan(0))
    await vi.waitFor(() => expect(account().isSet).toBe(true))
    page.market.order.priceInputController.text = '1000'
    page.market.order.amountInputController.text = '500'
    amountInputOnChange(page)
    await order()
  }
  await vi.waitFor(() => expect(account().orders.rows).toHaveLength(2))
  await diffFamily.cancelAll(page.market, 'all')
  await diffFamily.reload(page.market)
  expect(account().orders.rows).toEqual([])
})

test('a market that there is not, as a link may name, neither opens nor stays', async () => {
  const provider = QvDiffProvider.shareInstance
  await provider.setup()
  expect(await diffFamily.open('NONE_USDT')).toBeUndefined()
  provider.saveDefaultMarket('NONE', 'USDT')
  expect(provider.symbols).toContain((await diffFamily.open())?.symbol)
})

/** Opens a position in a market, and has an order wait there. */
function tradeIn(symbol: string, isIsolated: boolean, user = userId()): void {
  const { second, secondMarkets } = exchange.world
  const market = secondMarkets.get(symbol)
  if (!market) throw new Error(`There is no ${symbol}`)
  second.margins.setMode(second.stake(user, market), { isIsolated })
  const order = { market, isBuy: true, effect: 'open', amount: '0.01' } as const
  second.place(user, order)
  second.place(user, { ...order, price: String(market.last / 2) })
}

test('what stands in the other margin mode is listed, cancelled and closed, too', async () => {
  tradeIn('ETH_USDT', true)
  tradeIn('BTC_USDT', false)
  await page.market.renew()
  expect([account().positions.rows?.length, account().orders.rows?.length]).toEqual([2, 2])
  await diffFamily.cancelAll(page.market, 'all')
  for (const position of account().positions.rows ?? [])
    await diffFamily.close(page.market, position, { type: 'market', price: '', amount: position.amount })
  exchange.trouble({ as: 'sparse', times: 99 })
  await page.market.renew()
  expect([account().positions.rows, account().orders.rows]).toEqual([[], []])
})

test('after an unknown outcome the positions of both margin modes stay, though one of their lists fails', async () => {
  tradeIn('ETH_USDT', true)
  tradeIn('BTC_USDT', false)
  await page.market.renew()
  page.visibleFraction = 0
  account().forget()
  exchange.trouble({ as: 'status', status: 502, method: 'order_list' })
  await diffFamily.reload(page.market)
  expect(account().positions).toMatchObject({ rows: [{ mode: 'isolated' }, { mode: 'cross' }], known: undefined })
  await diffFamily.reload(page.market)
  expect(account().positions.known).toHaveLength(2)
})

test('all positions that are listed are closed, in whichever margin mode, and the question names them', async () => {
  const ask = vi.spyOn(QVCommonHintDialog, 'ask').mockResolvedValue(true)
  for (const [modes, about] of [
    [[true], '逐仓'],
    [[false], '全仓'],
    [[true, false], '全部'],
  ] as const) {
    for (const [at, isIsolated] of modes.entries()) tradeIn(['BTC_USDT', 'ETH_USDT'][at] ?? '', isIsolated)
    await page.market.renew()
    expect(account().positions.rows).toHaveLength(modes.length)
    await closeAllPositions(page)
    expect(ask.mock.lastCall?.[0].content).toContain(`${about}仓位`)
    expect(account().positions.rows).toEqual([])
    await diffFamily.cancelAll(page.market, 'all')
  }
})

test('positions are closed for who has confirmed that, all at once, and for no other user who comes meanwhile', async () => {
  const { ledger, second, secondMarkets } = exchange.world
  const held = (user: string) => [...secondMarkets.values()].flatMap((market) => second.stake(user, market).positions)
  const [me, other] = [userId(), '10003']
  ledger.enter(other, 'second contract', 'USDT', 'deposit', { available: decimal('1000') })
  for (const user of [me, other]) {
    tradeIn('ETH_USDT', true, user)
    tradeIn('BTC_USDT', false, user)
  }
  await page.market.renew()
  vi.spyOn(QVCommonHintDialog, 'ask').mockResolvedValue(true)
  exchange.trouble({ as: 'wait', method: 'close_all_order', milliseconds: 200 })
  const closed = closeAllPositions(page)
  await vi.waitFor(() => expect(held(me)).toEqual([]), { timeout: 150, interval: 5 })
  await signIn(exchange, 'sms')
  await closed
  expect(held(other)).toHaveLength(2)
})

test('a position keeps the profit that was told, and takes no price from another market', async () => {
  await vi.waitFor(() => expect(Number(page.market.tagPrice)).toBeGreaterThan(0))
  const figures = (symbol: string) => {
    const position = FuturesPositions.fromJson({ oder_id: 1, symbol, earning: '1.5', open_price: 20000, level: 10 })
    return [profitOf, markPriceOf, returnRateOf].map((figure) => figure(page.market, position))
  }
  expect(figures('BTC_USDT')).toEqual(['1.5', '--', '0.00'])
  expect(figures('ETH_USDT').slice(0, 2)).toEqual(['1.5', page.market.tagPrice])
})

test('until the digits of a market are known nothing is cut, and no position is opened', async () => {
  exchange.trouble({ as: 'status', method: 'info', times: 99 })
  QvDiffProvider.shareInstance.known = {}
  await changeMarket(page, 'BTC_USDT')
  await vi.waitFor(() => expect(account().isSet).toBe(true))
  page.market.order.amountInputController.text = '500.12345'
  amountInputOnChange(page)
  await order()
  expect(page.market.order.amountInputController.text).toBe('500.12345')
  expect(exchange.world.second.ordersOf(userId())).toEqual([])

  const { priceInputController, triggerInputController, amountInputController } = page.market.order
  const fields = [priceInputController, triggerInputController, amountInputController]
  for (const field of fields) field.text = '500.12345'
  page.market.order.isPriceInitialized = true
  QvDiffProvider.shareInstance.known = { BTC_USDT: { priceDecimal: 1, amountDecimal: 3, maxLeverage: 100 } }
  expect(fields.map(({ text }) => text)).toEqual(['500.1', '500.1', '500.1'])
})
