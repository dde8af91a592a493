import type { Decimal } from 'qv_common/utils/NumUtil'
import { type Account, decimal, isAbove } from './Ledger'
import type { SpotMarket } from './SpotMarket'

export interface NewSpotOrder {
  market: SpotMarket
  side: 'buy' | 'sell'
  price: string
  amount: string
  account?: Account
  /** Waits until the last price has come to this one. */
  triggerPrice?: string
  /** `ioc` takes what it can get at once, `fok` all or nothing, `maker` only waits. */
  rule?: 'ioc' | 'fok' | 'maker'
  /** Borrows what is missing. */
  borrows?: boolean
  /** The proceeds pay back what the account owes. */
  repays?: boolean
  /** Where it came from; `gridBot` marks the orders of grid bots, which only they may cancel. */
  source?: string
}

export const gridBot = '101'

export interface SpotFill {
  price: Decimal
  amount: Decimal
  time: number
}

export interface SpotOrder extends Omit<NewSpotOrder, 'price' | 'amount' | 'triggerPrice'> {
  id: string
  userId: string
  account: Account
  price: Decimal
  amount: Decimal
  triggerPrice?: Decimal
  /** The last price to which the market has to come, and whether it has to rise to it. */
  goal: number
  rises: boolean
  filled: Decimal
  /** What the filled part cost or brought, before the fee. */
  value: Decimal
  /** In the coin that the order brought. */
  fee: Decimal
  fills: SpotFill[]
  time: number
  /** "3" open or partly filled, "1" cancelled, "2" completed, for a plan order triggered. */
  status: '3' | '1' | '2'
  /** What a plan order became when it was triggered. */
  placed?: SpotOrder
}

/** The account that an order names: "0" spot, "1" isolated margin, "2" cross margin. */
export function accountOf(type: string | undefined, market: SpotMarket): Account {
  return type === '2' ? 'cross' : type === '1' ? `lever ${market.name}` : 'spot'
}

/** A plan order waits for its trigger, and only then becomes an order in the book. */
export const isPlan = (order: SpotOrder): boolean => order.triggerPrice !== undefined

/** Whether the market's price has come to the one that the order waits for. */
export const isReached = ({ market, goal, rises }: SpotOrder) => (rises ? market.last >= goal : market.last <= goal)

/** The coin that an open order keeps frozen, and how much of it. */
export function holds({ side, market, price, amount, filled }: SpotOrder): [coin: string, held: Decimal] {
  const rest = amount.minus(filled)
  return side === 'buy' ? [market.quote, price.times(rest)] : [market.coin, rest]
}

/** What one unit of the filled part cost or brought; "0" before the first fill. */
export const average = ({ filled, value, market }: SpotOrder): string =>
  isAbove(filled) ? `${decimal(value.over(filled).formatNum(market.priceDigits))}` : '0'
