import { reaction, runInAction } from 'mobx'
import { StringUtil } from 'qv_common/utils/StringUtil'
import type { QVHandicapItemModel } from 'qv_trade_base/model/QVDepthModel'
import type { FuturesSide } from '../../model/constant'
import { amountLimit, inUnit, quantityDigits } from './limits'
import type { QVFuturesPageState } from './QVFuturesPageState'

// The amount and the slider follow one another, and never pass what can be traded.

const { cutTo, greaterThanDecStr, isZero, multiplyDecStr } = StringUtil

/** Digits of what the amount field holds, a quantity or a value; nothing until they are known. */
export const amountDigits = (page: QVFuturesPageState): number | undefined =>
  page.isAmountUseCurrency ? quantityDigits(page) : page.market.digits?.priceDecimal

/** Writes an amount, or the most that there is. */
function writeAmount(page: QVFuturesPageState, text: string): void {
  const { order } = page.market
  const limit = amountLimit(page)
  const wanted = limit !== undefined && greaterThanDecStr(text, limit) ? limit : text
  order.amountInputController.text = cutTo(wanted, amountDigits(page))
  const [amount, most] = [Number(wanted) || 0, Number(limit) || 0]
  order.sliderValue = amount && most ? Math.min(100, 100 * (amount / most)) : 0
}

export const amountInputOnChange = (page: QVFuturesPageState): void =>
  writeAmount(page, page.market.order.amountInputController.text)

/** The field empties itself when it is entered, and the slider with it. */
export const amountInputOnFocus = (page: QVFuturesPageState): void => writeAmount(page, '')

/** While it is not known how much can be traded, only the slider moves: the amount is written later. */
export function sliderProgressOnChange(page: QVFuturesPageState, percent: number): void {
  const part = multiplyDecStr(amountLimit(page) ?? '0', String(percent / 100))
  writeAmount(page, isZero(part) ? '' : part)
  page.market.order.sliderValue = percent
}

/** What was typed before the digits were known is cut to them, as it will be sent. */
export function keepDigits(page: QVFuturesPageState): void {
  const cut = () => {
    const { digits, order } = page.market
    if (!digits) return
    const { priceInputController: price, triggerInputController: trigger, amountInputController: amount } = order
    for (const field of [price, trigger]) field.text = cutTo(field.text, digits.priceDecimal)
    amount.text = cutTo(amount.text, amountDigits(page))
  }
  page.own(reaction(() => page.market.digits, cut))
}

/** The same share of what can be traded, written in the other coin. */
export function changeUnit(page: QVFuturesPageState, isAmountUseCurrency: boolean): void {
  const { sliderValue } = page.market.order
  // Together: a value in between would pass for a quantity.
  runInAction(() => {
    page.isAmountUseCurrency = isAmountUseCurrency
    sliderProgressOnChange(page, sliderValue)
  })
}

/** The next tap on this side places the order, which can't be larger than what that side can trade. */
export function arm(page: QVFuturesPageState, side?: FuturesSide): void {
  // Together: the slider then tells the share of what can be traded now.
  runInAction(() => {
    page.market.order.armed = side
    amountInputOnChange(page)
  })
}

/** What the user has confirmed has to be confirmed anew. */
export function disarm(page: QVFuturesPageState): void {
  if (page.market.order.armed) arm(page, undefined)
}

/** A price of the book becomes the order's, with all that is offered up to it. */
export function handicapItemOnTap(page: QVFuturesPageState, level: QVHandicapItemModel, offered: string): void {
  const { order, digits, book } = page.market
  // One from the last visit is only there to be looked at.
  if (!book.value || !digits) return
  order.writePrice(level.price, digits.priceDecimal)
  order.priceInputController.pulse()
  disarm(page)
  writeAmount(page, inUnit(page, offered) ?? '')
}

/**
 * Another price, leverage or balance may allow less than what is written. And all of a position stays all of it when its
 * value rises, or a rest would stay behind.
 */
export function keepWithinLimit(page: QVFuturesPageState): void {
  const keep = (limit?: string) => {
    const { amountInputController, sliderValue } = page.market.order
    const { text, hasFocus } = amountInputController
    if (limit === undefined) return
    if (!text && sliderValue && !hasFocus) return sliderProgressOnChange(page, sliderValue)
    const isAll = page.isClosing && sliderValue === 100
    if (text && (isAll || greaterThanDecStr(text, limit))) writeAmount(page, limit)
  }
  // Half of a price that is being typed is another price.
  const isPricing = () => !page.isClosing && page.market.order.priceInputController.hasFocus
  page.own(reaction(() => (isPricing() ? undefined : amountLimit(page)), keep))
}
