import { StringUtil } from 'qv_common/utils/StringUtil'
import type { QVTransactionMarket } from './QVTransactionMarket'
import { canTransAmount } from './QVTransactionPageDetector'

// Price, amount and total follow one another in exact decimals. The amount never exceeds what the balance allows.

const { divideDecStr, greaterThanDecStr, isZero, multiplyDecStr, withDecimal } = StringUtil

export function priceInputOnChange(market: QVTransactionMarket): void {
  market.order.isPriceInitialized = true
  amountInputOnChange(market)
}

export function amountInputOnChange(market: QVTransactionMarket): void {
  const { amountInputController: amount, priceInputController: price, isBuy } = market.order
  const most = canTransAmount(market)
  // Without a price nothing is too much to buy yet: the amount waits while the user writes another price.
  const isLimited = !isBuy || !isZero(price.text)
  if (isLimited && greaterThanDecStr(amount.text, most)) amount.text = withDecimal(most, market.pair.numberBixDian)
  updateTotalPriceInput(market)
}

function updateTotalPriceInput(market: QVTransactionMarket): void {
  const { pair, order } = market
  const amount = order.amountInputController.text
  const total = multiplyDecStr(order.priceInputController.text, amount)
  order.totalPriceInputController.text = amount && withDecimal(total, pair.numberBixDian + pair.exchangeBixDian)
  moveSlider(market)
}

export function totalPriceInputOnChange(market: QVTransactionMarket): void {
  const { pair, order } = market
  const { priceInputController: price, amountInputController: amount, totalPriceInputController: total } = order
  const most = canTransAmount(market)
  const wanted = withDecimal(divideDecStr(total.text, price.text), pair.numberBixDian)
  // Without a price no amount is worth the total.
  if (isZero(price.text) || isZero(total.text)) amount.text = ''
  else if (greaterThanDecStr(wanted, most)) {
    total.text = multiplyDecStr(most, price.text)
    amount.text = withDecimal(most, pair.numberBixDian)
  } else amount.text = wanted
  moveSlider(market)
}

export function sliderProgressOnChange(market: QVTransactionMarket, percent: number): void {
  const part = multiplyDecStr(canTransAmount(market), divideDecStr(String(percent), '100'))
  setAmountInputText(market, isZero(part) ? '' : part)
  market.order.sliderValue = percent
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
  const amount = Number(order.amountInputController.text) || 0
  const most = Number(canTransAmount(market))
  if (!amount) order.sliderValue = 0
  else if (most) order.sliderValue = Math.min(100, (100 * amount) / most)
}
