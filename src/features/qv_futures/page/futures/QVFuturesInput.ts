import { reaction } from 'mobx'
import { StringUtil } from 'qv_common/utils/StringUtil'
import type { QVHandicapItemModel } from 'qv_trade_base/model/QVDepthModel'
import { offeredUpTo } from 'qv_trade_base/utils/TradeOrder'
import { amountLimit } from './QVFuturesPageDetector'
import type { QVFuturesPageState } from './QVFuturesPageState'
import { disarm } from './QVFuturesPageStatusChange'

// The amount and the slider follow one another, and never pass what can be traded.

const { greaterThanDecStr, isZero, multiplyDecStr, withDecimal } = StringUtil

/** Digits of what the amount field holds: a quantity, or a value. */
export const amountDigits = ({ market }: QVFuturesPageState): number =>
  market.order.isAmountUseCurrency ? market.amountDecimal : market.priceDecimal

function setAmount(page: QVFuturesPageState, text: string): void {
  const limit = amountLimit(page)
  const wanted = limit !== undefined && greaterThanDecStr(text, limit) ? limit : text
  const [, fraction = ''] = wanted.split('.')
  const digits = amountDigits(page)
  page.market.order.amountInputController.text = fraction.length > digits ? withDecimal(wanted, digits) : wanted
}

export function amountInputOnChange(page: QVFuturesPageState): void {
  const { order } = page.market
  setAmount(page, order.amountInputController.text)
  const [typed, limit] = [Number(order.amountInputController.text) || 0, Number(amountLimit(page)) || 0]
  order.sliderValue = typed && limit ? Math.min(100, (100 * typed) / limit) : 0
}

export function sliderProgressOnChange(page: QVFuturesPageState, percent: number): void {
  const part = multiplyDecStr(amountLimit(page) ?? '0', String(percent / 100))
  setAmount(page, isZero(part) ? '' : part)
  page.market.order.sliderValue = percent
}

/** The same share of what can be traded, written in the other coin. */
export function changeUnit(page: QVFuturesPageState, isAmountUseCurrency: boolean): void {
  const { order } = page.market
  order.isAmountUseCurrency = isAmountUseCurrency
  sliderProgressOnChange(page, order.sliderValue)
}

/** A price of the book becomes the order's, with all that is offered up to it. */
export function handicapItemOnTap(page: QVFuturesPageState, level: QVHandicapItemModel): void {
  const { order, book, currentPrice } = page.market
  const price = order.priceInputController
  price.text = StringUtil.convertAsOrigin(String(level.price))
  price.pulse()
  disarm(page)
  const offered = offeredUpTo(book.value, level)
  order.amountInputController.text = order.isAmountUseCurrency ? offered : multiplyDecStr(offered, currentPrice)
  amountInputOnChange(page)
}

/** Another price, leverage or balance may allow less than what is written. */
export function keepWithinLimit(page: QVFuturesPageState): void {
  const excess = () => {
    const limit = amountLimit(page)
    return limit !== undefined && greaterThanDecStr(page.market.order.amountInputController.text, limit) && limit
  }
  page.own(
    reaction(excess, (limit) => {
      if (limit) page.market.order.amountInputController.text = isZero(limit) ? '' : limit
    }),
  )
}
