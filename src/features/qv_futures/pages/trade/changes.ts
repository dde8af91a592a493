import { lightHaptic } from 'platform/device'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { localized } from '../../assets/localized'
import type { AreaType } from '../../model/areas'
import type { FuturesEntrustType } from '../../model/constant'
import { disarm } from './input'
import { QVFuturesAccount, QVFuturesOrder } from './QVFuturesMarket'
import type { QVFuturesPageState } from './QVFuturesPageState'

/**
 * Shows another market, without a symbol the one that the area was left with. One that is not offered changes nothing.
 * The same one begins anew, too.
 */
export async function changeMarket(
  page: QVFuturesPageState,
  symbol: string | undefined,
  area: AreaType = page.market.areaType,
): Promise<void> {
  const wanted = {}
  page.wanted = wanted
  const market = await page.family.open(symbol, area)
  if (!market || page.wanted !== wanted) return
  page.market = market
  if (!page.areaTypeList.includes(area)) page.areaTypeList = [...page.areaTypeList, area]
}

/** Another user sees nothing of what the last one had, nor of the order that he was writing. */
export function changeUser(page: QVFuturesPageState, before?: string): void {
  const { market } = page
  market.account = new QVFuturesAccount(market)
  // Who only signs in goes on with what they wrote.
  if (!before) return
  market.order = new QVFuturesOrder()
  initializePriceValue(page)
}

export const sayTermsChanged = () => CommonToast.show(localized('杠杆或模式已改变，请核对后重新确认'))

/** An order that was confirmed with another leverage or in another mode is no longer the one that was meant. */
export function askAnew(page: QVFuturesPageState): void {
  if (!page.market.order.armed) return
  disarm(page)
  sayTermsChanged()
}

export function changeTradeType(page: QVFuturesPageState, isBuy: boolean): void {
  if (isBuy === page.isBuy) return
  lightHaptic()
  page.market.order.sliderValue = 0
  page.isBuy = isBuy
  disarm(page)
  initializePriceValue(page)
}

export function changeEntrustType(page: QVFuturesPageState, type: FuturesEntrustType): void {
  page.entrustType = type
  disarm(page)
}

export function marketDepthOnChange(page: QVFuturesPageState, step: string): void {
  page.market.before = undefined
  page.market.book = page.market.bookOf(step)
  disarm(page)
}

export function initializePriceValue({ market, isBuy }: QVFuturesPageState): void {
  const { book, digits, order } = market
  if (book.value && digits) order.takeBestPrice(book.value, isBuy, digits.priceDecimal)
}
