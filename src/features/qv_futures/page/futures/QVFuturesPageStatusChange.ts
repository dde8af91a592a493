import { lightHaptic } from 'platform/device'
import type { FuturesEntrustType } from '../../common/constant'
import type { QVFuturesPageState } from './QVFuturesPageState'

/** Shows another market. One that is not offered changes nothing. */
export async function changeMarket(page: QVFuturesPageState, symbol: string): Promise<void> {
  const wanted = {}
  page.wanted = wanted
  if (symbol === page.market.symbol) return
  const isCompetition = page.market.areaType === 'competition'
  const market = await page.family.open(symbol, isCompetition ? 'competition' : undefined)
  if (market && page.wanted === wanted) page.market = market
}

export function changeTradeType(page: QVFuturesPageState, isBuy: boolean): void {
  if (isBuy === page.isBuy) return
  lightHaptic()
  page.isBuy = isBuy
  page.market.order.sliderValue = 0
  disarm(page)
  initializePriceValue(page)
}

export function changeEntrustType(page: QVFuturesPageState, type: FuturesEntrustType): void {
  page.entrustType = type
  disarm(page)
}

/** What the user has confirmed has to be confirmed anew. */
export function disarm({ market }: QVFuturesPageState): void {
  market.order.armed = undefined
}

export function marketDepthOnChange(page: QVFuturesPageState, step: string): void {
  page.market.book = page.market.bookOf(step)
  disarm(page)
}

export function initializePriceValue({ market, isBuy }: QVFuturesPageState): void {
  if (market.book.value) market.order.takeBestPrice(market.book.value, isBuy, market.priceDecimal)
}
