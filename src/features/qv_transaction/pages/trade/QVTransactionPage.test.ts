import { shown } from 'platform/forTests'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { moneyMoves } from 'qv_common/network/moneyMoves'
import { SpotWebSocketService } from 'qv_common/websocket/SpotWebSocketService'
import { WebSocketManager } from 'qv_common/websocket/WebSocketManager'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { overlay } from 'qv_common/widgets/overlay'
import { Localized } from 'qv_localizable/Localized'
import { QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import { registerFeatureModule } from 'qv_module_service/registry'
import { QVTransPairsModelEx } from 'qv_trade_base/utils/database_api'
import { offeredUpTo } from 'qv_trade_base/utils/TradeOrder'
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { signIn, testExchange } from '../../../../../exchange/forTests'
import { tradeSpotMarket } from '../../actions/tradePage'
import { QVTransactionProvider } from '../../stores/QVTransactionProvider'
import {
  changeEntrustType,
  changeMarket,
  changeTradeType,
  renewAccount,
  unknownPair,
  updateTransPairs,
} from './changes'
import { createOrderOnTap } from './createOrder'
import { amountInputOnChange, priceInputOnChange, sliderProgressOnChange, totalPriceInputOnChange } from './input'
import { launchPhase } from './launch'
import { checkPageValue } from './limits'
import { QVTransactionPageState } from './QVTransactionPageState'
import { QVTransactionPasswordDialog } from './QVTransactionPasswordDialog'
import { reloadUserData } from './reload'
import { entrustRevokeOnPress, handicapItemOnTap } from './taps'

let exchange: Exchange
let page: QVTransactionPageState
const balance = (coin: string) => exchange.world.ledger.balance('10003', 'spot', coin)
const depth = () => page.market.book.value

/** What the page asks of the finance module. */
class Finance extends QVFeatureModule {
  readonly moduleName = 'qv_finance'
  override readonly interfaces = {
    getSpotCurrencyInfo: async (coins: string[]) =>
      Object.fromEntries(
        coins.map((coin) => [coin, { available: `${balance(coin).available}`, frozen: `${balance(coin).frozen}` }]),
      ),
  }
}
registerFeatureModule('qv_finance', new Finance())

beforeEach(async () => {
  exchange = testExchange()
  Localized.changeLocale('zh')
  const user = exchange.world.people.find('sms@example.com')
  // No password for an order: its dialog is not of this test.
  if (user) user.tradeAuthenType = '1'
  await signIn(exchange, 'sms')
  await new QVTransactionProvider().requestTransPair()
  const pair = await QVTransPairsModelEx.getTransPairs('BTC', 'USDT')
  if (!pair) throw new Error('There is no BTC/USDT')
  page = shown(new QVTransactionPageState(pair))
  await vi.waitFor(() => expect(page.market.account.isKnown).toBe(true))
})
afterEach(() => {
  page.unmount()
  SpotWebSocketService.closeWS()
})

const write = (price: string, amount: string) => {
  const { order } = page.market
  order.priceInputController.text = price
  priceInputOnChange(page.market)
  order.amountInputController.text = amount
  amountInputOnChange(page.market)
}
const written = () => {
  const { amountInputController, totalPriceInputController, sliderValue } = page.market.order
  return [amountInputController.text, totalPriceInputController.text, Math.round(sliderValue)]
}

test('the book is polled without a socket, pushed with one, and rests while the page is covered', async () => {
  expect(depth()?.asks).toHaveLength(10)
  WebSocketManager.openMarketSockets()
  await vi.waitFor(() => expect(depth()?.asks).toHaveLength(20))
  page.visibleFraction = 0
  const last = depth()
  exchange.tick()
  await new Promise((done) => setTimeout(done, 150))
  expect(depth()).toBe(last)
  page.visibleFraction = 1
  await vi.waitFor(() => expect(depth()).not.toBe(last))
})

test('what arrives after the market or the user has changed is not shown', async () => {
  const late = page.market.book.load()
  await changeMarket(page, 'QV', 'USDT')
  await late
  await vi.waitFor(() => expect(depth()?.asks[0]?.price).toBeLessThan(1))
  expect(Number(page.market.order.priceInputController.text)).toBe(depth()?.bids[0]?.price)

  await vi.waitFor(() => expect(page.market.account.currencyAvailable).toBe('500'))
  const old = reloadUserData(page)
  await QVUserInfoManager.sharedInstance.logout()
  await old
  expect(page.market.account).toMatchObject({ currencyAvailable: '--', limitEntrustCount: undefined })
})

test('the C2C segment leads away and leaves the one before chosen', async () => {
  page.categoryTabs.select(1)
  await vi.waitFor(() => expect(page.pageCategory).toBe('futures'))
  page.categoryTabs.select(2)
  await vi.waitFor(() => expect(page.categoryTabs).toMatchObject({ index: 1, position: 1 }))
  expect(page.pageCategory).toBe('futures')
})

test('amount, total and slider follow one another exactly, and stay within the balance', () => {
  // 5000 USDT buy 0.16666… BTC.
  write('30000', '50')
  expect(written()).toEqual(['0.1666', '4998.000000', 100])
  write('30000', '0.1')
  expect(written()).toEqual(['0.1', '3000.000000', 60])
  sliderProgressOnChange(page.market, 25)
  expect(written()).toEqual(['0.0416', '1248.000000', 25])
  sliderProgressOnChange(page.market, 0)
  expect(written()).toEqual(['', '', 0])

  const { order } = page.market
  order.totalPriceInputController.text = '1500'
  totalPriceInputOnChange(page.market)
  expect(written()).toEqual(['0.0500', '1500', 30])
  order.totalPriceInputController.text = '9000'
  totalPriceInputOnChange(page.market)
  expect(written()).toEqual(['0.1666', '4998', 100])

  // While the user writes another price, the amount waits.
  write('30000', '0.1')
  order.priceInputController.text = ''
  priceInputOnChange(page.market)
  order.priceInputController.text = '25000'
  priceInputOnChange(page.market)
  expect(written()).toEqual(['0.1', '2500.000000', 50])

  changeTradeType(page, false)
  sliderProgressOnChange(page.market, 50)
  expect(written()[0]).toBe('0.1')
  page.market.order.priceInputController.text = ''
  page.market.order.totalPriceInputController.text = '100'
  totalPriceInputOnChange(page.market)
  expect(written()).toEqual(['', '100', 0])
})

test('a balance that is not known limits nothing', () => {
  renewAccount(page)
  write('30000', '50')
  expect(written()).toEqual(['50', '1500000.000000', 0])
  page.market.order.totalPriceInputController.text = '900000'
  totalPriceInputOnChange(page.market)
  expect(written()).toEqual(['30.0000', '900000', 0])
})

test('a slider moved before the balance is known writes the amount when it is', async () => {
  renewAccount(page)
  page.market.order.priceInputController.text = '25000'
  sliderProgressOnChange(page.market, 50)
  expect(written()).toEqual(['', '', 50])
  await vi.waitFor(() => expect(written()).toEqual(['0.1', '2500.000000', 50]))
})

test('a price tapped in the book brings what is offered up to it', () => {
  const [first, second] = depth()?.bids ?? []
  if (!first || !second) throw new Error('The book is empty')
  changeTradeType(page, false)
  handicapItemOnTap(page, second, offeredUpTo(second, depth()?.bids ?? []))
  const { priceInputController, amountInputController } = page.market.order
  expect(priceInputController.text).toBe(String(second.price))
  expect(Number(amountInputController.text)).toBeCloseTo(Math.min(0.2, first.amount + second.amount), 8)
  page.market.order.writePrice(1.2e-7, 8)
  expect(priceInputController.text).toBe('0.00000012')
})

/** Moves the price, and lets the page see what that has done. */
async function price(value: number, name = 'BTC/USDT'): Promise<void> {
  const market = exchange.world.marketNamed(name)
  market.set(value)
  exchange.world.spot.follow(market)
  await reloadUserData(page)
}

test('an order is placed with the second tap, filled as the price comes by, and its rest cancelled', async () => {
  const { account, order } = page.market
  write('24000', '0.2')
  await createOrderOnTap(page)
  expect(exchange.world.spot.of('10003')).toHaveLength(0)
  await createOrderOnTap(page)
  expect(order.isCreateOrderOnConfirm).toBe(false)
  expect(written()).toEqual(['', '', 0])
  await vi.waitFor(() => expect(account).toMatchObject({ exchangeAvailable: '200', limitEntrustCount: 1 }))
  expect(account.limitEntrustList).toMatchObject([{ unitPrice: '24000', number: '0.2', completeNumber: '0' }])

  await price(23999)
  expect(account.limitEntrustList).toMatchObject([{ completeNumber: '0.1' }])
  expect(Number(account.currencyAvailable)).toBeCloseTo(0.3, 3)
  await entrustRevokeOnPress(page, account.limitEntrustList?.[0]?.entrustId ?? '')
  expect(account.limitEntrustCount).toBe(0)
  expect(balance('USDT').frozen.toString()).toBe('0')
})

test('an order is confirmed in our words when the exchange has none', async () => {
  write('24000', '0.1')
  await createOrderOnTap(page)
  vi.stubGlobal('fetch', async () => Response.json({ resMsg: { code: 1000 } }))
  await createOrderOnTap(page)
  expect(overlay.content.text).toBe('委托已提交')
})

test('a plan order waits for its price', async () => {
  changeEntrustType(page, 'plan')
  write('24000', '0.1')
  await createOrderOnTap(page)
  expect(overlay.content.text).toBe('请输入触发价格')
  page.market.order.triggerInputController.text = '24500'
  await createOrderOnTap(page)
  await createOrderOnTap(page)
  const { account } = page.market
  await vi.waitFor(() => expect(account).toMatchObject({ planEntrustCount: 1, limitEntrustCount: 0 }))
  await price(24400)
  expect(account).toMatchObject({ planEntrustCount: 0, limitEntrustCount: 1 })
})

test('the balance holds what the last fill brought, even when that comes between two answers', async () => {
  write('24000', '0.1')
  await createOrderOnTap(page)
  await createOrderOnTap(page)
  const { account } = page.market
  await vi.waitFor(() => expect(account).toMatchObject({ limitEntrustCount: 1, isKnown: true }))
  const [order] = exchange.world.spot.of('10003')
  const request = fetch
  vi.stubGlobal('fetch', (path: string, init?: RequestInit) => {
    if (path.includes('getEntrustRecord') && order?.status === '3') exchange.world.spot.complete(order)
    return request(path, init)
  })
  await reloadUserData(page)
  expect(account).toMatchObject({ limitEntrustCount: 0, currencyAvailable: `${balance('BTC').available}` })
  expect(Number(account.currencyAvailable)).toBeCloseTo(0.3, 3)
})

test('orders that cannot be loaded are unknown, not none; once known, a failed refresh changes nothing', async () => {
  exchange.trouble({ as: 'status', status: 502, method: 'getEntrustRecord', times: 2 })
  renewAccount(page)
  const { account } = page.market
  expect(account).toMatchObject({ limitEntrustList: undefined, failed: false })
  await vi.waitFor(() => expect(account.failed).toBe(true))
  expect(account).toMatchObject({ limitEntrustList: undefined, limitEntrustCount: undefined })

  await reloadUserData(page)
  expect(account).toMatchObject({ limitEntrustList: [], limitEntrustCount: 0, isKnown: true, failed: false })
  exchange.trouble({ as: 'status', status: 502, method: 'getEntrustRecord', times: 2 })
  await reloadUserData(page)
  expect(account).toMatchObject({ limitEntrustList: [], limitEntrustCount: 0, isKnown: false })
})

test('a list that is left out is empty, unless orders are counted', async () => {
  write('24000', '0.1')
  await createOrderOnTap(page)
  await createOrderOnTap(page)
  const { account } = page.market
  await vi.waitFor(() => expect(account.limitEntrustCount).toBe(1))
  exchange.trouble({ as: 'sparse', absent: 'missing', method: 'getEntrustRecord', times: 1e9 })
  for (const order of exchange.world.spot.of('10003')) exchange.world.spot.complete(order)
  await reloadUserData(page)
  expect(account).toMatchObject({ limitEntrustList: [], limitEntrustCount: 0, failed: false })

  const request = fetch
  vi.stubGlobal('fetch', async (path: string, init?: RequestInit) =>
    path.includes('getEntrustRecord')
      ? Response.json({ resMsg: { code: '1000' }, datas: { noTradeCount: 1 } })
      : request(path, init),
  )
  await reloadUserData(page)
  expect(account).toMatchObject({ limitEntrustList: [], limitEntrustCount: 0, failed: true })
})

test('a spot market is traded on the spot segment, also where the contracts were left open', async () => {
  vi.stubGlobal('history', { go() {} })
  QVTransactionProvider.shareInstance.transactionPage?.changeCategory('futures')
  await tradeSpotMarket({ currency: 'ETH', exchange: 'USDT', category: 'spot', tradeType: 'buy' })
  await vi.waitFor(() => expect(page.market.currency).toBe('ETH'))
  expect(page).toMatchObject({ pageCategory: 'spot', market: { exchange: 'USDT' } })
  // Without margin trading that is where its markets are traded, too.
  const { order } = page.market
  await tradeSpotMarket({ currency: 'ETH', exchange: 'USDT', category: 'lever', tradeType: 'buy' })
  expect(page.market.order).toBe(order)
})

test('an order begun before the markets have come stays, and so does its market', async () => {
  const begin = async (pair = unknownPair()) => {
    page.unmount()
    page = shown(new QVTransactionPageState(pair))
    write('123', '0.1')
    const { order } = page.market
    await updateTransPairs(page)
    return page.market.order === order
  }
  expect(await begin()).toBe(true)
  expect(page.market).toMatchObject({ currency: 'BTC', exchange: 'DQ', isListed: true })
  expect(page.market.order.priceInputController.text).toBe('123')
  expect(await begin(unknownPair('NONE', 'DQ'))).toBe(false)
  expect(page.market.isListed).toBe(true)
})

test('an order without an answer is never sent again by itself', async () => {
  write('24000', '0.1')
  await createOrderOnTap(page)
  exchange.trouble({ as: 'status', status: 502, method: 'doEntrust' })
  const { account } = page.market
  await createOrderOnTap(page)
  // Orders that were known before are asked for anew.
  expect(page.market.account).not.toBe(account)
  expect(QVNavigator.stack.at(-1)?.options.name).toBe('QVCommonHintDialog')
  expect(page.market.order.isCreateOrderOnConfirm).toBe(false)
  await createOrderOnTap(page)
  expect(exchange.world.spot.of('10003')).toHaveLength(0)
})

test.each([
  ['market', () => changeMarket(page, 'ETH', 'USDT')],
  ['side', () => changeTradeType(page, false)],
  ['kind', () => changeEntrustType(page, 'plan')],
  ['price', () => Object.assign(page.market.order.priceInputController, { text: '25000' })],
  ['user', () => signIn(exchange, 'full')],
])('an order whose %s changes while the password is asked for is not sent', async (_, change) => {
  const user = exchange.world.people.find('sms@example.com')
  if (user) user.tradeAuthenType = '3'
  await signIn(exchange, 'sms')
  await vi.waitFor(() => expect(page.market.account.isKnown).toBe(true))
  const ask = vi.spyOn(QVTransactionPasswordDialog, 'show').mockImplementationOnce(async () => {
    await change()
    return '123456'
  })
  write('24000', '0.1')
  await createOrderOnTap(page)
  const before = exchange.world.spot.of('10001').length
  await createOrderOnTap(page)
  expect(ask).toHaveBeenCalledOnce()
  expect([exchange.world.spot.of('10003').length, exchange.world.spot.of('10001').length]).toEqual([0, before])
  ask.mockRestore()
})

test.each([
  ['placed', undefined],
  ['lost', { as: 'html', method: 'doEntrust' } as const],
])(
  'whoever signs in while the order of another user is on its way neither hears of it nor is held by it (%s)',
  async (_, trouble) => {
    write('24000', '0.1')
    await createOrderOnTap(page)
    const [moves, pages] = [moneyMoves.count, QVNavigator.stack.length]
    exchange.trouble({ as: 'wait', method: 'doEntrust', milliseconds: 200 })
    if (trouble) exchange.trouble(trouble)
    const toast = vi.spyOn(CommonToast, 'show').mockClear()
    const confirmed = createOrderOnTap(page)
    // What else the page offers is free meanwhile.
    await vi.waitFor(() => expect([overlay.isBusy, page.taps.isHeld]).toEqual([false, true]))
    await signIn(exchange, 'full')
    expect([page.taps.isHeld, page.taps.isPlacing]).toEqual([false, false])
    await confirmed
    expect([toast.mock.calls, QVNavigator.stack.length]).toEqual([[], pages])
    // What they have is asked for anew all the same.
    expect(moneyMoves.count).toBe(moves + 1)
  },
)

describe('a coin that is being launched', () => {
  const minutes = (count: number) => Date.now() + count * 60_000
  beforeEach(async () => {
    await changeMarket(page, 'NEW', 'USDT')
    await vi.waitFor(() => expect(page.market.account.isKnown).toBe(true))
  })
  const problem = async (price: string, amount: string) => {
    Object.assign(page.market.order.priceInputController, { text: price })
    Object.assign(page.market.order.amountInputController, { text: amount })
    return (await checkPageValue(page.market, 'limit')) ? '' : overlay.content.text
  }

  test('can only be ordered within the limits, once it has opened', async () => {
    expect(page.market.phase).toBe('launch')
    expect(await problem('1', '10')).toBe('尚未开始认购，请稍后再试')
    page.market.pair = { ...page.market.pair, openTime: minutes(-1) }
    expect(await problem('1', '10')).toBe('')
    expect(await problem('1', '1000.01')).toBe('单笔最大买单限额：1000NEW，请重新下单。')
    expect(await problem('1.6', '10')).toBe('该交易对今日委托价格不得高于 1.5USDT')
    expect(await problem('0.4', '10')).toBe('该交易对今日委托价格不得低于 0.5USDT')
    page.market.pair = { ...page.market.pair, rocketHoldQvAmount: '501' }
    expect(await problem('1', '10')).toBe('持有不足501QV，无法参与活动')
  })

  test('says when it opens again after a halt', async () => {
    await changeMarket(page, 'HALT', 'USDT')
    const { pair } = page.market
    expect(launchPhase(pair)).toBe('halted')
    expect(launchPhase({ ...pair, openTime: minutes(9) })).toBe('launch')
    expect(launchPhase({ ...pair, isWhiteUser: 1 })).toBe('none')
  })
})
