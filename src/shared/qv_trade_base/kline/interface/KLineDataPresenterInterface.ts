import type { TransactionCategory } from '../../const/constant'
import type { FundBigRecord } from '../../model/FundBigRecord'
import type { FundDistribute } from '../../model/FundDistribute'
import type { QVDepthModel } from '../../model/QVDepthModel'
import type { QVMarketChartModel } from '../../model/QVMarketChartModel'
import type { QVMarketPriceModel } from '../../model/QVMarketPriceModel'
import type { QVTickerDataModel } from '../../model/QVTickerDataModel'
import type { QVTradeRecordModel } from '../../model/QVTradeRecordModel'

/**
 * What a family of markets (spot, futures, second contract) offers to the shared K-line page. A family passes its
 * instance through `observed`, so that the page's views follow the market. Where an answer may be missing, what was
 * shown before stays.
 */
export abstract class KLineDataPresenterInterface {
  currency = ''
  exchange = ''
  /** The contract area of the market. */
  areaType = ''

  changeMarket(currency: string, exchange: string, { areaType = this.areaType } = {}): void {
    Object.assign(this, { currency, exchange, areaType })
  }

  /** Lets the user choose another market of the family. */
  abstract openMarketChoicePage(): Promise<void>
  /** Opens the family's trading page. */
  abstract jumpTrade(
    currency: string,
    exchange: string,
    side: 'buy' | 'sell' | 'all',
    category: TransactionCategory,
  ): void
  /** The other markets of the same coin. */
  abstract marketCompareOnTap(): Promise<QVMarketPriceModel[]>
  /** Only some families can share a market. */
  shareOnTap?(ticker?: QVTickerDataModel): void

  /** The merge steps of the order book. */
  abstract getMarketDepth(): Promise<string[]>
  /** The fraction digits of amounts, and of prices. */
  abstract getNumberBixDian(): Promise<number | undefined>
  abstract getExchangeBixDian(): Promise<number | undefined>

  /** Adds the market to the user's favourites or removes it, and tells whether that was done. */
  abstract favoriteOnTap(isCollect: boolean): Promise<boolean>
  abstract reloadFavoriteInfo(): Promise<boolean>

  abstract reloadTickerData(): Promise<QVTickerDataModel[] | undefined>
  abstract reloadTickerDataSymbols(symbols: readonly string[]): Promise<QVTickerDataModel[] | undefined>
  /** The bars of an interval in seconds. */
  abstract reloadKLineData(seconds: number): Promise<QVMarketChartModel[] | undefined>
  abstract reloadDepthData(book?: { depth?: string; length?: number }): Promise<QVDepthModel | undefined>
  abstract reloadMarketHistoryData(): Promise<QVTradeRecordModel[] | undefined>
  abstract reloadFundDistribute(): Promise<FundDistribute | undefined>
  abstract reloadBigRecord(): Promise<FundBigRecord[] | undefined>
  /** What came in or went out, by time in milliseconds; the newest first. */
  abstract reloadFundKLine(): Promise<[time: number, flow: string][] | undefined>
  /** Only contracts have a mark price. */
  async reloadMarkPrice(): Promise<string | undefined> {
    return undefined
  }
}
