import { StringUtil } from 'qv_common/utils/StringUtil'
import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import type { Purse } from './orderSums'

// What the sheets tell about a position. Amounts are exact, or a rest of the position would stay open.

const { doubleText, isNum, multiplyDecStr, subtractDecStr, toNumber, withDecimal } = StringUtil

/** What can still be closed of it. Whole numbers stay whole; others have a fraction, if only ".0". */
export function closable(position: FuturesPositions): string {
  const parts = [FuturesPositions.amountZ(position), position.freezeAmount] as const
  const rest = subtractDecStr(...parts)
  if (rest.startsWith('-')) return '0'
  return parts.some((part) => part.includes('.')) ? doubleText(rest) : rest
}

/** What closing so much at a price brings; "--" while that can't be said. */
export function expectedProfit(position: FuturesPositions, price: string, amount: string, digits: number): string {
  if (!isNum(price) || !isNum(amount)) return '--'
  const [from, to] = FuturesPositions.isShort(position) ? [price, position.avgPrice] : [position.avgPrice, price]
  const profit = withDecimal(multiplyDecStr(subtractDecStr(to, from), amount), digits)
  return StringUtil.isZero(profit) ? profit.replace('-', '') : profit
}

/** The price at which so large a part of the margin is gained or lost. */
export function triggerPrice(position: FuturesPositions, isProfit: boolean, part: number): string {
  const [open, leverage] = [toNumber(position.avgPrice), toNumber(position.leverage)]
  if (!leverage) return ''
  const rises = isProfit !== FuturesPositions.isShort(position)
  const move = part / leverage
  return doubleText(open * (rises ? 1 + move : 1 - move))
}

interface Tier {
  marginRate: string
  quickAmount: string
}

/**
 * Where the position would be closed by force with so much more margin, or less; "--" while that can't be said. The second
 * contract does not tell its tiers, so this only reckons how far the exchange's own figure moves.
 */
export function liquidationPrice(
  position: FuturesPositions,
  change: number,
  { marginRate, quickAmount }: Tier,
  now: string,
  { coins, quote }: Purse,
): string {
  if (!isNum(now)) return '--'
  const amount = toNumber(FuturesPositions.amountZ(position)) * (FuturesPositions.isShort(position) ? -1 : 1)
  // What a step of the price brings, less what must be kept then.
  const step = amount - Math.abs(amount) * toNumber(marginRate)
  const behind = toNumber(position.margin) + toNumber(quickAmount) - amount * toNumber(position.avgPrice)
  const at = Number(now) || -behind / step
  // Where coins serve as margin, their worth moves with the price, too, and the exchange does not say how many there are.
  const hasCoins = Math.abs(behind + at * step) > toNumber(position.margin) / 100 || change > quote
  if (coins.includes('base') && hasCoins) return '--'
  const price = at - change / step
  return price > 0 && Number.isFinite(price) ? doubleText(price) : '0'
}

/** An amount of a coin as the sheets show it. */
export const shownAmount = (text: string, digits = 2, unit: string): string =>
  `${withDecimal(text, digits) || '--'} ${unit}`
