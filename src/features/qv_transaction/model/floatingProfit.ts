import { StringUtil } from 'qv_common/utils/StringUtil'
import { QVEntrustModel } from './QVEntrustModel'

/**
 * What the filled part of an order has gained at a price, with its sign and four decimals at most: "+0.2", "-3", "0". "--"
 * where one of the figures is missing.
 */
export function floatingProfit(order: QVEntrustModel, price: string): string {
  const { completedNumber, avgPrice } = order
  // What isn't filled has gained nothing at any price.
  const isUnfilled = StringUtil.isNum(completedNumber) && StringUtil.isZero(completedNumber)
  if (!isUnfilled && ![completedNumber, avgPrice, price].every(StringUtil.isNum)) return '--'
  const [later, before] = QVEntrustModel.isBuy(order) ? [price, order.avgPrice] : [order.avgPrice, price]
  const profit = StringUtil.multiplyDecStr(order.completedNumber, StringUtil.subtractDecStr(later, before))
  const text = StringUtil.withDecimal(profit, 4, { filterZero: true })
  return StringUtil.greaterThanDecStr(profit, '0') ? `+${text}` : text
}

/** The colour of a gain or a loss; nothing for what is neither. */
export function profitColour(text: string): string | undefined {
  if (!StringUtil.isNum(text) || StringUtil.isZero(text)) return
  return text.startsWith('-') ? 'text-down' : 'text-up'
}
