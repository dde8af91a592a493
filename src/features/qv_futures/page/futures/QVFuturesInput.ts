import { reaction, runInAction } from 'mobx'
import { StringUtil } from 'qv_common/utils/StringUtil'
import type { QVHandicapItemModel } from 'qv_trade_base/model/QVDepthModel'
import { amountLimit, inUnit } from './QVFuturesPageDetector'
import type { QVFuturesPageState } from './QVFuturesPageState'
import { disarm } from './QVFuturesPageStatusChange'

// The amount and the slider follow one another, and never pass what can be traded.

const { cutTo, greaterThanDecStr, isZero, multiplyDecStr } = StringUtil

/** Digits of what the amount field holds: a quantity, or a value. */
export const amountDigits = ({ market, isAmountUseCurrency }: QVFuturesPageState): number =>
  isAmountUseCurrency ? market.amountDecimal : market.priceDecimal

/** Writes an amount, or the most that there is. */
export function writeAmount(page: QVFuturesPageState, text: string): void {
  const { order } = page.market
  const limit = amountLimit(page)
  const wanted = limit !== undefined && greaterThanDecStr(text, limit) ? limit : text
  order.amountInputController.text = cutTo(wanted, amountDigits(page))
  const [amount, most] = [Number(wanted) || 0, Number(limit) || 0]
  order.sliderValue = amount && most ? Math.min(100, (100 * amount) / most) : 0
}

export const amountInputOnChange = (page: QVFuturesPageState): void =>
  writeAmount(page, page.market.order.amountInputController.text)

export function sliderProgressOnChange(page: QVFuturesPageState, percent: number): void {
  const part = multiplyDecStr(amountLimit(page) ?? '0', String(percent / 100))
  writeAmount(page, isZero(part) ? '' : part)
  page.market.order.sliderValue = percent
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

/** A price of the book becomes the order's, with all that is offered up to it. */
export function handicapItemOnTap(page: QVFuturesPageState, level: QVHandicapItemModel, offered: string): void {
  const { order, priceDecimal } = page.market
  order.writePrice(level.price, priceDecimal)
  order.priceInputController.pulse()
  disarm(page)
  writeAmount(page, inUnit(page, offered) ?? '')
}

/** Another price, leverage or balance may allow less than what is written. */
export function keepWithinLimit(page: QVFuturesPageState): void {
  const excess = () => {
    const limit = amountLimit(page)
    return limit !== undefined && greaterThanDecStr(page.market.order.amountInputController.text, limit) && limit
  }
  page.own(reaction(excess, (limit) => limit && writeAmount(page, limit)))
}
