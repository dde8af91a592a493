import { StringUtil } from 'qv_common/utils/StringUtil'
import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'

// What the sheets tell about a position. Amounts are exact, or a rest of the position would stay open.

const { doubleText, isNum, multiplyDecStr, subtractDecStr, withDecimal } = StringUtil
const number = (text = '') => (isNum(text) ? Number(text) : 0)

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
  const [open, leverage] = [number(position.avgPrice), number(position.leverage)]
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
 * Where the position would be closed by force with another margin; "--" while the exchange has not said where that is now.
 * The formula knows neither the second contract's tiers nor what other coins are worth as margin: it only tells how far
 * the exchange's own figure moves.
 */
export function liquidationPrice(
  position: FuturesPositions,
  margin: string,
  { marginRate, quickAmount }: Tier,
  now: string,
): string {
  if (!isNum(now)) return '--'
  const [amount, open] = [number(FuturesPositions.amountZ(position)), number(position.avgPrice)]
  const side = FuturesPositions.isShort(position) ? -1 : 1
  const priceWith = (margin: string) =>
    (number(margin) + number(quickAmount) - side * amount * open) / (amount * number(marginRate) - side * amount)
  const wanted = priceWith(margin)
  const price = Number(now) > 0 ? Number(now) + wanted - priceWith(position.margin) : wanted
  return price > 0 && Number.isFinite(price) ? doubleText(price) : '0'
}

/** An amount of a coin as the sheets show it. */
export const shownAmount = (text: string, digits: number, unit: string): string =>
  `${withDecimal(text, digits) || '--'} ${unit}`
