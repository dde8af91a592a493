import type { Call, Method } from '../call'
import { openMarket } from '../shared/contractArea'
import { secondMarket } from '../shared/contractMarket'
import {
  modeOf,
  rowsBefore,
  secondFillRows,
  secondOrderRow,
  secondPlanRow,
  secondPositionRow,
  seconds,
} from '../shared/secondContract'
import { plain } from '../shared/valuation'
import type { ContractOrder } from '../world/contracts/ContractOrder'
import type { Stake } from '../world/contracts/Stake'
import { decimal, zero } from '../world/Ledger'
import { Refused } from '../world/Refused'

const account = 'second contract'

const stakeOf = (call: Call): Stake => call.world.second.stake(call.user.userId, secondMarket(call))

/** What the user has in a margin mode: in one market, or in all of them. */
function stakesOf(call: Call): Stake[] {
  const mode = call.need('mode', 'isolated', 'crossed')
  const { symbol } = call.values
  return call.world.second
    .stakesOf(call.user.userId)
    .filter((stake) => modeOf(stake) === mode && (!symbol || stake.market === secondMarket(call)))
}

export const balance: Method = ({ world, user }) => plain(world.second.purse.spare(user.userId, account, 'USDT'))

export const asset: Method = ({ world, user }) => {
  const { available, frozen } = world.ledger.balance(user.userId, account, 'USDT')
  return [{ name: 'USDT', amount: plain(available.plus(frozen)), freeze: plain(frozen) }]
}

/** The markets by their kinds. */
export const symbols: Method = ({ world, isChinese }) => {
  const markets = [...world.secondMarkets.values()]
  const kinds = [
    { zh: '主流币', en: 'Majors', coins: ['BTC', 'ETH'] },
    { zh: '平台币', en: 'Platform coin', coins: ['QV'] },
  ]
  return kinds.map(({ zh, en, coins }) => ({
    kind_name: isChinese ? zh : en,
    symbols: markets.filter(({ coin }) => coins.includes(coin)).map(({ symbol }) => symbol),
  }))
}

/** `info/BTC_USDT` */
export const info: Method = (call) => {
  const { priceDigits, amountDigits, maxLeverage, mark } = secondMarket(call, call.rest[0])
  return {
    price_precision: priceDigits,
    amount_precision: amountDigits,
    max_level: maxLeverage,
    mark_price: mark.toFixed(priceDigits),
  }
}

const eightHours = 8 * 3600_000

/** `funding/BTC_USDT` */
export const funding: Method = (call) => ({
  funding: secondMarket(call, call.rest[0]).fundingRate,
  ts: seconds((Math.floor(call.world.now() / eightHours) + 1) * eightHours),
})

export const symbol_info: Method = (call) => {
  const stake = stakeOf(call)
  return { mode: modeOf(stake), level: stake.leverage }
}

export const limit_entrust_list: Method = (call) =>
  stakesOf(call)
    .flatMap(({ orders }) => orders)
    .sort((a, b) => b.time - a.time)
    .map(secondOrderRow)

const plansOf = (call: Call) => {
  const markets = stakesOf(call).map(({ market }) => market)
  return call.world.second.plans
    .of(call.user.userId)
    .filter(({ status, market }) => status === 'waiting' && markets.includes(market))
}
export const plan_entrust_list: Method = (call) => plansOf(call).map(secondPlanRow)

export const order_list: Method = (call) =>
  stakesOf(call).flatMap((stake) =>
    stake.positions.map((position) => secondPositionRow(call.world.second, stake, position)),
  )

export const order: Method = (call) => {
  const { second } = call.world
  const stake = stakeOf(call)
  openMarket(stake.market)
  if (call.need('mode', 'isolated', 'crossed') !== modeOf(stake))
    throw new Refused('2031', { zh: '保证金模式已改变，请刷新', en: 'The margin mode has changed. Please reload.' })
  const type = call.need('type', 'limit', 'market', 'trigger_limit')
  const effect = call.need('offset', 'open', 'close') as 'open' | 'close'
  const isBuy = (call.need('direction', 'rise', 'fall') === 'rise') === (effect === 'open')
  const wanted = { market: stake.market, isBuy, effect, amount: call.need('quantity') }
  const price = type === 'market' ? undefined : call.need('price')
  if (type !== 'trigger_limit') second.place(stake.userId, { ...wanted, price })
  else {
    const triggerPrice = call.need('trigger_price')
    second.plans.place(stake.userId, { ...wanted, price, triggerPrice, kind: 'plan', by: 'last' })
  }
  call.message = { zh: '委托成功', en: 'Order placed' }
}

export const cancel_entrust: Method = (call) => {
  const { second } = call.world
  const id = call.need('entrust_id')
  const plan = second.plans.of(call.user.userId).find((one) => one.id === id)
  if (plan) second.plans.cancel(plan)
  else second.cancel(second.findOrder(call.user.userId, id))
  call.message = { zh: '撤单成功', en: 'Order cancelled' }
}

export const cancel_all_entrust: Method = (call) => {
  const { second } = call.world
  if (call.need('type', 'limit', 'trigger') === 'trigger') for (const plan of plansOf(call)) second.plans.cancel(plan)
  else for (const one of stakesOf(call).flatMap(({ orders }) => orders)) second.cancel(one)
}

export const close_all_order: Method = (call) => {
  for (const stake of stakesOf(call)) call.world.second.closeAll(stake)
}

/** The margin of an order, or what a position with that price must keep of it. */
export const order_keep_cash: Method = (call) => {
  secondMarket(call)
  const [price, quantity, level] = ['price', 'quantity', 'level'].map((name) => decimal(Number(call.values[name]) || 0))
  return price && quantity && level?.compare(zero) ? plain(price.times(quantity).over(level)) : '0'
}

export const switch_level: Method = (call) =>
  call.world.second.margins.setLeverage(stakeOf(call), Number(call.need('level')))

export const switch_mode: Method = (call) => {
  const isIsolated = call.need('mode', 'isolated', 'crossed') === 'isolated'
  call.world.second.margins.setMode(stakeOf(call), { isIsolated })
}

export const adjust_cash: Method = (call) => {
  const { second } = call.world
  const { stake, position } = second.findPosition(call.user.userId, call.need('order_id'))
  second.margins.adjust(stake, position, call.need('quantity'), call.need('add', 'true', 'false') === 'true')
}

/** All orders that were ever placed in a margin mode in one market. */
function ordersOf(call: Call): ContractOrder[] {
  const [market, isIsolated] = [secondMarket(call), call.need('mode', 'isolated', 'crossed') === 'isolated']
  return call.world.second
    .ordersOf(call.user.userId)
    .filter((one) => one.market === market && one.isIsolated === isIsolated)
}

export const order_history: Method = (call) =>
  rowsBefore(call, ordersOf(call).flatMap(secondFillRows)).map(({ row }) => row)

export const entrust_history: Method = (call) => {
  const { status } = call.values
  const closed = ordersOf(call).filter((one) => one.status !== 'open')
  return rowsBefore(
    call,
    closed.filter((one) => !status || secondOrderRow(one).status === status),
  ).map(secondOrderRow)
}

const walletTypes: Record<string, string> = {
  profit: 'earning',
  insurance: 'earning',
  fee: 'fee',
  funding: 'capital',
  transfer: 'transfer',
  deposit: 'transfer',
}

export const wallet_history: Method = (call) => {
  const coin = call.need('currency').toUpperCase()
  const entries = call.world.ledger
    .entries(call.user.userId)
    .filter((entry) => entry.account === account && entry.coin === coin && walletTypes[entry.kind])
  return rowsBefore(call, entries.reverse()).map(({ time, kind, available = zero }) => ({
    ts: seconds(time),
    type: walletTypes[kind],
    currency: coin,
    amount: plain(available),
  }))
}
