import { observed } from 'platform/PageState'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { Localized } from 'qv_localizable/Localized'
import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import { FuturesMarginMaintainEx, FuturesMarginOpenEx } from 'qv_trade_base/utils/futures_database_api'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { signIn, testExchange } from '../../../../../exchange/forTests'
import { decimal } from '../../../../../exchange/world/Ledger'
import { DiffContractRemoteService } from '../../calls/DiffContractRemoteService'
import { tables } from '../../calls/FuturesConfigRemoteService'
import { expectedProfit, liquidationPrice } from '../../model/positionSums'
import { diffFamily } from './diffFamily'
import { futuresFamily } from './futuresFamily'
import { getSide, openMargin, orderPrice, purseOf } from './limits'
import { type OrderButton, QVFuturesPageState } from './QVFuturesPageState'

// Random steps by what the client shows. Whatever it says about an order, a position or its margin before the user acts is
// what the exchange then does.

let exchange: Exchange
beforeEach(async () => {
  vi.spyOn(console, 'log').mockImplementation(() => {})
  exchange = testExchange()
  exchange.world.clock.stop()
  Localized.changeLocale('zh')
  await signIn(exchange, 'contest')
  for (const load of Object.values(tables)) await load()
})
afterEach(() => vi.restoreAllMocks())

/** Whether two amounts are the same but for what was rounded, or for a part of them. */
function expectNear(shown: number, real: number, { part = 0, rest = 0.02 } = {}): void {
  expect(Math.abs(shown - real), `${shown} was shown, and it is ${real}`).toBeLessThan(rest + part * Math.abs(real))
}

async function begin(which: 'futures' | 'second', symbol: string, mode: { isIsolated: boolean; isOneWay: boolean }) {
  const { world } = exchange
  const userId = QVUserInfoManager.sharedInstance.userId ?? ''
  const [family, account] =
    which === 'futures' ? ([futuresFamily, 'futures 1'] as const) : ([diffFamily, 'second contract'] as const)
  const markets = which === 'futures' ? world.contractMarkets : world.secondMarkets
  const [contracts, contract, market] = [world[which], markets.get(symbol), await family.open(symbol)]
  if (!contract || !market) throw new Error(`There is no ${symbol}`)
  const stake = contracts.stake(userId, contract)
  contracts.margins.setMode(stake, mode)
  const page = observed(new QVFuturesPageState(market))
  page.isAmountUseCurrency = true
  market.marginOpenList = await FuturesMarginOpenEx.getAllByMarketId(market.info.id)

  const random = world.chance(`${which} ${symbol}`)
  const pick = <T>(list: readonly T[]) => list[Math.floor(random() * list.length)] as T
  /** The client sees how all stands by now. */
  const look = async () => {
    market.source.prices.take([{ symbol, last: contract.last.toFixed(contract.priceDigits) }])
    await Promise.all([market.markPrice.load(), market.spotPrice.load(), market.book.load(), family.reload(market)])
  }
  const markAt = (price: number) => {
    contract.push *= price / contract.mark
    world.followContract(contract)
  }
  /** One position of those that the client lists, and the same at the exchange. */
  const choosePosition = () => {
    const shown = pick(market.account.positions.rows ?? [])
    const real = stake.positions.find(({ id }) => id === shown?.id)
    return shown && real && { shown, real }
  }
  const isDone = async (answer: ReturnType<typeof family.close>) => (await answer)?.code === family.successCode

  const steps = {
    async order() {
      const button: OrderButton = { isLong: random() < 0.6, isOpen: mode.isOneWay || random() < 0.8 }
      page.isBuy = mode.isOneWay ? button.isLong : button.isOpen
      page.entrustType = pick(['market', 'limit'])
      const price = (contract.last * (0.9 + 0.2 * random())).toFixed(contract.priceDigits)
      market.order.priceInputController.text = price
      const most = Number(family.tradable(page, button))
      const part = pick([1, random()])
      const amount = (Math.floor(most * part * 1000) / 1000).toFixed(3)
      if (!(Number(amount) > 0)) return
      const { entrustType, marketPriceType } = page
      const written = { market, entrustType, marketPriceType, side: getSide(page, button), triggerPrice: '' }
      const place = (amount: string) =>
        isDone(family.place({ ...written, amount, price: entrustType === 'limit' ? price : '' }))
      // The exchange allows for a price that has moved a little. And it always lets a position be made smaller.
      const room = which === 'futures' ? (0.02 * contracts.mostWith(contract, stake.leverage)) / contract.mark : 0
      if (!stake.positions.length || !mode.isOneWay)
        expect(await place((most * 1.05 + room + 0.01).toFixed(3))).toBe(false)

      market.order.amountInputController.text = amount
      const terms = { symbol, level: String(market.account.leverage), quantity: amount, price: orderPrice(page) }
      const margin =
        which === 'futures' ? openMargin(page, button).total : await DiffContractRemoteService.orderKeepCash(terms)
      const before = stake.held.toNumber()
      expect(await place(amount), `${amount} of ${most}`).toBe(true)
      if (button.isOpen && stake.orders.at(-1)?.fills.length === 0 && page.entrustType === 'limit')
        expectNear(Number(margin), Math.max(0, stake.held.toNumber() - before), { part: 0.01 })
    },
    async close() {
      const position = choosePosition()
      const free = position?.real.amount.minus(stake.frozenOf(position.real)).toNumber()
      const amount = ((free ?? 0) * pick([1, 0.5])).toFixed(3)
      if (!position || !Number(amount)) return
      const profit = expectedProfit(position.shown, String(contract.last), amount, 4)
      expect(await isDone(family.close(market, position.shown, { type: 'market', price: '', amount }))).toBe(true)
      const gain = contracts.ordersOf(userId)[0]?.fills[0]?.gain.toNumber() ?? 0
      // The average price is shown with the market's digits.
      expectNear(Number(profit), gain, { rest: 0.01 + 0.006 * Number(amount) })
    },
    async margin() {
      const position = choosePosition()
      const limits = position && (await family.marginLimits(market, position.shown))
      const isAdd = random() < 0.6
      const most = Number(isAdd ? limits?.maxAdd : limits?.maxSub)
      const amount = (Math.floor(most * pick([1, random()]) * 100) / 100).toFixed(2)
      if (!limits || !mode.isIsolated || !(Number(amount) > 0)) return
      const { shown } = position
      const tier = shown.marketId
        ? await FuturesMarginMaintainEx.getMarginMaintain(shown.liquidateLevel, shown.marketId)
        : { marginRate: '', quickAmount: '' }
      const change = isAdd ? Number(amount) : -Number(amount)
      const price = liquidationPrice(shown, change, tier, limits.liquidatePrice, purseOf(market))
      expect(await isDone(family.adjustMargin(market, shown, isAdd, amount)), `${change} of ${most}`).toBe(true)
      await look()
      const now = Number(market.account.positions.rows?.find(({ id }) => id === shown.id)?.liquidatePrice)
      // On a long way the position falls into other tiers.
      const way = Math.abs(now - Number(limits.liquidatePrice))
      if (price !== '--') expectNear(Number(price), now, { rest: 0.1 + 0.05 * way })
    },
    /** A position is closed by force at the price that was shown, and not before. */
    async lose() {
      for (const order of [...stake.orders]) contracts.cancel(order)
      await look()
      const position = choosePosition()
      const at = Number(position?.shown.liquidatePrice)
      if (!position || stake.positions.length > 1 || !at || at > 3 * contract.mark) return
      const { amount } = position.real
      const worse = FuturesPositions.isShort(position.shown) ? 1.0005 : 0.9995
      markAt(at / worse)
      expect(stake.positions[0]?.amount, `${at}`).toBe(amount)
      markAt(at * worse)
      expect(stake.positions[0]?.amount, `${at}`).not.toBe(amount)
      contract.push = 1
    },
    async leverage() {
      await family.setLeverage(market, pick(['3', '10', '20', '50', '100']))
    },
    async price() {
      contract.set(contract.round(contract.last * (0.985 + 0.03 * random())))
      world.followContract(contract)
    },
  }
  return async () => {
    if (contracts.purse.spareFor(stake).toNumber() < 100)
      world.ledger.enter(userId, account, 'USDT', 'deposit', { available: decimal(20000) })
    // Orders may lack something since the price has moved.
    contracts.purse.settle(stake)
    await look()
    await steps[pick(['order', 'order', 'order', 'close', 'margin', 'lose', 'leverage', 'price', 'price'] as const)]()
  }
}

test.each([
  ['futures', 'ETH_USDT', { isIsolated: true, isOneWay: false }],
  ['futures', 'ETH_USDT', { isIsolated: false, isOneWay: false }],
  ['futures', 'BTC_USDT', { isIsolated: true, isOneWay: true }],
  ['futures', 'BTC_USDT', { isIsolated: false, isOneWay: true }],
  ['second', 'ETH_USDT', { isIsolated: true, isOneWay: false }],
  ['second', 'ETH_USDT', { isIsolated: false, isOneWay: false }],
] as const)(
  '%s %s %o: the exchange does what the client has said',
  async (which, symbol, mode) => {
    const step = await begin(which, symbol, mode)
    for (let i = 0; i < 120; i++) await step()
  },
  20_000,
)
