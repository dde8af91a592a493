import type { Decimal } from 'qv_common/utils/NumUtil'
import { type Account, isAbove } from '../Ledger'
import { type ContractOrder, opens, restOf, rounded, sideCode } from './ContractOrder'
import type { Contracts } from './Contracts'
import { liquidationPrice, marginRate } from './danger'
import type { Plan } from './Plans'
import type { Position, Stake } from './Stake'

// Orders, positions and balances as the lists and the private socket of the futures API show them. None may have a member
// `symbol`, `entrust_id` or `oder_id`: they would mark a record of the second contract.

const text = (amount: Decimal) => rounded(amount).toString()

/** The average price of what is filled, "0" before that. */
export const averageOf = ({ filled, value, market }: ContractOrder): string =>
  isAbove(filled) ? value.over(filled).toFixed(market.priceDigits) : '0'

export function orderRow(order: ContractOrder) {
  const { market, isBuy, isMarket, price, amount, filled, status, time, changed, unitCost } = order
  const isPart = isAbove(filled) && status === 'open'
  return {
    id: order.id,
    userId: order.userId,
    marketId: market.id,
    marketName: market.symbol,
    action: order.action ?? (isMarket ? '2' : '1'),
    entrustType: order.entrustType ?? (isMarket ? '12' : '1'),
    sourceType: order.source ?? '2',
    side: sideCode(order),
    type: isBuy ? '1' : '-1',
    leverage: String(order.leverage),
    price: isMarket ? '' : text(price),
    amount: text(amount),
    tradeAmount: text(filled),
    tradeValue: text(order.value),
    avgPrice: averageOf(order),
    availableAmount: text(restOf(order)),
    value: text(price.times(amount)),
    margin: text(unitCost.times(amount)),
    canCancel: status === 'open',
    cancelStatus: status === 'cancelled' ? '1' : '0',
    // "2" would say "partly filled", too, but takes the order off the list.
    showStatus: { open: isPart ? '7' : '1', filled: '3', cancelled: '5' }[status],
    status: { open: '1', filled: '3', cancelled: '5' }[status],
    orderCode: order.id,
    createTime: String(time),
    modifyTime: String(changed),
  }
}

/** What an order has traded, a row a fill, the newest first. */
export const fillRows = (order: ContractOrder) =>
  order.fills
    .map(({ price, amount, fee, gain, isMaker, time }) => ({
      userId: order.userId,
      orderId: order.id,
      side: Number(sideCode(order)),
      maker: isMaker,
      price: text(price),
      amount: text(amount),
      feeAmount: text(fee),
      feeCurrency: order.market.quote,
      relizedPnl: opens(order) && gain.toNumber() === 0 ? '' : text(gain),
      createTime: String(time),
    }))
    .reverse()

export function positionRow(contracts: Contracts, stake: Stake, position: Position) {
  const { purse } = contracts
  const { market, isOneWay, isIsolated } = stake
  const { isLong, amount, margin, mayAppend, appended } = position
  const gain = stake.gain(position)
  // Who has gained most with the least margin is the first whose position would be made smaller for others.
  const rank = isAbove(margin) ? Math.ceil(gain.over(margin).toNumber() * 4) : 0
  return {
    id: position.id,
    userId: stake.userId,
    marketId: market.id,
    marketName: market.symbol,
    leverage: String(stake.leverage),
    status: '1',
    side: isOneWay ? '2' : isLong ? '1' : '0',
    marginMode: isIsolated ? '1' : '2',
    amount: `${isOneWay && !isLong && isAbove(amount) ? '-' : ''}${text(amount)}`,
    freezeAmount: text(stake.frozenOf(position)),
    avgPrice: position.price.toFixed(market.priceDigits),
    margin: text(isIsolated ? margin.times(stake.cover) : margin),
    marginRate: marginRate(purse, stake, position).toFixed(6),
    unrealizedPnl: text(gain),
    liquidatePrice: liquidationPrice(purse, stake, position).toFixed(market.priceDigits),
    liquidateLevel: String(stake.tierOf(position).level),
    autoLightenRatio: String(Math.min(4, Math.max(0, rank)) / 4),
    originAppendAmount: text(mayAppend),
    appendAmount: text(mayAppend.minus(appended)),
    marginAppendCount: String(position.appends),
    createTime: String(position.time),
  }
}

/** A plan or a stop order. */
export function planRow(plan: Plan, isChinese: boolean) {
  const { market, price = '', status, placed, problem = '', changed } = plan
  const isDone = placed?.status === 'filled'
  return {
    id: plan.id,
    userId: plan.userId,
    marketId: market.id,
    symbol: market.symbol,
    orderType: plan.kind === 'plan' ? '1' : '2',
    action: price ? '1' : '2',
    bizType: plan.bizType ?? '3',
    priceType: plan.by === 'mark' ? '1' : '2',
    side: sideCode(plan),
    amount: plan.amount ?? '',
    tradedAmount: placed ? text(placed.filled) : '0',
    algoPrice: price,
    triggerPrice: plan.triggerPrice,
    submitPrice: placed ? price : '',
    triggerCondition: plan.rises ? '1' : '2',
    triggerTime: status === 'triggered' ? String(changed) : '',
    leverage: String(plan.leverage),
    sourceType: '2',
    status: { waiting: '1', cancelled: '2', triggered: isDone ? '5' : '3', failed: '4' }[status],
    canCancel: status === 'waiting',
    errorDesc: typeof problem === 'string' ? problem : problem[isChinese ? 'zh' : 'en'],
    createTime: String(plan.time),
    modifyTime: String(changed),
  }
}

/** Money that is only there to practise with. */
export const isPlayMoney = (coin: string): boolean => /^K(USD|BTC|ETH)$/.test(coin)

/** What a contract account holds of one coin. */
export function assetRow({ purse, worth }: Contracts, userId: string, account: Account, coin: string) {
  const { available, frozen } = purse.ledger.balance(userId, account, coin)
  const all = available.plus(frozen)
  const spare = text(purse.spare(userId, account, coin))
  return {
    id: `${userId}${coin}`,
    userId,
    currencyName: coin,
    amount: text(all),
    accountBalance: text(all),
    amountCNY: all.times(worth(coin)).over(worth('DQ')).formatNum(2),
    freezeAmount: text(frozen),
    // What new orders may use is the same in both margin modes.
    crossWalletBalance: spare,
    availableBalance: spare,
    allowTransferOutAmount: isPlayMoney(coin) || account === 'futures competition' ? '0' : spare,
    allowRepayLoanAmount: '0',
  }
}
