import { shown } from 'platform/forTests'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { moneyMoves } from 'qv_common/network/moneyMoves'
import { FuturesPrivateWebSocketService } from 'qv_common/websocket/FuturesPrivateWebSocketService'
import { FuturesPublicWebSocketService } from 'qv_common/websocket/FuturesPublicWebSocketService'
import { WebSocketManager } from 'qv_common/websocket/WebSocketManager'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { overlay } from 'qv_common/widgets/overlay'
import { Localized } from 'qv_localizable/Localized'
import { homeTabs } from 'qv_module_service/homeTabs'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { signIn, testExchange, testPages } from '../../../../../exchange/forTests'
import { decimal } from '../../../../../exchange/world/Ledger'
import { openFuturesMarket } from '../../actions/futuresMarkets'
import { tables } from '../../calls/FuturesConfigRemoteService'
import { FuturesSettingRemoteService } from '../../calls/FuturesSettingRemoteService'
import { QvFutures } from '../../QvFutures'
import { QvFuturesProvider } from '../../stores/QvFuturesProvider'
import { changeEntrustType, changeMarket, changeTradeType } from './changes'
import { doOrderButtonOnTap } from './createOrder'
import { futuresFamily } from './futuresFamily'
import { amountInputOnChange, changeUnit, sliderProgressOnChange } from './input'
import { amountLimit, maxClosePosition, maxOpenPosition, openMargin } from './limits'
import { QVFuturesPageState } from './QVFuturesPageState'
import { cancelAllOrders } from './taps'

let exchange: Exchange
let page: QVFuturesPageState
const long = { isLong: true, isOpen: true }
const short = { isLong: false, isOpen: true }

beforeEach(async () => {
  exchange = testExchange()
  Localized.changeLocale('zh')
  await signIn(exchange, 'contest')
  const { ledger } = exchange.world
  ledger.enter(userId(), 'futures 1', 'USDT', 'deposit', { available: decimal('50000') })
  for (const load of Object.values(tables)) expect(await load()).toBe(true)
  await open()
})
afterEach(() => {
  page.unmount()
  FuturesPublicWebSocketService.closeWS()
  FuturesPrivateWebSocketService.closeWS()
  QVNavigator.routes = []
  vi.unstubAllGlobals()
})
async function open(symbol = 'ETH_USDT') {
  page?.unmount()
  const market = await futuresFamily.open(symbol)
  if (!market) throw new Error(`There is no ${symbol}`)
  page = shown(new QVFuturesPageState(market))
  page.lastClickTime = 0
  await vi.waitFor(() => expect(maxOpenPosition(page, false)).toMatch(/^\d/))
}
const userId = () => QVUserInfoManager.sharedInstance.userId ?? ''
const orders = () => exchange.world.futures.ordersOf(userId())
const amount = () => page.market.order.amountInputController.text
const size = () => Number(page.market.account.positions.rows?.find(({ side }) => side === '1')?.amount ?? 0)
const write = (text: string) => {
  page.market.order.amountInputController.text = text
  amountInputOnChange(page)
}
const price = (value: number) => {
  const market = exchange.world.contractMarkets.get('ETH_USDT')
  if (!market) return
  market.set(value)
  exchange.world.followContract(market)
  exchange.run()
}
/** Both taps on a button. */
async function order(button = long) {
  await doOrderButtonOnTap(page, button)
  await doOrderButtonOnTap(page, button)
  page.lastClickTime = 0
}

test('amount, slider and unit follow one another within what can be opened', () => {
  sliderProgressOnChange(page, 50)
  const half = Number(amount())
  expect(half / Number(amountLimit(page))).toBeCloseTo(0.5, 3)
  expect(Number(openMargin(page, long).total) / (half / 20)).toBeCloseTo(1, 1)
  changeUnit(page, true)
  expect(Number(amount()) / (half / Number(page.market.currentPrice))).toBeCloseTo(1, 3)
  write('999999')
  expect(page.market.order.sliderValue).toBe(100)
  expect(amount()).toBe(amountLimit(page))
})

test('the first tap asks, the second opens a position, and the sockets tell what becomes of it', async () => {
  WebSocketManager.openFuturesPublicSocket('usdt')
  WebSocketManager.openFuturesPrivateSocket('usdt')
  await vi.waitFor(() => expect(FuturesPrivateWebSocketService.isOpen).toBe(true))
  write('2000')
  await doOrderButtonOnTap(page, short)
  await doOrderButtonOnTap(page, long)
  expect(orders()).toEqual([])
  await doOrderButtonOnTap(page, long)
  await vi.waitFor(() => expect(size()).toBeCloseTo(1, 1))
  expect(amount()).toBe('')

  // Another order within three seconds was not meant.
  write('2000')
  await doOrderButtonOnTap(page, long)
  await doOrderButtonOnTap(page, long)
  expect(orders()).toHaveLength(1)
  // Unless the phone's clock has been set back since.
  page.lastClickTime = Date.now() + 3600_000
  await doOrderButtonOnTap(page, long)
  expect(orders()).toHaveLength(2)
  price(2100)
  await vi.waitFor(() => expect(page.market.tagPrice).toMatch(/^2[01]\d\d/))
})

test('an order is confirmed in our words when the exchange has none', async () => {
  const toast = vi.spyOn(CommonToast, 'show')
  write('2000')
  await doOrderButtonOnTap(page, long)
  const { fetch } = globalThis
  vi.stubGlobal('fetch', async (path: string, init: RequestInit) =>
    path.endsWith('/order') ? Response.json({ code: '10000', desc: null }) : fetch(path, init),
  )
  await doOrderButtonOnTap(page, long)
  expect(toast).toHaveBeenLastCalledWith('委托已提交')
})

/** Opens the private socket. What it tells goes through `change`; nothing is kept back. */
async function listen(change: (frame: string) => string | undefined): Promise<void> {
  const { connect } = exchange
  const changed = (send: (frame: string) => void) => (frame: unknown) => {
    const told = change(String(frame))
    if (told) send(told)
  }
  exchange.connect = (path, send, end) => connect(path, changed(send), end)
  WebSocketManager.openFuturesPrivateSocket('usdt')
  await vi.waitFor(() => expect(FuturesPrivateWebSocketService.isOpen).toBe(true))
}

test('an order is told by the coins of its market, however they are joined', async () => {
  await listen((frame) => frame.replace('"marketName":"ETH_USDT"', '"marketName":"ETH-USDT"'))
  const market = exchange.world.contractMarkets.get('ETH_USDT')
  if (!market) throw new Error('There is no ETH_USDT')
  await vi.waitFor(() => expect(page.market.account.orders.rows).toEqual([]))
  exchange.trouble({ as: 'status', method: 'getUndoneOrders', times: 99 })
  exchange.world.futures.place(userId(), { market, isBuy: true, effect: 'open', amount: '0.1', price: '1500' })
  exchange.run()
  await vi.waitFor(() => expect(page.market.account.orders.rows).toHaveLength(1))
})

test('a liquidated position leaves the list while the private socket says nothing', async () => {
  write('2000')
  await order()
  await vi.waitFor(() => expect(size()).toBeCloseTo(1, 1))
  vi.useFakeTimers()
  let isSilent = false
  await listen((frame) => (isSilent ? undefined : frame))
  isSilent = true
  // Then it counts as silent.
  await vi.advanceTimersByTimeAsync(12_000)
  const body = JSON.stringify({ name: 'contest', market: 'ETH_USDT' })
  expect((await exchange.http.request('/control/liquidate', { method: 'POST', body })).ok).toBe(true)
  await vi.advanceTimersByTimeAsync(4000)
  vi.useRealTimers()
  expect(page.market.account.positions.rows).toEqual([])
})

test('all that can be opened is accepted, and all of a position is closed, whatever the price does', async () => {
  const most = Number(maxOpenPosition(page, false))
  sliderProgressOnChange(page, 100)
  await order()
  await vi.waitFor(() => expect(size()).toBeGreaterThan(most * 0.98))
  changeTradeType(page, false)
  expect(Number(maxClosePosition(page.market, false))).toBe(size())
  sliderProgressOnChange(page, 100)
  // What is written is its value.
  price(Number(page.market.currentPrice) * 1.05)
  await order({ isLong: false, isOpen: false })
  await vi.waitFor(() => expect(page.market.account.positions.rows).toEqual([]))
})

test('a position is closed to its last digit, which may be finer than what the form opens', async () => {
  exchange.world.ledger.enter(userId(), 'futures 2', 'DQ', 'deposit', { available: decimal('50000') })
  await open('BTC_DQ')
  const market = exchange.world.contractMarkets.get('BTC_DQ')
  if (!market) throw new Error('There is no BTC_DQ')
  exchange.world.futures.place(userId(), { market, isBuy: true, effect: 'open', amount: '0.12' })
  exchange.run()
  await page.market.renew()
  changeTradeType(page, false)
  changeUnit(page, true)
  changeEntrustType(page, 'limit')
  page.market.order.priceInputController.text = '300000'
  write('0.005')
  await order({ isLong: false, isOpen: false })
  changeEntrustType(page, 'market')
  sliderProgressOnChange(page, 100)
  expect(amount()).toBe('0.115')
  await order({ isLong: false, isOpen: false })
  expect(orders().map((one) => String(one.amount))).toEqual(['0.115', '0.005', '0.12'])
})

test('each side trades what it can, and the box shows that before it is confirmed', async () => {
  write('2000')
  await order()
  await vi.waitFor(() => expect(size()).toBeCloseTo(1, 1))
  write('6000')
  await order(short)
  await vi.waitFor(() => expect(page.market.account.positions.rows).toHaveLength(2))
  changeTradeType(page, false)
  changeUnit(page, true)
  write('3')
  await doOrderButtonOnTap(page, { isLong: false, isOpen: false })
  expect(Number(amount())).toBe(size())
})

test('in one-way mode an order first undoes the opposite position, or does nothing else', async () => {
  const { market } = page
  expect(await FuturesSettingRemoteService.setPositionsMode(market.area, market.info.id, '1')).toBe(true)
  await futuresFamily.reload(market)
  expect(page.buttons).toEqual([long])
  const held = () => Number(market.account.positions.rows?.[0]?.amount ?? 0)
  sliderProgressOnChange(page, 50)
  await order()
  await vi.waitFor(() => expect(held()).toBeGreaterThan(200))
  const opened = held()

  changeTradeType(page, false)
  page.onlyReduce = true
  write('999999999')
  expect(Number(maxClosePosition(market, false))).toBe(opened)
  changeUnit(page, true)
  write('10')
  await order(short)
  await vi.waitFor(() => expect(held()).toBeCloseTo(opened - 10, 6))

  page.onlyReduce = false
  sliderProgressOnChange(page, 100)
  expect(Number(amount())).toBeGreaterThan(opened * 1.9)
  await order(short)
  await vi.waitFor(() => expect(held()).toBeLessThan(-opened / 2))
  page.onlyReduce = true
  const toast = vi.spyOn(CommonToast, 'show')
  write('1')
  await order(short)
  expect(toast.mock.lastCall?.[0]).toContain('不存在反向仓位')
})

test('a limit order waits, and another market or user brings other objects', async () => {
  changeEntrustType(page, 'limit')
  page.market.order.priceInputController.text = '1500'
  write('3000')
  await order()
  await vi.waitFor(() => expect(page.market.account.orders.rows).toHaveLength(1))
  const old = page.market
  await changeMarket(page, 'BTC_USDT')
  expect(page.market).not.toBe(old)
  await vi.waitFor(() => expect(page.market.account.orders.rows).toEqual([]))
  await QVUserInfoManager.sharedInstance.logout()
  await vi.waitFor(() => expect(page.market.account.exchangeAvailable).toBe('--'))
})

test('an order that waits for its second tap does not pass to another user', async () => {
  write('2000')
  await doOrderButtonOnTap(page, long)
  expect(page.market.order.armed).toBe('open_long')
  await signIn(exchange, 'sms')
  await vi.waitFor(() => expect(page.market.account.isSet).toBe(true))
  expect([amount(), page.market.order.armed]).toEqual(['', undefined])
  await doOrderButtonOnTap(page, long)
  expect(orders()).toEqual([])
})

test('a leverage that was changed elsewhere is shown before an order goes out with it', async () => {
  write('2000')
  await doOrderButtonOnTap(page, long)
  const market = exchange.world.contractMarkets.get('ETH_USDT')
  if (market) exchange.world.futures.margins.setLeverage(exchange.world.futures.stake(userId(), market), 50)
  const toast = vi.spyOn(CommonToast, 'show')
  await doOrderButtonOnTap(page, long)
  expect([page.market.account.leverage, orders().length]).toEqual([50, 0])
  expect(toast.mock.lastCall?.[0]).toContain('请核对')
  await order()
  expect(orders()).toHaveLength(1)
})

/** Leaves the page for another tab. */
function leave(): void {
  homeTabs.chosen = 'home'
  page.visibleFraction = 0
}

/** Another one signs in once the order is on its way. */
async function leaveLater(): Promise<void> {
  const me = userId()
  exchange.trouble({ as: 'wait', method: 'order', milliseconds: 100 })
  await vi.waitFor(() => expect(exchange.world.futures.ordersOf(me)).toHaveLength(1), { interval: 5 })
  await signIn(exchange, 'full')
}

test.each([
  ['goes to another tab', 1, leave, true],
  ['sees another market', 1, () => changeMarket(page, 'BTC_USDT'), true],
  ['chooses the other side', 1, () => changeTradeType(page, false), true],
  ['leaves the device to another one', 0, () => signIn(exchange, 'full'), false],
  ['does so when it is on its way', 1, leaveLater, false],
])(
  'what a user has confirmed, who then %s, goes out as it stood or not at all, and they alone hear of it',
  async (_, count, go, hears) => {
    homeTabs.chosen = 'trans'
    const me = userId()
    const moves = moneyMoves.count
    write('2000')
    await doOrderButtonOnTap(page, long)
    const others = exchange.world.futures.ordersOf('10001').length
    exchange.trouble({ as: 'wait', method: 'get', milliseconds: 100 })
    const toast = vi.spyOn(CommonToast, 'show').mockClear()
    const confirmed = doOrderButtonOnTap(page, long)
    await go()
    await confirmed
    expect(exchange.world.futures.ordersOf(me).map(({ market, isBuy }) => [market.symbol, isBuy])).toEqual(
      count ? [['ETH_USDT', true]] : [],
    )
    expect(exchange.world.futures.ordersOf('10001')).toHaveLength(others)
    expect(toast.mock.calls).toEqual(hears ? [[expect.stringContaining('委托')]] : [])
    expect(moneyMoves.count - moves).toBe(count)
  },
)

test('a confirmed order holds no page that its user has gone to, and does not go out after the phone has slept', async () => {
  homeTabs.chosen = 'trans'
  write('2000')
  await doOrderButtonOnTap(page, long)
  exchange.trouble({ as: 'wait', method: 'get', milliseconds: 50 })
  exchange.trouble({ as: 'wait', method: 'order', milliseconds: 100 })
  const confirmed = doOrderButtonOnTap(page, long)
  leave()
  await vi.waitFor(() => expect(orders()).toHaveLength(1), { interval: 5 })
  expect([overlay.isBusy, page.taps.isHeld]).toEqual([false, true])
  homeTabs.chosen = 'trans'
  await confirmed

  page.visibleFraction = 1
  page.lastClickTime = 0
  write('2000')
  await doOrderButtonOnTap(page, long)
  exchange.trouble({ as: 'wait', method: 'get', milliseconds: 50 })
  const late = doOrderButtonOnTap(page, long)
  const woken = Date.now() + 3_600_000
  vi.spyOn(Date, 'now').mockReturnValue(woken)
  await late
  expect(orders()).toHaveLength(1)
})

test('orders that wait in another market change nothing of what can be bought here', async () => {
  const { contractMarkets, futures } = exchange.world
  for (const symbol of ['ETH_USDT', 'BTC_USDT']) {
    const market = contractMarkets.get(symbol)
    if (market) futures.margins.setMode(futures.stake(userId(), market), { isOneWay: true })
  }
  const bitcoin = contractMarkets.get('BTC_USDT')
  if (bitcoin)
    futures.place(userId(), {
      market: bitcoin,
      isBuy: true,
      effect: 'move',
      amount: '20',
      price: `${bitcoin.last / 2}`,
    })
  await futuresFamily.reload(page.market)
  const { exchangeAvailable, leverage } = page.market.account
  expect(Number(exchangeAvailable)).toBeLessThan(40000)
  for (const isShort of [false, true])
    expect(Number(maxOpenPosition(page, isShort)) * Number(page.market.currentPrice)).toBeLessThanOrEqual(
      Number(exchangeAvailable) * leverage * 1.001,
    )
})

test('a market shows how it was left until the exchange answers, and reckons with nothing of that', async () => {
  const { currentPrice, tagPrice, account } = page.market
  page.visibleFraction = 0
  await vi.waitFor(async () => expect((await futuresFamily.open('ETH_USDT'))?.before?.price).toBe(currentPrice))
  const again = await futuresFamily.open('ETH_USDT')
  expect(again?.before?.tagPrice).toBe(tagPrice)
  expect(again?.before?.book?.asks.length).toBeGreaterThan(5)
  expect(again?.account.before.exchangeAvailable).toBe(account.exchangeAvailable)
  expect([again?.tagPrice, again?.account.exchangeAvailable]).toEqual(['--', '--'])
  await signIn(exchange, 'sms')
  expect((await futuresFamily.open('ETH_USDT'))?.account.before.exchangeAvailable).toBe('--')
})

test('the page keeps its area until a market of another one is traded, and finds the way back', async () => {
  await openFuturesMarket('ETH', 'DQ')
  expect((await futuresFamily.open())?.areaType).toBe('U')
  const contest = await openFuturesMarket('ETH', 'USDT', '1')
  contest.trade?.('buy', 'futures')
  await vi.waitFor(() => expect(page.market.areaType).toBe('competition'))
  await changeMarket(page, 'BTC_USDT')
  expect([page.market.areaType, page.areaTypeList]).toEqual(['competition', ['U', 'competition']])
  await changeMarket(page, undefined, 'U')
  expect([page.market.areaType, page.market.symbol]).toEqual(['U', 'ETH_USDT'])
  // The same market again begins anew.
  page.market.order.amountInputController.text = '2000'
  await changeMarket(page, 'ETH_USDT')
  expect(amount()).toBe('')
})

test('a link opens its market, and one that there is not leaves the last one', async () => {
  page.unmount()
  const follow = async (currency: string) => {
    await new QvFutures().pages.FuturesPage({ currency, exchange: 'USDT' })
    return [(await futuresFamily.open())?.symbol, QvFuturesProvider.shareInstance.defaultMarket('U')]
  }
  expect(await follow('NONE')).toEqual(['ETH_USDT', 'ETH_USDT'])
  expect(await follow('btc')).toEqual(['BTC_USDT', 'BTC_USDT'])
})

test('without the frozen amounts it is still known what can be opened', async () => {
  exchange.trouble({ as: 'status', method: 'getFreeze', times: 99 })
  await open('BTC_USDT')
  expect(Number(maxOpenPosition(page, false))).toBeGreaterThan(0)
})

test('who turns away from the terms is asked again before they order anything', async () => {
  const user = exchange.world.people.find('sms@example.com')
  if (user) user.agreesToContracts = false
  const closeDialog = testPages()
  await signIn(exchange, 'sms')
  await closeDialog('QVCommonHintDialog')
  await futuresFamily.reload(page.market)
  write('2000')
  const tapped = doOrderButtonOnTap(page, long)
  await closeDialog('QVCommonHintDialog')
  await tapped
  expect(page.market.order.armed).toBeUndefined()
  const again = doOrderButtonOnTap(page, long)
  await closeDialog('QVCommonHintDialog', true)
  await closeDialog('FuturesGuideDialog')
  await again
  expect(page.market.order.armed).toBe('open_long')
})

test('what is not known limits nothing, and is not sent', async () => {
  const { account } = page.market
  exchange.trouble({ as: 'status', status: 502, method: 'get', times: 9 })
  account.isSet = false
  account.nominalValue = undefined
  write('99999999')
  expect(amount()).toBe('99999999')
  const toast = vi.spyOn(CommonToast, 'show')
  await order()
  expect(toast).toHaveBeenCalled()
  expect(orders()).toEqual([])
})

test('an order without an answer is never sent again by itself', async () => {
  exchange.trouble({ as: 'status', status: 502, method: 'order' })
  write('2000')
  for (const method of ['balance', 'getPositions', 'getUndoneOrders'])
    exchange.trouble({ as: 'wait', method, milliseconds: 500, times: 9 })
  await order()
  expect(QVNavigator.stack.at(-1)?.options.name).toBe('QVCommonHintDialog')
  expect(amount()).toBe('')
  // Nor does an old "0" invite a second one.
  const { account } = page.market
  const known = () => [account.positions.rows, account.orders.rows, account.exchangeAvailable]
  expect([...known(), account.before.exchangeAvailable]).toEqual([undefined, undefined, '--', '--'])
  await doOrderButtonOnTap(page, long)
  expect(orders()).toEqual([])
  await vi.waitFor(() => expect(known()).toEqual([[], [], expect.stringMatching(/^\d/)]))
})

test('positions can be closed at once when neither an order nor their list is answered', async () => {
  write('2000')
  await order()
  await vi.waitFor(() => expect(size()).toBeGreaterThan(0))
  exchange.trouble({ as: 'status', status: 502, method: 'order' })
  exchange.trouble({ as: 'wait', method: 'getPositions', milliseconds: 1000, times: 9 })
  write('2000')
  await order()
  // How large they are is not known.
  expect(page.market.account.positions).toMatchObject({ rows: [{ side: '1' }], known: undefined })
  await futuresFamily.closeAll(page.market, '2')
  const { futures, contractMarkets } = exchange.world
  const market = contractMarkets.get('ETH_USDT')
  expect(market && futures.stake(userId(), market).positions).toEqual([])
})

test('the form closes a position also while nobody says how its user trades', async () => {
  write('2000')
  await order()
  await vi.waitFor(() => expect(size()).toBeGreaterThan(0))
  changeTradeType(page, false)
  sliderProgressOnChange(page, 100)
  exchange.trouble({ as: 'wait', method: 'get', milliseconds: 20_000, times: 9 })
  await order({ isLong: false, isOpen: false })
  await vi.waitFor(() => expect(size()).toBe(0))
})

test('no order goes out while nobody knows how the user trades, whatever else they do meanwhile', async () => {
  write('2000')
  await doOrderButtonOnTap(page, long)
  exchange.trouble({ as: 'wait', method: 'get', milliseconds: 100 })
  exchange.trouble({ as: 'status', status: 502, method: 'get', times: 9 })
  const toast = vi.spyOn(CommonToast, 'show')
  const confirmed = doOrderButtonOnTap(page, long)
  await page.market.renew()
  await confirmed
  expect([orders(), toast.mock.lastCall?.[0]]).toEqual([[], expect.stringContaining('未发送')])
})

test('an answer from before a change brings nothing back, and a list that is left out is empty', async () => {
  const { market } = page
  write('2000')
  await order()
  await vi.waitFor(() => expect(size()).toBeCloseTo(1, 1))
  exchange.trouble({ as: 'wait', method: 'get', milliseconds: 400 })
  exchange.trouble({ as: 'wait', method: 'getPositions', milliseconds: 400 })
  const old = futuresFamily.reload(market)
  await FuturesSettingRemoteService.setLeverage(market.area, market.info.id, '33')
  exchange.trouble({ as: 'sparse', times: 99 })
  await futuresFamily.closeAll(market, '2')
  await market.renew()
  await old
  expect([market.account.leverage, market.account.positions.rows]).toEqual([33, []])
})

test('all plan orders are cancelled, also those that the page does not know, and no stop loss', async () => {
  const { futures, contractMarkets } = exchange.world
  const market = contractMarkets.get('ETH_USDT')
  if (!market) throw new Error('There is no ETH_USDT')
  futures.place(userId(), { market, isBuy: true, effect: 'open', amount: '1' })
  const plan = {
    market,
    isBuy: true,
    effect: 'open',
    amount: '0.1',
    price: '1500',
    triggerPrice: '1500',
    kind: 'plan',
    by: 'last',
  } as const
  for (let i = 0; i < 25; i++) futures.plans.place(userId(), plan)
  const stop = {
    market,
    isBuy: false,
    effect: 'close',
    triggerPrice: '1900',
    kind: 'stop',
    by: 'last',
    bizType: '2',
  } as const
  futures.plans.place(userId(), stop)
  await page.market.renew()
  await futuresFamily.cancelAll(page.market, 'plan')
  expect(futures.plans.of(userId()).filter(({ status }) => status === 'waiting')).toMatchObject([{ kind: 'stop' }])
})

test('what is cancelled after the question is what stood there at the tap', async () => {
  const closeDialog = testPages()
  const { futures, contractMarkets } = exchange.world
  for (const symbol of ['ETH_USDT', 'BTC_USDT']) {
    const market = contractMarkets.get(symbol)
    if (market) futures.place(userId(), { market, isBuy: true, effect: 'open', amount: '0.1', price: '1500' })
  }
  await page.market.renew()
  const tapped = cancelAllOrders(page)
  await changeMarket(page, 'BTC_USDT')
  await closeDialog('QVCommonHintDialog', true)
  await tapped
  expect(orders().map(({ market, status }) => [market.symbol, status])).toEqual([
    ['BTC_USDT', 'open'],
    ['ETH_USDT', 'cancelled'],
  ])
})

test('orders are cancelled for who has confirmed that, and for no other user who comes meanwhile', async () => {
  const { futures, contractMarkets } = exchange.world
  const market = contractMarkets.get('ETH_USDT')
  if (!market) throw new Error('There is no ETH_USDT')
  const me = userId()
  for (const id of [me, '10001']) {
    futures.place(id, { market, isBuy: true, effect: 'open', amount: '0.1', price: '1500' })
    const plan = { market, isBuy: true, effect: 'open', amount: '0.1', price: '1500', triggerPrice: '1500' } as const
    futures.plans.place(id, { ...plan, kind: 'plan', by: 'last' })
  }
  const waiting = (id: string) => futures.plans.of(id).filter(({ status }) => status === 'waiting').length
  const others = waiting('10001')
  await page.market.renew()
  exchange.trouble({ as: 'wait', method: 'cancelAllOrders', milliseconds: 100 })
  const cancelled = futuresFamily.cancelAll(page.market, 'all')
  await new Promise((done) => setTimeout(done, 30))
  await signIn(exchange, 'full')
  await cancelled
  expect([waiting(me), waiting('10001')]).toEqual([0, others])
})

test('a slider moved early writes its amount later, and half of a price cuts none', () => {
  const { account, order } = page.market
  const { nominalValue } = account
  account.nominalValue = undefined
  sliderProgressOnChange(page, 50)
  expect(amount()).toBe('')
  account.nominalValue = nominalValue
  expect(Number(amount()) / Number(amountLimit(page))).toBeCloseTo(0.5, 3)

  changeEntrustType(page, 'limit')
  order.priceInputController.text = '2000'
  write('500000')
  order.priceInputController.hasFocus = true
  order.priceInputController.text = '20000'
  expect(amount()).toBe('500000')
  order.priceInputController.hasFocus = false
  expect(Number(amount())).toBeLessThan(200000)
})
