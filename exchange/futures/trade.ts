import type { Call, Method } from '../call'
import { contractsOf, isInArea, openMarket, stakeOf, tradedMarket } from '../shared/contractArea'
import { contractPage } from '../shared/contractPage'
import { contractUser } from '../shared/contractUser'
import type { ContractMarket } from '../world/ContractMarket'
import { type ContractOrder, type Effect, opens, sideCode, sideOf } from '../world/contracts/ContractOrder'
import { fillRows, orderRow, planRow } from '../world/contracts/rows'
import type { Stake } from '../world/contracts/Stake'
import { Refused } from '../world/Refused'

const nothingToClose = () => new Refused('10021', { zh: '没有可平的仓位', en: 'There is no position to close' })

/** Which way an order trades. "0" only says that the one-way position shall become smaller. */
function directionOf(call: Call, stake: Stake): [isBuy: boolean, effect: Effect] {
  const side = call.need('side', '0', '1', '2', '3', '4', '5', '6')
  if (stake.isOneWay !== ['0', '5', '6'].includes(side))
    throw new Refused('10023', { zh: '仓位模式已改变，请刷新', en: 'The position mode has changed. Please reload.' })
  const direction = sideOf(side)
  if (direction) return direction
  const [position] = stake.positions
  if (!position) throw nothingToClose()
  return [!position.isLong, 'lessen']
}

/** In a competition there is more to check. */
function checkPlace(call: Call): void {
  openMarket(tradedMarket(call))
  if (!call.area) call.world.contest.check(contractUser(call).userId)
}

const rules: Record<string, 'ioc' | 'maker' | 'fok'> = { 3: 'ioc', 4: 'maker', 5: 'fok' }
/** Clients name a market order "2" or "10"; "11" and "12" take the best price and the best five. */
const marketActions = ['2', '10', '11', '12']

export const order: Method = (call) => {
  checkPlace(call)
  const stake = stakeOf(call)
  const [isBuy, effect] = directionOf(call, stake)
  const action = call.need('action', '1', '3', '4', '5', ...marketActions)
  contractsOf(call).place(stake.userId, {
    market: stake.market,
    isBuy,
    effect,
    action,
    amount: call.need('amount'),
    price: marketActions.includes(action) ? undefined : call.need('price'),
    rule: rules[action],
  })
  call.message = { zh: '委托成功', en: 'Order placed' }
}

export const orderAlgo: Method = (call) => {
  checkPlace(call)
  const stake = stakeOf(call)
  const { algoPrice, amount, bizType, priceType } = call.values
  const [isBuy, effect] = directionOf(call, stake)
  const kind = call.need('orderType', '1', '2') === '1' ? 'plan' : 'stop'
  if (kind === 'stop' && (opens({ effect }) || !stake.against(isBuy))) throw nothingToClose()
  contractsOf(call).plans.place(stake.userId, {
    market: stake.market,
    isBuy,
    effect,
    kind,
    triggerPrice: call.need('triggerPrice'),
    by: priceType === '1' ? 'mark' : 'last',
    bizType,
    price: call.need('action', '1', '2') === '2' ? undefined : algoPrice,
    amount: amount || undefined,
  })
  call.message = { zh: '委托成功', en: 'Order placed' }
}

/** The same call may come again for each position: the second finds nothing and is fine. */
export const closePosition: Method = (call) => {
  const action = call.need('action', ...marketActions)
  contractsOf(call).closeAll(stakeOf(call), { action })
  call.message = { zh: '平仓成功', en: 'Positions closed' }
}

export const cancelOrder: Method = (call) => {
  const contracts = contractsOf(call)
  contracts.cancel(contracts.findOrder(contractUser(call).userId, call.need('orderId')))
  call.message = { zh: '撤单成功', en: 'Order cancelled' }
}

export const cancelAllOrders: Method = (call) => {
  for (const one of [...stakeOf(call).orders]) contractsOf(call).cancel(one)
  call.message = { zh: '撤单成功', en: 'Orders cancelled' }
}

/** Without ids it means all of the market. */
export const cancelAlgos: Method = (call) => {
  const { plans } = contractsOf(call)
  const { userId, market } = stakeOf(call)
  const ids = call.values.ids?.split(',')
  for (const plan of plans.of(userId)) if (plan.market === market && (!ids || ids.includes(plan.id))) plans.cancel(plan)
  call.message = { zh: '撤单成功', en: 'Orders cancelled' }
}

/** A list is of one market, or of all in the area. */
const isMeant = (call: Call, market: ContractMarket) =>
  call.values.symbol ? market.symbol === call.values.symbol.toUpperCase() : isInArea(call, market)

function ordersOf(call: Call): ContractOrder[] {
  const { type } = call.values
  return contractsOf(call)
    .ordersOf(contractUser(call).userId)
    .filter(({ market }) => isMeant(call, market))
    .filter(({ isBuy }) => !type || isBuy === (type === '1'))
}

export const getUndoneOrders: Method = (call) => {
  const { list, ...page } = contractPage(
    call,
    ordersOf(call).filter(({ status }) => status === 'open'),
  )
  return { ...page, list: list.map(orderRow) }
}

export const getHistoryOrders: Method = (call) => {
  const closed = ordersOf(call).filter(({ status }) => status !== 'open')
  const { list, ...page } = contractPage(call, closed, call.values.dateRange || '0')
  return { ...page, list: list.map(orderRow) }
}

/** Filters know four sides; one-way orders have codes of their own, which are meant, too. */
const isSide = (code: number, wanted?: string) => !wanted || [Number(wanted), Number(wanted) + 4].includes(code)

const fillsOf = (orders: ContractOrder[]) =>
  orders.flatMap(fillRows).map((fill) => ({ fill, time: Number(fill.createTime) }))

export const tradeHistory: Method = (call) => {
  const { side, dateRange } = call.values
  const fills = fillsOf(ordersOf(call)).filter(({ fill }) => isSide(fill.side, side))
  const { list, ...page } = contractPage(call, fills, dateRange || '0')
  return { ...page, list: list.map(({ fill }) => fill) }
}

/** The fills of one order. */
export const getTrade: Method = (call) => {
  const found = contractsOf(call).findOrder(contractUser(call).userId, call.need('orderId'))
  const { list, ...page } = contractPage(call, fillsOf([found]))
  return { ...page, list: list.map(({ fill }) => fill) }
}

/** Plan orders, or those that end a position. */
export const getOrderAlgos: Method = (call) => {
  const { side, status, bizType } = call.values
  const kind = call.need('orderType', '1', '2') === '1' ? 'plan' : 'stop'
  const wanted = contractsOf(call)
    .plans.of(contractUser(call).userId)
    .filter((plan) => plan.kind === kind && isMeant(call, plan.market))
    .filter((plan) => isSide(Number(sideCode(plan)), side) && (!bizType || plan.bizType === bizType))
    .filter((plan) => !status || planRow(plan, false).status === status)
  const { list, ...page } = contractPage(call, wanted)
  return { ...page, list: list.map((plan) => planRow(plan, call.isChinese)) }
}
