import { shown } from 'platform/forTests'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { Localized } from 'qv_localizable/Localized'
import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { signIn, testExchange } from '../../../../../exchange/forTests'
import type { Contracts } from '../../../../../exchange/world/contracts/Contracts'
import { decimal } from '../../../../../exchange/world/Ledger'
import { tables } from '../../calls/FuturesConfigRemoteService'
import type { AreaType } from '../../model/areas'
import { closable, expectedProfit, liquidationPrice, triggerPrice } from '../../model/positionSums'
import { futuresEventBus, PushRefreshRecordEvent } from '../../stores/events'
import { QvDiffProvider } from '../../stores/QvDiffProvider'
import { diffFamily } from '../trade/diffFamily'
import { futuresFamily } from '../trade/futuresFamily'
import type { QVFuturesMarket } from '../trade/QVFuturesMarket'
import { MarginAdjustState } from './MarginAdjustDialog'
import { MarginAppendState } from './MarginAppendDialog'
import { PositionCloseState } from './PositionCloseDialog'
import type { PositionSheetProps } from './PositionSheetState'
import { PositionStopState } from './PositionStopDialog'

describe('the sums', () => {
  const position = (more: object = {}) =>
    FuturesPositions.fromJson({
      side: '1',
      marketName: 'ETH_USDT',
      amount: '2',
      freezeAmount: '0',
      avgPrice: '100',
      leverage: '10',
      margin: '20',
      ...more,
    })
  const short = { side: '0' }

  test.each([
    ['-5', '2', '3'],
    ['0.3', '0.1', '0.2'],
    ['1.5', '0.5', '1.0'],
    ['1', '2', '0'],
  ])('of %s, with %s frozen, %s can be closed', (amount, freezeAmount, rest) => {
    expect(closable(position({ amount, freezeAmount }))).toBe(rest)
  })

  test.each([
    [{}, true, 0.1, '101.0'],
    [{}, false, 0.05, '99.5'],
    [short, true, 0.1, '99.0'],
    [short, false, 0.05, '100.49'],
    [{ avgPrice: '0.0000005', leverage: '1' }, false, 0.5, '0.00000025'],
    [{ leverage: '' }, true, 0.5, ''],
  ])('the price at which a part of the margin is gained or lost (%o, %s, %d)', (more, isProfit, part, price) => {
    const digits = price.length > 6 ? 8 : 2
    expect(StringUtil.cutTo(triggerPrice(position(more), isProfit, part), digits)).toBe(price)
  })

  test.each([
    [{}, '101', '2.00'],
    [short, '110', '-20.00'],
    [{}, '99.999', '0.00'],
    [{}, '--', '--'],
    [{}, '', '--'],
  ])('what closing brings (%o at "%s")', (more, price, profit) => {
    expect(expectedProfit(position(more), price, '2', 2)).toBe(profit)
  })

  test('where more or less margin takes the liquidation price', () => {
    const tier = { marginRate: '0.005', quickAmount: '0' }
    const purse = { coins: ['quote'], base: 0, quote: 1000, spot: 100 } as const
    const at = (change: number, now: string) =>
      StringUtil.withDecimal(liquidationPrice(position(), change, tier, now, purse), 2)
    expect([at(0, '90.45'), at(10, '90.45'), at(280, '90.45')]).toEqual(['90.45', '85.42', '0.00'])
    expect(liquidationPrice(position(), 10, tier, '--', purse)).toBe('--')
  })
})

describe('at the exchange', () => {
  let exchange: Exchange
  const close = vi.fn()
  let end = () => {}
  beforeEach(async () => {
    close.mockReset()
    vi.spyOn(console, 'log').mockImplementation(() => {})
    vi.spyOn(console, 'warn').mockImplementation(() => {})
    exchange = testExchange()
    exchange.world.clock.stop()
    await Localized.changeLocale('zh')
    await signIn(exchange, 'contest')
    for (const load of Object.values(tables)) await load()
  })
  afterEach(() => {
    end()
    vi.restoreAllMocks()
  })

  /** Which accounts there are, and how a page comes to each. */
  const places = {
    U: { contracts: () => exchange.world.futures, account: 'futures 1', coin: 'USDT', symbol: 'ETH_USDT' },
    mixed: { contracts: () => exchange.world.futures, account: 'futures 1', coin: 'USDT', symbol: 'BTC_USDT' },
    DQ: { contracts: () => exchange.world.futures, account: 'futures 2', coin: 'DQ', symbol: 'ETH_DQ' },
    competition: {
      contracts: () => exchange.world.contest.contracts,
      account: 'futures competition',
      coin: 'USDT',
      symbol: 'ETH_USDT',
    },
    second: { contracts: () => exchange.world.second, account: 'second contract', coin: 'USDT', symbol: 'ETH_USDT' },
  } as const
  type Place = keyof typeof places
  const userId = () => exchange.world.people.find('contest@example.com')?.userId ?? ''

  function stakeAt(place: Place) {
    const contracts: Contracts = places[place].contracts()
    const { contractMarkets, secondMarkets } = exchange.world
    const market = (place === 'second' ? secondMarkets : contractMarkets).get(places[place].symbol)
    if (!market) throw new Error(`There is no ${places[place].symbol}`)
    return { contracts, market, stake: contracts.stake(userId(), market) }
  }
  /** Opens a position of 1.5 there. */
  function hold(place: Place, isBuy = true): void {
    const { account, coin } = places[place]
    exchange.world.ledger.enter(userId(), account, coin, 'deposit', { available: decimal('900000') })
    const { contracts, market } = stakeAt(place)
    contracts.place(userId(), { market, isBuy, effect: 'open', amount: '1.5' })
  }
  /** What a page gives to the sheet of the position there. */
  async function propsAt(place: Place): Promise<PositionSheetProps> {
    const family = place === 'second' ? diffFamily : futuresFamily
    const area = place === 'DQ' || place === 'competition' ? place : 'U'
    const market: QVFuturesMarket | undefined = await family.open(places[place].symbol, area satisfies AreaType)
    if (!market) throw new Error('There is no such market')
    await family.reload(market)
    end()
    end = futuresEventBus.on(PushRefreshRecordEvent, () => void family.reload(market))
    const position = market.account.positions.rows?.[0]
    if (!position) throw new Error('There is no position')
    return { market, position, close }
  }
  const heldAt = (place: Place) => stakeAt(place).stake.positions.map(({ amount }) => amount.toString())

  test.each(Object.keys(places) as Place[])('%s: all of a position is closed, and nothing elsewhere', async (place) => {
    for (const each of Object.keys(places) as Place[]) hold(each)
    const page = shown(new PositionCloseState(await propsAt(place)))
    page.choose('market')
    await vi.waitFor(() => expect(page.amountDecimal).toBe(3))
    page.amount.writeShare(100)
    await page.onConfirm()
    expect(close).toHaveBeenCalledOnce()
    for (const each of Object.keys(places) as Place[]) expect(heldAt(each)).toEqual(each === place ? [] : ['1.5'])
  })

  test('a position of another market than the page’s is closed to its last digit', async () => {
    hold('second')
    const props = await propsAt('second')
    const other = exchange.world.secondMarkets.get('BTC_USDT')
    if (!other) throw new Error('There is no BTC_USDT')
    exchange.world.second.place(userId(), { market: other, isBuy: true, effect: 'open', amount: '0.005' })
    await diffFamily.reload(props.market)
    const position = props.market.account.positions.rows?.find(({ marketName }) => marketName === 'BTC_USDT')
    const page = shown(new PositionCloseState({ ...props, position: position ?? props.position }))
    // Even if the exchange does not tell the digits.
    page.amount.writeShare(100)
    await page.onConfirm()
    expect(exchange.world.second.stake(userId(), other).positions).toEqual([])
    expect(heldAt('second')).toEqual(['1.5'])
  })

  test('a limit price that is not known is asked for, and none is sent for a market order', async () => {
    hold('U')
    const page = shown(new PositionCloseState(await propsAt('U')))
    page.price.write('--')
    page.amount.write('1')
    await page.onConfirm()
    page.price.write('9000')
    await page.onConfirm()
    expect(stakeAt('U').contracts.ordersOf(userId())[0]).toMatchObject({ isMarket: false, status: 'open' })
    expect(stakeAt('U').contracts.ordersOf(userId())).toHaveLength(2)
  })

  test('a price that was typed goes out, whatever comes after it', async () => {
    hold('second')
    const props = await propsAt('second')
    QvDiffProvider.shareInstance.known = {}
    const page = shown(new PositionCloseState(props))
    page.choose('limit')
    page.price.write('3000.5')
    page.amount.write('1')
    await vi.waitFor(() => expect(page.priceDecimal).toBe(2))
    await page.onConfirm()
    expect(stakeAt('second').stake.orders.map(({ price }) => price.toString())).toEqual(['3000.5'])
  })

  test.each<Place>(['U', 'second'])('%s: margin is added though nobody knows its limits', async (place) => {
    hold(place)
    const props = await propsAt(place)
    const margin = () => stakeAt(place).stake.positions[0]?.margin.toNumber() ?? 0
    const before = margin()
    for (const method of ['marginInfo', 'order_keep_cash']) exchange.trouble({ as: 'status', method, times: 99 })
    const page = shown(new MarginAdjustState(props))
    page.amount.write('50')
    await page.onConfirm()
    expect(margin() - before).toBeCloseTo(50)
  })

  test('of two stop orders only the refused one is sent again', async () => {
    hold('U', false)
    const page = shown(new PositionStopState(await propsAt('U')))
    page.shortcutOnTap(page.profit, 0.5)
    page.loss.write('2500')
    page.loss.switchType()
    const { plans } = stakeAt('U').contracts
    exchange.trouble({ as: 'refuse', method: 'orderAlgo', code: '10024' })
    await page.onConfirm()
    expect([page.profit.price.text, page.loss.price.text]).toEqual([expect.stringMatching(/^19[45]\d\./), ''])
    expect(close).not.toHaveBeenCalled()
    await page.onConfirm()
    const whole = { effect: 'close', isBuy: true, price: undefined, amount: undefined }
    expect(plans.of(userId())).toMatchObject([
      { ...whole, triggerPrice: expect.stringMatching(/^19[45]\d\./), bizType: '1', by: 'last' },
      { ...whole, triggerPrice: '2500', bizType: '2', by: 'mark' },
    ])
    expect(close).toHaveBeenCalledOnce()
  })

  test('a stop loss waits for no answer to the other order, and goes out also when that is refused', async () => {
    hold('U', false)
    const page = shown(new PositionStopState(await propsAt('U')))
    page.profit.write('1900')
    page.loss.write('2500')
    exchange.trouble({ as: 'refuse', method: 'orderAlgo', code: '10024', message: 'refused' })
    exchange.trouble({ as: 'wait', method: 'orderAlgo', milliseconds: 300 })
    const toast = vi.spyOn(CommonToast, 'show')
    const confirmed = page.onConfirm()
    const placed = () => stakeAt('U').contracts.plans.of(userId())
    await vi.waitFor(() => expect(placed()).toMatchObject([{ triggerPrice: '2500', bizType: '2' }]), 200)
    await confirmed
    expect([page.profit.price.text, toast.mock.lastCall?.[0]]).toEqual(['1900', 'refused'])
    expect(close).not.toHaveBeenCalled()
  })

  test.each([
    ['PositionCloseState', PositionCloseState, 'order'],
    ['MarginAdjustState', MarginAdjustState, 'updateMargin'],
  ])('%s without an answer keeps what was written, says so, and sends nothing by itself', async (_, State, method) => {
    hold('U')
    const page = shown(new State(await propsAt('U')))
    await vi.waitFor(() => expect(page instanceof MarginAdjustState ? page.limits.maxAdd : '1').toMatch(/^\d/))
    page.amount.write('1')
    if (page instanceof PositionCloseState) page.choose('market')
    const sent = vi.spyOn(globalThis, 'fetch')
    const notice = vi.spyOn(QVCommonHintDialog, 'show').mockResolvedValue(undefined)
    exchange.trouble({ as: 'html', method })
    await page.onConfirm()
    expect(notice).toHaveBeenCalledOnce()
    expect(page.amount.text).toBe('1')
    expect(page.isKnown).toBe(false)
    expect(close).not.toHaveBeenCalled()
    await vi.waitFor(() => expect(sent.mock.calls.some(([path]) => String(path).includes('getPositions'))).toBe(true))
    expect(sent.mock.calls.filter(([path]) => String(path).endsWith(`/${method}`))).toHaveLength(1)
  })

  test('what is typed to be closed is never made more, and all of a position is what that is by then', async () => {
    hold('U')
    const props = await propsAt('U')
    const page = shown(new PositionCloseState(props))
    const all = page.closable
    props.market.account.forget()
    page.amount.write('99')
    expect(page.amount.text).toBe('99')
    await futuresFamily.reload(props.market)
    expect(page.amount.text).toBe(all)

    const { contracts, market } = stakeAt('U')
    const grow = async () => {
      contracts.place(userId(), { market, isBuy: true, effect: 'open', amount: '1' })
      await futuresFamily.reload(props.market)
    }
    await grow()
    expect(page.amount.text).toBe(all)
    page.amount.writeShare(100)
    await grow()
    expect(Number(page.amount.text)).toBeCloseTo(Number(all) + 2)
  })

  test('a position that is gone, or has turned round, gets nothing of what was meant for it', async () => {
    const { contracts, stake, market } = stakeAt('U')
    stake.isOneWay = true
    hold('U')
    const props = await propsAt('U')
    const page = shown(new PositionCloseState(props))
    page.choose('market')
    page.amount.write('1')
    expect(page.isGone).toBe(false)
    contracts.place(userId(), { market, isBuy: false, effect: 'move', amount: '4' })
    await futuresFamily.reload(props.market)
    expect(page.isGone).toBe(true)
    await page.onConfirm()
    expect(heldAt('U')).toEqual(['2.5'])
    expect(page.amount.text).toBe('1')
  })

  test.each<[Place, boolean]>([
    ['U', true],
    ['U', false],
    ['mixed', true],
    ['second', false],
  ])(
    '%s: margin goes in and out within its limits, and takes the liquidation price where the sheet says',
    async (place, isBuy) => {
      hold(place, isBuy)
      const props = await propsAt(place)
      const page = shown(new MarginAdjustState(props))
      await vi.waitFor(() => expect(page.limits.maxSub).toBe('0'))
      const [margin] = stakeAt(place).stake.positions.map((one) => one.margin.toNumber())
      await vi.waitFor(() => expect(page.tier.marginRate === '').toBe(place === 'second'))
      page.amount.write('90')
      const expected = Number(page.liquidatePrice)
      await page.onConfirm()
      expect(close).toHaveBeenCalledOnce()
      expect(stakeAt(place).stake.positions[0]?.margin.toNumber()).toBeCloseTo((margin ?? 0) + 90)
      await props.market.family.reload(props.market)
      expect(Number(page.position.liquidatePrice) / expected).toBeCloseTo(1, 3)
      page.wtlxOnTap()
      await page.getMarginInfo()
      page.amount.write('999')
      // Without the little that is lost by now.
      expect(Number(page.amount.text)).toBeCloseTo(90, -1)
    },
  )

  test('a quota is raised and ended, and a zero that was typed ends nothing', async () => {
    hold('U')
    const quota = () => stakeAt('U').stake.positions[0]?.mayAppend.toString()
    const raise = async (amount: string) => {
      const page = shown(new MarginAppendState(await propsAt('U')))
      page.amount.write(amount)
      await page.onConfirm()
      return page
    }
    await raise('100')
    await raise('0')
    const page = await raise('50.5')
    expect(quota()).toBe('150.5')
    await shown(new MarginAppendState(await propsAt('U'))).stop()
    expect(page.isOn).toBe(true)
    expect(quota()).toBe('0')
  })
})
