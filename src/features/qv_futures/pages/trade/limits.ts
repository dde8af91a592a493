import { StringUtil } from 'qv_common/utils/StringUtil'
import type { FuturesMarginOpen } from 'qv_trade_base/model/FuturesMargin'
import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import type { FuturesSide } from '../../model/constant'
import { mostOpenable, type Purse, splitMargin, unitCost, worthOf } from '../../model/orderSums'
import type { QVFuturesMarket } from './QVFuturesMarket'
import type { OrderButton, QVFuturesPageState } from './QVFuturesPageState'

// What the order form can say about the order being written. What can't be said yet is nothing: it limits nobody.

const { divideDecStr, greaterThanDecStr, isNum, multiplyDecStr, subtractDecStr, toNumber, withDecimal } = StringUtil
/** Cut to so many digits, and never rounded up; two more are written first, so that 0.3 does not become 0.29. */
const cut = (value: number, digits: number) => withDecimal(Math.max(0, value).toFixed(digits + 2), digits)

export function getSide({ isOneWay, isReducing }: QVFuturesPageState, { isLong, isOpen }: OrderButton): FuturesSide {
  if (isOneWay) return isReducing ? 'oneway_close' : isLong ? 'oneway_long' : 'oneway_short'
  if (isOpen) return isLong ? 'open_long' : 'open_short'
  return isLong ? 'close_short' : 'close_long'
}

/** Of a market order the last one. */
export const orderPrice = ({ market, entrustType }: QVFuturesPageState): string =>
  entrustType === 'market' ? market.currentPrice : market.order.priceInputController.text

/** The tier that the leverage falls into: of those that still allow it, the last. */
export const tierOf = (tiers: readonly FuturesMarginOpen[], leverage: number): FuturesMarginOpen | undefined =>
  tiers.findLast(({ maxLeverage }) => toNumber(maxLeverage) >= leverage)

export function purseOf({ account, currency, exchange, spotPrice }: QVFuturesMarket): Purse {
  const names: Partial<Record<string, 'base' | 'quote'>> = { [currency]: 'base', [exchange]: 'quote' }
  return {
    coins: account.marginCoins.flatMap((coin) => names[coin.toUpperCase()] ?? []),
    base: toNumber(account.currencyAvailable),
    quote: toNumber(account.exchangeAvailable),
    spot: toNumber(spotPrice.value),
  }
}

/** The position on the other side. */
const opposite = ({ account }: QVFuturesMarket, isShort: boolean) =>
  account.positions.rows?.findLast((one) => FuturesPositions.isShort(one) !== isShort)

/** In one-way mode an order first undoes the opposite position, whose margin and profit it can use. */
function relief(market: QVFuturesMarket, isShort: boolean): number {
  if (!market.account.isOneWay) return 0
  const { freezeAmount, theoryBofa, theorySofa } = market.account.freeze ?? {}
  const position = opposite(market, isShort)
  const held = position
    ? toNumber(position.margin) + toNumber(FuturesPositions.operatorUnrealizedPnl(position, market.tagPrice))
    : 0
  // A crossed one may have lost more than its margin: that is missing from what is free already.
  return toNumber(freezeAmount) + Math.max(0, held) - toNumber(isShort ? theorySofa : theoryBofa)
}

function termsOf(page: QVFuturesPageState, isShort: boolean) {
  const { tagPrice, account } = page.market
  return { isShort, price: toNumber(orderPrice(page)), mark: toNumber(tagPrice), leverage: account.leverage }
}

/** The most that can be opened on a side. */
export function maxOpenPosition(page: QVFuturesPageState, isShort: boolean): string | undefined {
  const { market } = page
  const { isSet, nominalValue, leverage, exchangeAvailable, currencyAvailable } = market.account
  const tier = tierOf(market.marginOpenList, leverage)
  const terms = termsOf(page, isShort)
  if (!isSet || !isNum(exchangeAvailable) || !isNum(currencyAvailable)) return
  if (!nominalValue || !tier || !terms.price || !terms.mark) return
  const { longNominalValue, shortNominalValue, openOrderLongNominalValue, openOrderShortNominalValue } = nominalValue
  const used = isShort
    ? toNumber(shortNominalValue) + toNumber(openOrderShortNominalValue)
    : toNumber(longNominalValue) + toNumber(openOrderLongNominalValue)
  const free = worthOf(purseOf(market)) + relief(market, isShort)
  return cut(mostOpenable({ ...terms, free, room: toNumber(tier.maxPosition) - used }), market.amountDecimal)
}

/**
 * Digits of a quantity in the form; nothing until they are known. A position may have more of them than an order that
 * opens one, and is closed to the last.
 */
export const quantityDigits = ({ market, isClosing }: QVFuturesPageState): number | undefined =>
  isClosing ? market.source.amountDecimal : market.digits?.amountDecimal

/** How much of the position of a side is not waiting to be closed yet. */
export function maxClosePosition({ account, source }: QVFuturesMarket, isShort: boolean): string | undefined {
  if (!account.positions.rows) return
  const position = account.positions.rows.findLast((one) => FuturesPositions.isShort(one) === isShort)
  const rest = position ? subtractDecStr(FuturesPositions.amountZ(position), position.freezeAmount) : '0'
  return withDecimal(rest.startsWith('-') ? '0' : rest, source.amountDecimal)
}

/** The most that an order button can trade, in the base coin. */
export function tradable(page: QVFuturesPageState, { isLong, isOpen }: OrderButton): string | undefined {
  return isOpen && !page.isReducing ? maxOpenPosition(page, !isLong) : maxClosePosition(page.market, isLong)
}

/** The most that the form can trade with any of its buttons, or with the one that waits for its second tap. */
function canTransAmount(page: QVFuturesPageState): string | undefined {
  const { armed } = page.market.order
  const buttons = armed ? page.buttons.filter((button) => getSide(page, button) === armed) : page.buttons
  const [most, other = '0'] = buttons.map((button) => page.family.tradable(page, button))
  return most && greaterThanDecStr(other, most) ? other : most
}

/** A quantity as the form has it: as it is, or as what it is worth at the last price. */
export function inUnit({ market, isAmountUseCurrency }: QVFuturesPageState, amount: string): string | undefined {
  if (isAmountUseCurrency) return amount
  if (!greaterThanDecStr(market.currentPrice, '0')) return
  return withDecimal(multiplyDecStr(amount, market.currentPrice), market.priceDecimal)
}

/** The most that may be written. */
export function amountLimit(page: QVFuturesPageState): string | undefined {
  const amount = canTransAmount(page)
  return amount === undefined ? undefined : inUnit(page, amount)
}

/** What a button would trade of the base coin. Without a last price a value buys nothing yet. */
export function quantity(page: QVFuturesPageState, button: OrderButton): string {
  const { order, currentPrice, amountDecimal } = page.market
  const digits = quantityDigits(page) ?? amountDecimal
  const typed = order.amountInputController.text.trim()
  if (!page.isAmountUseCurrency && !greaterThanDecStr(currentPrice, '0')) return '0'
  const amount = page.isAmountUseCurrency ? typed : divideDecStr(typed, currentPrice)
  const most = page.family.tradable(page, button)
  // Cents were cut, and the price has moved: a little would stay behind.
  const isAll = most && (page.isClosing || Math.abs(toNumber(amount) / toNumber(most) - 1) < 0.01)
  return isAll && order.sliderValue === 100 ? most : withDecimal(amount, digits) || '0'
}

/** The margin that the order takes on a side, and how much of it each of the two coins pays. */
export function openMargin(page: QVFuturesPageState, button: OrderButton) {
  const { market } = page
  const isShort = !button.isLong
  const { account, amountDecimal, priceDecimal } = market
  const margin = unitCost(termsOf(page, isShort)) * toNumber(quantity(page, button))
  const { base, quote } = splitMargin(margin, purseOf(market))
  return {
    total: cut(account.isOneWay ? margin - relief(market, isShort) : margin, priceDecimal),
    currencyMargin: cut(base, amountDecimal),
    exchangeMargin: cut(quote, priceDecimal),
  }
}
