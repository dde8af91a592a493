import type { Feed } from 'qv_common/websocket/Live'
import type { MarketPrices } from '../common/MarketPrices'
import type { TransactionCategory } from '../const/constant'
import type { FundBigRecord } from '../model/FundBigRecord'
import type { FundDistribute } from '../model/FundDistribute'
import type { QVDepthModel } from '../model/QVDepthModel'
import type { QVMarketChartModel } from '../model/QVMarketChartModel'
import type { QVMarketPriceModel } from '../model/QVMarketPriceModel'
import type { QVTradeRecordModel } from '../model/QVTradeRecordModel'

/** Spot markets, contracts, and those of the second contract. */
type KLineFamily = 'spot' | 'futures' | 'diff'

/** What a module hands to others, so that they can show its markets on the chart page. */
export interface KLineDataPresenterInterface {
  readonly family: KLineFamily
  /** `areaType` is the code of a contract area: "1" for the competition, otherwise the coin that pays tells it. */
  open(currency: string, exchange: string, areaType?: string): Promise<KLineSource>
}

type ChooseMarket = (markets: readonly QVMarketPriceModel[]) => Promise<QVMarketPriceModel | undefined>

/**
 * One market as its family offers it to the chart page: another market is another source. What a family lacks, the page
 * does not show. A `Live` made of a feed keeps its value current.
 */
export interface KLineSource {
  readonly family: KLineFamily
  /** Where a part of the family has markets of the same names, as the trading competition does. */
  readonly area?: string
  readonly currency: string
  readonly exchange: string
  /** The live prices of the family, and the name of this market in them. */
  readonly prices: MarketPrices
  readonly symbol: string
  /** The fraction digits of prices and of amounts. */
  readonly priceDecimal: number
  readonly amountDecimal: number
  /** The merge steps of the order book; the first is the usual one. */
  readonly marketDepth: readonly string[]

  /** Of a contract whose prices are no mark prices already. */
  readonly markPrice?: Feed<string>
  /** The newest bar first, in a new list at each change. An interval is told by its length in seconds. */
  bars(seconds: number, isFullScreen?: boolean): Feed<readonly QVMarketChartModel[]>
  /** Without a step the book is as it is. A longer one, for the depth chart, is only asked for. */
  book(step?: string, length?: number): Feed<QVDepthModel>
  /** The newest first. */
  readonly trades: Feed<readonly QVTradeRecordModel[]>
  readonly funds?: {
    readonly distribution: Feed<FundDistribute>
    readonly largeTrades: Feed<readonly FundBigRecord[]>
    /** What came in or went out, by time in milliseconds; the newest first. */
    readonly flow: Feed<readonly [time: number, flow: string][]>
  }

  /** Lets the user choose another market of the family. */
  choose?(): Promise<KLineSource | undefined>
  /** Opens the family's trading page. */
  trade?(side: 'buy' | 'sell', category: TransactionCategory): void
  /** Adds the market to the user's favourites or removes it, and tells whether that was done. */
  favour?(isWanted: boolean): Promise<boolean>
  /** Gives the coin's markets to `choose`, which shows them side by side, and opens the chosen one. */
  compare?(choose: ChooseMarket): Promise<KLineSource | undefined>
}
