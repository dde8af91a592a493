import { asText, type Read, recordsOf } from 'platform/read'
import { FuturesGeneral } from 'qv_common/network/FuturesGeneral'
import { FuturesNetworkTool } from 'qv_common/network/FuturesNetworkTool'
import { soon } from 'qv_network/QVNetwork'
import { barRow, tradeRow } from '../model/marketRows'

const ask = <T>(area: string, method: string, read: Read<T>, params = {}) =>
  FuturesGeneral.ask(FuturesNetworkTool.futuresPublicHostDomain(area), method, read, params, soon)

/** Prices by the symbols of their markets. */
export const priceMap: Read<Partial<Record<string, string>>> = (data) =>
  Object.fromEntries(Object.entries(data as object).map(([symbol, price]) => [symbol, asText(price)]))

/**
 * What anyone may ask about the contract markets, besides their tickers and books, which `FuturesMarketRequest` has. What
 * fails gives nothing.
 */
export const FuturesPublicRemoteService = {
  /** The prices at which positions are valued: of all markets of an area, or of one. */
  markPrice: (area: string, symbol?: string) => ask(area, 'markPrice', priceMap, { symbol }),
  /** The prices of the coins themselves. */
  spotPrice: (area = '') => ask(area, 'spotPrice', priceMap, { side: 'bids' }),
  /** The oldest first. */
  newTrade: (area: string, symbol: string) => ask(area, 'trade', recordsOf(tradeRow), { symbol, size: 20 }),
  /** The oldest first. */
  kline: (area: string, period: string, symbol: string) =>
    ask(area, 'kline', recordsOf(barRow), { symbol, period, size: 1000 }),
}
