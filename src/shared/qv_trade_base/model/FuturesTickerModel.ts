import { asTextOrEmpty, listOf } from 'platform/read'
import { type RowOf, table } from 'qv_database/QVDBObject'

const description = table(
  'FuturesTickerModel',
  {
    symbol: 'TEXT',
    /** The price a day ago. */
    first: 'TEXT',
    high: 'TEXT',
    low: 'TEXT',
    last: 'TEXT',
    vol: 'TEXT',
    riseRate: 'TEXT',
    date: 'TEXT',
    lastRmb: 'TEXT',
  },
  { primaryKey: ['symbol'] },
)

/** The prices and the last 24 hours of a contract market. */
export type FuturesTickerModel = RowOf<typeof description>
export const FuturesTickerModel = Object.assign(description, {
  /** The exchange sends the figures in a row; older ones lack the price in yuan. */
  fromJson(symbol: string, figures: unknown): FuturesTickerModel {
    const [first = '', high = '', low = '', last = '', vol = '', riseRate = '', date = '', lastRmb = ''] =
      listOf(asTextOrEmpty)(figures)
    return { symbol, first, high, low, last, vol, riseRate, date, lastRmb }
  },
})
