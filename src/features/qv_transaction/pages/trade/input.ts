import { reaction } from 'mobx'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { canTransAmount, withinBalance } from './limits'
import type { QVTransactionMarket } from './QVTransactionMarket'
import type { QVTransactionPageState } from './QVTransactionPageState'

// Price, amount and total follow one another in exact decimals. The amount never exceeds what the balance allows.

const { divideDecStr, isZero, multiplyDecStr, withDecimal } = StringUtil

export function priceInputOnChange(market: QVTransactionMarket): void {
  const { order } = market
  order.isPriceInitialized = true
  if (order.isSliderEarly) sliderProgressOnChange(market, order.sliderValue)
  else amountInputOnChange(market)
}

/** The book has brought the price. What was typed before stays, and the rest follows from both. */
export function priceOnArrival(market: QVTransactionMarket): void {
  const { amountInputController: amount, totalPriceInputController: total, isSliderEarly } = market.order
  if (total.text && !amount.text && !isSliderEarly) totalPriceInputOnChange(market)
  else priceInputOnChange(market)
}

export function amountInputOnChange(market: QVTransactionMarket): void {
  const { amountInputController: amount } = market.order
  amount.text = withinBalance(market, amount.text)
  updateTotalPriceInput(market)
}

function updateTotalPriceInput(market: QVTransactionMarket): void {
  const { pair, order } = market
  const [price, amount] = [order.priceInputController.text, order.amountInputController.text]
  order.totalPriceInputController.text =
    price && amount && withDecimal(multiplyDecStr(price, amount), pair.numberBixDian + pair.exchangeBixDian)
  moveSlider(market)
}

export function totalPriceInputOnChange(market: QVTransactionMarket): void {
  const { pair, order } = market
  const { priceInputController: price, amountInputController: amount, totalPriceInputController: total } = order
  // Without a price no amount is worth the total.
  const isNothing = isZero(price.text) || isZero(total.text)
  const wanted = isNothing ? '' : withDecimal(divideDecStr(total.text, price.text), pair.numberBixDian)
  amount.text = withinBalance(market, wanted)
  if (amount.text !== wanted) total.text = multiplyDecStr(amount.text, price.text)
  moveSlider(market)
}

export function sliderProgressOnChange(market: QVTransactionMarket, percent: number): void {
  const { order } = market
  const most = canTransAmount(market)
  // A price that is still being typed goes on changing the limit.
  const isEarly = most === undefined || (order.isSliderEarly && order.priceInputController.hasFocus)
  const part = multiplyDecStr(most ?? '0', divideDecStr(String(percent), '100'))
  setAmountInputText(market, isZero(part) ? '' : part)
  order.sliderValue = percent
  order.isSliderEarly = isEarly
}

/** Writes the amount of a slider that was moved early, as soon as the limit is known. */
export function followLimit(page: QVTransactionPageState): void {
  page.own(
    reaction(
      () => {
        const { isSliderEarly, priceInputController } = page.market.order
        return isSliderEarly && !priceInputController.hasFocus && canTransAmount(page.market) !== undefined
      },
      (isKnown) => isKnown && sliderProgressOnChange(page.market, page.market.order.sliderValue),
    ),
  )
}

/** Cuts what has more digits than the coin. */
export function setAmountInputText(market: QVTransactionMarket, text: string): void {
  const { numberBixDian } = market.pair
  const [, fraction = ''] = text.split('.')
  market.order.amountInputController.text = fraction.length > numberBixDian ? withDecimal(text, numberBixDian) : text
  updateTotalPriceInput(market)
}

function moveSlider(market: QVTransactionMarket): void {
  const { order } = market
  order.isSliderEarly = false
  const amount = Number(order.amountInputController.text) || 0
  const most = Number(canTransAmount(market) ?? 0)
  if (!amount) order.sliderValue = 0
  else if (most) order.sliderValue = Math.min(100, (100 * amount) / most)
}
