import { StringUtil } from 'qv_common/utils/StringUtil'
import type { QVTransactionMarket } from './QVTransactionMarket'
import { canTransAmount, withinBalance } from './QVTransactionPageDetector'

// Price, amount and total follow one another in exact decimals. The amount never exceeds what the balance allows.

const { divideDecStr, isZero, multiplyDecStr, withDecimal } = StringUtil

export function priceInputOnChange(market: QVTransactionMarket): void {
  market.order.isPriceInitialized = true
  amountInputOnChange(market)
}

export function amountInputOnChange(market: QVTransactionMarket): void {
  const { amountInputController: amount } = market.order
  amount.text = withinBalance(market, amount.text)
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
  // Without a price no amount is worth the total.
  const isNothing = isZero(price.text) || isZero(total.text)
  const wanted = isNothing ? '' : withDecimal(divideDecStr(total.text, price.text), pair.numberBixDian)
  amount.text = withinBalance(market, wanted)
  if (amount.text !== wanted) total.text = multiplyDecStr(amount.text, price.text)
  moveSlider(market)
}

export function sliderProgressOnChange(market: QVTransactionMarket, percent: number): void {
  const part = multiplyDecStr(canTransAmount(market) ?? '0', divideDecStr(String(percent), '100'))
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
  const most = Number(canTransAmount(market) ?? 0)
  if (!amount) order.sliderValue = 0
  else if (most) order.sliderValue = Math.min(100, (100 * amount) / most)
}
