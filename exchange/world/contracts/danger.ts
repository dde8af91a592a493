import type { Decimal } from 'qv_common/utils/NumUtil'
import type { Purse } from './Purse'
import type { Position, Stake } from './Stake'

// When a position has to be closed. Everyone's positions are watched at each step of the price, so this counts in plain
// numbers, and keeps those that it has read.

const numbers = new WeakMap<Decimal, number>()
function read(amount: Decimal): number {
  const number = numbers.get(amount) ?? amount.toNumber()
  numbers.set(amount, number)
  return number
}

/** What stands behind some positions of one market. */
interface Backing {
  positions: Position[]
  /** Money, less what other markets' positions need. */
  money: number
  /** Coins of the market itself: their worth moves with its price. */
  coins: number
}

const gainOf = ({ isLong, price, amount }: Position, at: number) =>
  (isLong ? 1 : -1) * (at - read(price)) * read(amount)

const tierAt = (stake: Stake, { amount }: Position, at: number) => stake.tierAt(read(amount) * at)

/** What would be left of a position's gain if it were closed when it has to be. */
function roomOf(stake: Stake, position: Position): number {
  const { mark } = stake.market
  const { keepRate, quickAmount } = tierAt(stake, position, mark)
  return gainOf(position, mark) - read(position.amount) * mark * keepRate + quickAmount
}

function isolated(stake: Stake, position: Position): Backing {
  const held = stake.coins.reduce((all, coin) => all + read(stake.heldOf(coin).worth), 0)
  const share = held && read(position.margin) / held
  const [money = '', coin] = stake.coins
  const heldOf = (name?: string) => (name ? share * read(stake.heldOf(name).amount) : 0)
  return { positions: [position], money: heldOf(money), coins: heldOf(coin) }
}

/** All crossed positions share all that is there. */
function crossed(purse: Purse, stake: Stake): Backing {
  const backing = { positions: stake.positions, money: 0, coins: 0 }
  const seen = new Set<string>()
  for (const one of purse.together(stake)) {
    for (const coin of one.coins) {
      const held = read(one.heldOf(coin).amount)
      const amount = seen.has(coin) ? held : held + read(purse.free(one, coin))
      seen.add(coin)
      if (coin === stake.market.coin) backing.coins += amount
      else backing.money += coin === one.market.quote ? amount : amount * one.market.index
    }
    if (one !== stake) for (const position of one.positions) backing.money += roomOf(one, position)
  }
  return backing
}

const backingOf = (purse: Purse, stake: Stake, position: Position): Backing =>
  stake.isIsolated ? isolated(stake, position) : crossed(purse, stake)

/** What stands behind a position by now, as a part of its worth. */
export function marginRate(purse: Purse, stake: Stake, position: Position): number {
  const { positions, money, coins } = backingOf(purse, stake, position)
  const { mark } = stake.market
  const worth = positions.reduce((all, one) => all + read(one.amount) * mark, 0)
  return worth && positions.reduce((all, one) => all + gainOf(one, mark), money + coins * mark) / worth
}

/** Whether no more is left of a position's margin than it must keep. */
export function isLost(purse: Purse, stake: Stake, position: Position): boolean {
  const { positions, money, coins } = backingOf(purse, stake, position)
  return positions.reduce((all, one) => all + roomOf(stake, one), money + coins * stake.market.mark) <= 0
}

/** The mark price at which that happens; 0 for one that is never reached. */
export function liquidationPrice(purse: Purse, stake: Stake, position: Position): number {
  const backing = backingOf(purse, stake, position)
  // On the way there the positions may fall into other tiers.
  let at = stake.market.mark
  for (let i = 0; i < 4; i++) at = lossPrice(stake, backing, at)
  return at
}

/** The same by the tiers at another price. */
function lossPrice(stake: Stake, { positions, money, coins }: Backing, price: number): number {
  // Everything that moves with the price, and everything that does not.
  let [moving, fixed] = [coins, money]
  for (const one of positions) {
    const [amount, side] = [read(one.amount), one.isLong ? 1 : -1]
    const { keepRate, quickAmount } = tierAt(stake, one, price)
    moving += amount * (side - keepRate)
    fixed += quickAmount - side * amount * read(one.price)
  }
  const at = -fixed / moving
  return Number.isFinite(at) ? Math.max(0, at) : 0
}
