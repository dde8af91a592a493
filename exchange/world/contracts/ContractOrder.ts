import type { Decimal } from 'qv_common/utils/NumUtil'
import type { ContractMarket } from '../ContractMarket'
import { decimal, isAbove, zero } from '../Ledger'

/**
 * What an order does. In hedge mode it opens a position or closes one. In one-way mode there is only one, which an order
 * moves up or down, through 0 if it is large enough, or just lessens.
 */
export type Effect = 'open' | 'close' | 'move' | 'lessen'

export interface NewContractOrder {
  market: ContractMarket
  isBuy: boolean
  effect: Effect
  amount: string
  /** Without one it takes what the market gives. */
  price?: string
  /** `ioc` takes what it can get at once, `fok` all or nothing, `maker` only waits. */
  rule?: 'ioc' | 'fok' | 'maker'
  /** How clients name its kind, and what placed it. */
  action?: string
  entrustType?: string
  source?: string
}

export interface ContractFill {
  price: Decimal
  amount: Decimal
  fee: Decimal
  gain: Decimal
  isMaker: boolean
  time: number
}

export interface ContractOrder extends Omit<NewContractOrder, 'price' | 'amount'> {
  id: string
  userId: string
  /** Of a market order, the price at which it came. */
  price: Decimal
  /** The same as a number, which every step of the market's price is compared with. */
  goal: number
  isMarket: boolean
  /** As the user had chosen for the market then. */
  leverage: number
  isIsolated: boolean
  amount: Decimal
  filled: Decimal
  value: Decimal
  /** What one unit keeps frozen until it is filled. */
  unitCost: Decimal
  fills: ContractFill[]
  time: number
  changed: number
  status: 'open' | 'filled' | 'cancelled'
}

const bySide: Record<string, [isBuy: boolean, effect: Effect]> = {
  1: [true, 'open'],
  2: [false, 'open'],
  3: [false, 'close'],
  4: [true, 'close'],
  5: [true, 'move'],
  6: [false, 'move'],
}
/** What a client's code of a side means; nothing for "0", which only says that the position shall become smaller. */
export const sideOf = (code: string): [isBuy: boolean, effect: Effect] | undefined => bySide[code]

/** The code of an order's side as lists have it: there a lessening one tells its direction. */
export function sideCode({ isBuy, effect }: Pick<ContractOrder, 'isBuy' | 'effect'>): string {
  if (effect === 'lessen') return isBuy ? '8' : '7'
  return Object.keys(bySide).find((code) => bySide[code]?.[0] === isBuy && bySide[code]?.[1] === effect) ?? ''
}

export const restOf = ({ amount, filled }: ContractOrder): Decimal => amount.minus(filled)
export const opens = ({ effect }: Pick<ContractOrder, 'effect'>): boolean => effect === 'open' || effect === 'move'

/** Whether the market's price has come to the order's. */
export const isReached = ({ isMarket, isBuy, goal, market }: ContractOrder): boolean =>
  isMarket || (isBuy ? market.last <= goal : market.last >= goal)

/**
 * What one unit takes to open: its margin, and what is lost at once where the price is worse than the mark price.
 * Clients compute the same before they let an order be written.
 */
export function unitCost(price: Decimal, mark: Decimal, leverage: number, isBuy: boolean): Decimal {
  const lost = isBuy ? price.minus(mark) : mark.minus(price)
  const margin = (isAbove(lost) ? mark : price).over(decimal(leverage))
  return rounded(isAbove(lost) ? margin.plus(lost) : margin)
}

/** The margin alone. A sale below the market's price is filled at the market's, and takes as much. */
export const plainCost: typeof unitCost = (price, mark, leverage, isBuy) =>
  rounded((isBuy ? price : greater(price, mark)).over(decimal(leverage)))

/** Eight digits behind the point are enough for everyone; without an end an exact fraction would grow for ever. */
export const rounded = (amount: Decimal): Decimal => decimal(amount.toFixed(8))
/** The same, but never more than there was. */
export const cut = (amount: Decimal): Decimal => decimal(amount.formatNum(8))
export const sum = (amounts: Decimal[]): Decimal => amounts.reduce((total, amount) => total.plus(amount), zero)
export const greater = (a: Decimal, b: Decimal): Decimal => (isAbove(a, b) ? a : b)
