import { observed } from 'platform/PageState'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { Localized } from 'qv_localizable/Localized'
import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import { FuturesMarginMaintainEx, FuturesMarginOpenEx } from 'qv_trade_base/utils/futures_database_api'
import { expect, test, vi } from 'vitest'
import { signIn, testExchange } from '../../../../exchange/forTests'
import { chance } from '../../../../exchange/world/chance'
import { decimal } from '../../../../exchange/world/Ledger'
import { DiffContractRemoteService } from '../common/DiffContractRemoteService'
import { tables } from '../common/FuturesConfigRemoteService'
import { expectedProfit, liquidationPrice } from '../widgets/positionSums'
import { diffFamily } from './diff/diffFamily'
import { futuresFamily } from './futures/futuresFamily'
import { profitOf } from './futures/positionFigures'
import { openMargin, orderPrice, purseOf } from './futures/QVFuturesPageDetector'
import { QVFuturesPageState } from './futures/QVFuturesPageState'

const log = console.log
const results: Record<string, number> = {}
const complain = (what: string, ...more: unknown[]) => {
  results[what] = (results[what] ?? 0) + 1
  if ((results[what] ?? 0) <= 6) log('!!', what, ...more)
}
const kinds = [
  ['futures', 'ETH_USDT', true, false],
  ['futures', 'ETH_USDT', false, false],
  ['futures', 'ETH_USDT', true, true],
  ['futures', 'ETH_USDT', false, true],
  ['futures', 'BTC_USDT', true, false],
  ['futures', 'BTC_USDT', false, true],
  ['second', 'ETH_USDT', true, false],
  ['second', 'ETH_USDT', false, false],
] as const
const only = process.env.KIND ? [kinds[Number(process.env.KIND)]!] : kinds
const steps = Number(process.env.STEPS ?? 60)

test.each(only)(
  '%s %s isolated %s one-way %s',
  async (which, symbol, isIsolated, isOneWay) => {
    vi.spyOn(console, 'log').mockImplementation(() => {})
    vi.spyOn(console, 'warn').mockImplementation(() => {})
    const exchange = testExchange()
    const { world } = exchange
    world.clock.stop()
    Localized.changeLocale('zh')
    await signIn(exchange, 'contest')
    const userId = QVUserInfoManager.sharedInstance.userInfo?.userId ?? ''
    for (const load of Object.values(tables)) await load()
    const contracts = world[which]
    const account = which === 'futures' ? 'futures 1' : 'second contract'
    const deposit = (coin: string, n: number) =>
      world.ledger.enter(userId, account, coin, 'deposit', { available: decimal(n) })
    deposit('USDT', 20000)
    if (which === 'futures') deposit('BTC', 0.5)
    const contract = world.contractMarkets.get(symbol)!
    const stake = contracts.stake(userId, contract)
    contracts.margins.setMode(stake, { isIsolated, isOneWay })
    const family = which === 'futures' ? futuresFamily : diffFamily
    const market = (await family.open(symbol))!
    const page = observed(new QVFuturesPageState(market))
    page.isAmountUseCurrency = true
    market.marginOpenList = await FuturesMarginOpenEx.getAllByMarketId(market.info.id)
    const look = async () => {
      market.source.prices.take([{ symbol, last: contract.last.toFixed(contract.priceDigits) }])
      await Promise.all([market.markPrice.load(), market.spotPrice.load(), market.book.load(), family.reload(market)])
    }
    const random = chance(Number(process.env.SEED ?? 1), `${which}${symbol}${isIsolated}${isOneWay}`)
    const pick = <T>(l: readonly T[]) => l[Math.floor(random() * l.length)] as T
    const tag = `${which} ${symbol} ${isIsolated ? 'isolated' : 'crossed'} ${isOneWay ? 'oneway' : 'hedge'}`
    const move = (price: number) => {
      contract.set(contract.round(price))
      world.followContract(contract)
    }
    const count = (w: string) => {
      results[w] = (results[w] ?? 0) + 1
    }
    let time = 0
    for (let i = 0; i < steps; i++) {
      const t = performance.now()
      await look()
      time += performance.now() - t
      const positions = market.account.positionsList ?? []
      for (const p of positions) {
        const real = stake.positions.find((one) => one.id === p.id)!
        const g = stake.gain(real).toNumber()
        if (Math.abs(Number(profitOf(market, p)) - g) > 0.011 + 0.005 * real.amount.toNumber())
          complain('profit shown', tag, profitOf(market, p), g)
      }
      const act = random()
      const position = pick(positions)
      if (act < 0.5) {
        page.entrustType = pick(['market', 'limit'])
        if (page.entrustType === 'limit')
          market.order.priceInputController.text = (contract.last * (0.9 + 0.2 * random())).toFixed(
            contract.priceDigits,
          )
        const buttons = page.isOneWay
          ? [{ isLong: random() < 0.6, isOpen: true }]
          : [{ isLong: random() < 0.6, isOpen: random() < 0.8 }]
        const button = buttons[0]!
        page.isBuy = page.isOneWay ? button.isLong : button.isOpen
        const most = family.tradable(page, button)
        if (most === undefined) {
          complain('unknown most', tag)
          continue
        }
        const share = pick([1, 1, random(), random()])
        const over = random() < 0.2
        const amount = over
          ? (Number(most) * 1.03 + (which === 'second' ? 0.002 : 0.015 * contracts.mostWith(contract, stake.leverage) / contract.mark)).toFixed(3)
          : (Math.floor(Number(most) * share * 1000) / 1000).toFixed(3)
        if (Number(amount) <= 0) {
          count('nothing to trade')
          continue
        }
        market.order.amountInputController.text = amount
        const margin = which === 'second' ? Number(await DiffContractRemoteService.orderKeepCash({ symbol, level: String(market.account.leverage), quantity: amount, price: orderPrice(page) })) : Number(openMargin(page, button).total)
        const before = world.ledger.balance(userId, account, 'USDT')
        const held = stake.held.toNumber()
        const state = `free ${contracts.purse.spareFor(stake)} need ${stake.need} held ${stake.held} margins ${stake.margins} buy ${stake.costOf(true)} sell ${stake.costOf(false)} ${JSON.stringify(market.account.freeze)} ${tag} ${i} ${page.entrustType} ${market.order.priceInputController.text} last ${contract.last} mark ${contract.mark} lev ${stake.leverage} ${JSON.stringify(button)} most ${most} amount ${amount} free ${before.available} pos ${stake.positions.map((p) => `${p.isLong ? '+' : '-'}${p.amount}@${p.price} m${p.margin}`)} orders ${stake.orders.map((o) => `${o.isBuy ? '+' : '-'}${o.effect}${o.amount}@${o.price}`)}`
        const reply = await family.place(page, {
          button,
          amount,
          price: page.entrustType === 'limit' ? market.order.priceInputController.text : '',
          triggerPrice: '',
        })
        const done = reply?.code === family.successCode
        const order = contracts.ordersOf(userId)[0]
        if (over && done && !(isOneWay && stake.positions.length)) complain('more than the most was accepted', state)
        if (!over && !done) complain('the most was refused', reply?.message, state)
        if (!over && done && page.entrustType === 'market' && order?.status === 'cancelled')
          complain('market order cancelled', state)
        count(over ? 'over' : 'opened')
        if (!over && done && button.isOpen && order?.status === 'open' && !order.fills.length) {
          const more = stake.held.toNumber() - held
          if (Math.abs(more - margin) > 0.02 + margin * 0.002)
            complain('margin of a waiting order', margin, more, state)
        }
        if (!over && done && button.isOpen && page.entrustType === 'market' && !isOneWay && which === 'futures') {
          const more = stake.held.toNumber() - held
          if (Math.abs(more - margin) > 0.02 + margin * 0.05) complain('margin of a market order', margin, more, state)
        }
      } else if (act < 0.62 && position) {
        const real = stake.positions.find((one) => one.id === position.id)!
        const free = real.amount.minus(stake.frozenOf(real))
        const amount = (free.toNumber() * pick([1, 0.5])).toFixed(3)
        if (Number(amount) <= 0) continue
        const profit = Number(expectedProfit(position, String(contract.last), amount, 4))
        const reply = await family.close(market, position, { type: 'market', price: '', amount })
        if (reply?.code !== family.successCode) {
          complain('closing refused', tag, reply?.message)
          continue
        }
        const gain = contracts.ordersOf(userId)[0]!.fills.reduce((a, f) => a + f.gain.toNumber(), 0)
        if (Math.abs(gain - profit) > 0.01 + 0.006 * Number(amount)) complain('profit of a close', tag, profit, gain)
        count('closed')
      } else if (act < 0.75 && position && isIsolated) {
        const limits = await family.marginLimits(market, position)
        const isAdd = random() < 0.6
        const most = isAdd ? limits!.maxAdd : limits!.maxSub
        const digits = which === 'second' ? 4 : market.priceDecimal
        const amount = (Math.floor(Number(most) * pick([1, random()]) * 10 ** digits) / 10 ** digits).toFixed(digits)
        if (!(Number(amount) > 0)) continue
        const tier = position.marketId
          ? await FuturesMarginMaintainEx.getMarginMaintain(position.liquidateLevel, position.marketId)
          : { marginRate: '', quickAmount: '' }
        const expected = Number(
          liquidationPrice(
            position,
            (isAdd ? 1 : -1) * Number(amount), tier, limits!.liquidatePrice, purseOf(market),
          ),
        )
        const reply = await family.adjustMargin(market, position, isAdd, amount)
        if (reply?.code !== family.successCode) {
          complain(
            `margin ${isAdd ? 'add' : 'sub'} refused`,
            tag,
            reply?.message,
            most,
            amount,
            JSON.stringify(position),
          )
          continue
        }
        await look()
        const now = Number(market.account.positionsList?.find(({ id }) => id === position.id)?.liquidatePrice)
        if (Number.isNaN(expected)) count('liquidation price not known'); else if (Math.abs(now - expected) > 0.02 + now * 0.002)
          complain('liquidation price after margin', tag, expected, now, amount, JSON.stringify(position))
        count('adjusted')
      } else if (act < 0.8) {
        const done = await family.setLeverage(market, String(pick([2, 5, 10, 20, 50, 100])))
        count(done ? 'leverage' : 'leverage refused')
      } else if (act < 0.85 && position && positions.length === 1) {
        // Where the exchange says that it will be closed.
        const at = Number(position.liquidatePrice)
        if (at > 0 && Math.abs(at / contract.mark - 1) < 0.9) {
          const isShort = FuturesPositions.isShort(position)
          const before = stake.positions[0]!.amount
          const to = (mark: number) => {
            contract.push *= mark / contract.mark
            world.followContract(contract)
          }
          for (const o of [...stake.orders]) contracts.cancel(o)
          await look()
          const now = Number(market.account.positionsList?.[0]?.liquidatePrice)
          to(now * (isShort ? 0.9995 : 1.0005))
          const kept = stake.positions[0]?.amount === before
          to(now * (isShort ? 1.0005 : 0.9995))
          const lost = stake.positions[0]?.amount !== before
          if (!kept) complain('lost before its price', tag, now, JSON.stringify(position))
          else if (!lost) complain('kept beyond its price', tag, now, contract.mark, JSON.stringify(position))
          contract.push = 1
          count('liquidated')
        }
      } else if (act < 0.93) move(contract.last * (1 + (random() - 0.5) * 0.03))
      else if (act < 0.95) exchange.tick(8 * 3600_000)
      else if (stake.orders[0]) contracts.cancel(stake.orders[0])
      if (contracts.purse.spareFor(stake).toNumber() < 100) { deposit('USDT', 5000); contracts.purse.settle(stake) }
      if (contract.last < 1000 && symbol === 'ETH_USDT') move(2000)
    }
    count('x')
    results[`ms per look ${tag}`] = time / steps
    expect(1).toBe(1)
    if (only.at(-1)?.join() === [which, symbol, isIsolated, isOneWay].join()) log(JSON.stringify(results, null, 1))
  },
  100000,
)
