import type { AreaType } from '../model/areas'

/** What others can do to a contract trading page while it is there. It enters itself in its provider. */
export interface LiveContractPage {
  /** BTC_USDT */
  changeMarket(symbol: string, area?: AreaType): void
  changeTradeType(isBuy: boolean): void
  showPositions(): void
}
