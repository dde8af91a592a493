// What an order takes, and how large it may be. The exchange reckons the same way and has the last word, so plain numbers
// are exact enough. Money is in the quote coin.

interface Terms {
  isShort: boolean
  price: number
  /** The mark price. */
  mark: number
  leverage: number
}

/** What one unit takes: its margin, and what is lost at once where the price is worse than the mark price. */
export function unitCost({ isShort, price, mark, leverage }: Terms): number {
  const lost = isShort ? mark - price : price - mark
  return lost > 0 ? mark / leverage + lost : price / leverage
}

interface Means extends Terms {
  /** The money that the order can use. */
  free: number
  /** How much more the user's positions of this side may be worth. */
  room: number
}

/** The most that can be opened. */
export function mostOpenable({ free, room, ...terms }: Means): number {
  return Math.max(0, Math.min(free / unitCost(terms), room / terms.mark))
}

/** The two coins of a market, of which a margin can be paid. */
export interface Purse {
  /** The coins that pay: "base", "quote" or both, the first one first. */
  coins: readonly ('base' | 'quote')[]
  base: number
  quote: number
  /** What the base coin costs. */
  spot: number
}

export const worthOf = ({ coins, base, quote, spot }: Purse): number =>
  (coins.includes('quote') ? quote : 0) + (coins.includes('base') ? base * spot : 0)

/** How much of a margin each coin pays. The first one pays what it can. */
export function splitMargin(margin: number, { coins, base, quote, spot }: Purse): { base: number; quote: number } {
  const inBase = (money: number) => (spot ? money / spot : 0)
  const [first, second] = coins
  if (first === 'base') {
    const paid = second ? Math.min(margin, base * spot) : margin
    return { base: inBase(paid), quote: margin - paid }
  }
  const paid = first ? (second ? Math.min(margin, quote) : margin) : 0
  return { base: second ? inBase(margin - paid) : 0, quote: paid }
}
