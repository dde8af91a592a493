import type { Call } from '../call'
import { type ContractOrder, opens } from '../world/contracts/ContractOrder'
import type { Contracts } from '../world/contracts/Contracts'
import { liquidationPrice, marginRate } from '../world/contracts/danger'
import type { Plan } from '../world/contracts/Plans'
import { averageOf } from '../world/contracts/rows'
import type { Position, Stake } from '../world/contracts/Stake'
import { isAbove } from '../world/Ledger'
import { plain } from './valuation'

// How the second contract's API writes things: in words, and in seconds.

export const seconds = (time: number): string => String(Math.floor(time / 1000))
export const modeOf = ({ isIsolated }: Stake): string => (isIsolated ? 'isolated' : 'crossed')

/** A position rises or falls; an order opens it or closes it. */
const words = (isLong: boolean, isOpen: boolean) => ({
  direction: isLong ? 'rise' : 'fall',
  offset: isOpen ? 'open' : 'close',
})
const wordsOf = (order: Pick<ContractOrder, 'isBuy' | 'effect'>) => words(order.isBuy === opens(order), opens(order))

const outcome = ({ status, filled }: ContractOrder) => {
  if (status === 'open') return 'underway'
  return status === 'filled' ? 'success' : isAbove(filled) ? 'part_success' : 'cancel'
}

export const secondOrderRow = (order: ContractOrder) => ({
  entrust_id: order.id,
  symbol: order.market.symbol,
  level: order.leverage,
  // A forced reduction and a liquidation have the numbers of the futures.
  typ: order.entrustType ?? (order.isMarket ? 'market' : 'limit'),
  status: outcome(order),
  quantity: plain(order.amount),
  price: order.isMarket ? '' : plain(order.price),
  make_amount: plain(order.filled),
  market_price: averageOf(order),
  ...wordsOf(order),
  time: seconds(order.time),
})

export const secondFillRows = (order: ContractOrder) =>
  order.fills.map(({ price, amount, fee, gain, isMaker, time }) => ({
    time,
    row: {
      symbol: order.market.symbol,
      level: String(order.leverage),
      order_id: order.id,
      price: plain(price),
      quantity: plain(amount),
      fee: plain(fee),
      earning: opens(order) ? '' : plain(gain),
      maker: isMaker,
      ...wordsOf(order),
      time: seconds(time),
    },
  }))

export const secondPlanRow = (plan: Plan) => ({
  entrust_id: plan.id,
  symbol: plan.market.symbol,
  level: plan.leverage,
  quantity: plan.amount ?? '',
  trigger_price: plan.triggerPrice,
  limit_price: plan.price ?? '',
  ...wordsOf(plan),
  time: seconds(plan.time),
})

export function secondPositionRow({ purse }: Contracts, stake: Stake, position: Position) {
  const { market } = stake
  const price = (value: number) => value.toFixed(market.priceDigits)
  return {
    oder_id: position.id,
    symbol: market.symbol,
    mode: modeOf(stake),
    level: stake.leverage,
    direction: words(position.isLong, true).direction,
    quantity: plain(position.amount),
    freezeAmount: plain(stake.frozenOf(position)),
    open_price: price(position.price.toNumber()),
    cash: plain(position.margin),
    cash_rate: marginRate(purse, stake, position).toFixed(6),
    earning: stake.gain(position).toFixed(2),
    tag_price: price(market.mark),
    forecast_close_price: price(liquidationPrice(purse, stake, position)),
    liquidateLevel: String(stake.tierOf(position).level),
    autoLightenRatio: '0',
    createTime: String(position.time),
  }
}

/**
 * The newest rows, or those before the last one that the client has. A page never ends within a second, or the rest of
 * that second would never be asked for.
 */
export function rowsBefore<T extends { time: number }>({ values }: Call, rows: readonly T[]): T[] {
  const second = (time: number) => Math.floor(time / 1000)
  const older = rows
    .filter(({ time }) => !values.prev_ts || second(time) < second(Number(values.prev_ts)))
    .sort((a, b) => b.time - a.time)
  const last = older[19]
  return last ? older.filter(({ time }) => second(time) >= second(last.time)) : older
}
