import { StringUtil } from 'qv_common/utils/StringUtil'
import type { FuturesMarginOpen } from 'qv_trade_base/model/FuturesMargin'
import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import type { QVFuturesMarket } from './QVFuturesMarket'
import type { OrderButton, QVFuturesPageState } from './QVFuturesPageState'

// What an order takes, and how large it may be. The exchange computes the same and has the last word, so plain numbers
// are exact enough; a result is cut and never rounded up.

const number = (text = '') => (StringUtil.isNum(text) ? Number(text) : 0)
/** Cut to so many digits; two more are written first, so that 0.3 does not become 0.29. */
const cut = (value: number, digits: number) => StringUtil.withDecimal(Math.max(0, value).toFixed(digits + 2), digits)

/** The price of the order being written: of a market order the last one. */
export const orderPrice = ({ market, entrustType }: QVFuturesPageState): string =>
  entrustType === 'market' ? market.currentPrice : market.order.priceInputController.text

/** The tier that the leverage falls into: of those that still allow it, the last. */
export const tierOf = (tiers: readonly FuturesMarginOpen[], leverage: number): FuturesMarginOpen | undefined =>
  tiers.findLast(({ maxLeverage }) => number(maxLeverage) >= leverage)
export const marginOpen = ({ marginOpenList, account }: QVFuturesMarket) => tierOf(marginOpenList, account.leverage)

/** In one-way mode an order first undoes the opposite position, whose margin and profit it can use. */
function relief({ account, tagPrice }: QVFuturesMarket, isShort: boolean): number {
  if (!account.isOneWay) return 0
  const { freezeAmount, extend } = account.freeze ?? {}
  const theory = number(isShort ? extend?.theorySofa : extend?.theoryBofa)
  const opposite = account.positionsList?.findLast((one) => FuturesPositions.isShort(one) !== isShort)
  const held = opposite
    ? number(opposite.margin) + number(FuturesPositions.operatorUnrealizedPnl(opposite, tagPrice))
    : 0
  return number(freezeAmount) + held - theory
}

/** What one unit takes: its margin, and what is lost at once where the price is worse than the mark price. */
function unitCost({ account, tagPrice }: QVFuturesMarket, price: number, isShort: boolean): number {
  const mark = number(tagPrice)
  const lost = isShort ? mark - price : price - mark
  return lost > 0 && mark ? mark / account.leverage + lost : price / account.leverage
}

/** The most that can be opened on a side; nothing while that can't be said. */
export function maxOpenPosition(page: QVFuturesPageState, isShort: boolean): string | undefined {
  const { market } = page
  const { account, currency, exchange, amountDecimal, tagPrice } = market
  const tier = marginOpen(market)
  const price = number(orderPrice(page))
  if (!tier || !account.nominalValue || !price) return
  const inBase = number(account.currencyAvailable) * number(market.spotPrice.value)
  const takes = (coin: string) => account.marginCoins.includes(coin)
  const free = (takes(exchange) ? number(account.exchangeAvailable) : 0) + (takes(currency) ? inBase : 0)
  const amount = (free + relief(market, isShort)) / unitCost(market, price, isShort)
  const { longNominalValue, shortNominalValue, openOrderLongNominalValue, openOrderShortNominalValue } =
    account.nominalValue
  const used = isShort
    ? number(shortNominalValue) + number(openOrderShortNominalValue)
    : number(longNominalValue) + number(openOrderLongNominalValue)
  const mark = number(tagPrice)
  const most = mark ? (number(tier.maxPosition) - used) / mark : Number.POSITIVE_INFINITY
  return cut(Math.min(amount, most), amountDecimal)
}

/** How much of the position of a side is not waiting to be closed yet. */
export function maxClosePosition({ account, amountDecimal }: QVFuturesMarket, isShort: boolean): string | undefined {
  if (!account.positionsList) return
  const position = account.positionsList.findLast((one) => FuturesPositions.isShort(one) === isShort)
  return cut(position ? number(FuturesPositions.amountZ(position)) - number(position.freezeAmount) : 0, amountDecimal)
}

const larger = (a?: string, b?: string) => (StringUtil.greaterThanDecStr(a ?? '', b ?? '') ? a : (b ?? a))

/** The most that an order button can trade, in the base coin; nothing while that can't be said. */
export function tradable(page: QVFuturesPageState, { isLong, isOpen }: OrderButton): string | undefined {
  const closes = !isOpen || (page.market.account.isOneWay && page.onlyReduce)
  return closes ? maxClosePosition(page.market, isLong) : maxOpenPosition(page, !isLong)
}

/** The most that the form can trade with any of its buttons. */
export function canTransAmount(page: QVFuturesPageState): string | undefined {
  const { isOneWay, isBuy } = page
  const isOpen = isOneWay || isBuy
  const { tradable } = page.family
  const own = tradable(page, { isLong: isBuy, isOpen })
  return isOneWay ? own : larger(own, tradable(page, { isLong: !isBuy, isOpen }))
}

/** The same in the unit in which the amount is typed. */
export function amountLimit(page: QVFuturesPageState): string | undefined {
  const { order, priceDecimal } = page.market
  const amount = canTransAmount(page)
  if (amount === undefined || order.isAmountUseCurrency) return amount
  const price = orderPrice(page)
  return StringUtil.isZero(price)
    ? undefined
    : StringUtil.withDecimal(StringUtil.multiplyDecStr(amount, price), priceDecimal)
}

/** The margin that an order of a side takes, and from which of the two coins. */
export function openMargin(page: QVFuturesPageState, isShort: boolean) {
  const { market } = page
  const { order, account, currency, exchange, amountDecimal, priceDecimal } = market
  const [price, typed, spot] = [
    number(orderPrice(page)),
    order.amountInputController.text,
    number(market.spotPrice.value),
  ]
  const amount = order.isAmountUseCurrency ? number(typed) : price && number(typed) / price
  const margin = unitCost(market, price, isShort) * amount
  const takes = (coin: string) => account.marginCoins.includes(coin)
  const [own, base] = [number(account.exchangeAvailable), number(account.currencyAvailable) * spot]
  const fromBase = !takes(exchange)
    ? margin
    : !takes(currency)
      ? 0
      : account.marginCoins[0] === exchange
        ? Math.max(0, margin - own)
        : Math.min(margin, base)
  const needed = account.isOneWay ? margin - relief(market, isShort) : margin
  return {
    total: cut(needed, priceDecimal),
    currencyMargin: cut(spot && takes(currency) ? fromBase / spot : 0, amountDecimal),
    exchangeMargin: cut(takes(exchange) ? margin - fromBase : 0, priceDecimal),
  }
}

/** The margin alone, without what a price beside the mark price costs. */
export function unitMargin(page: QVFuturesPageState): string {
  const { order, account, priceDecimal } = page.market
  const [typed, price] = [number(order.amountInputController.text), number(orderPrice(page))]
  return cut((order.isAmountUseCurrency ? typed * price : typed) / account.leverage, priceDecimal)
}
