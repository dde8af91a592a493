import { listOf, number } from 'platform/read'

/** A bar of the K-line chart. */
export interface QVMarketChartModel {
  /** Seconds since 1970. */
  time: number
  openPrice: number
  closePrice: number
  lowPrice: number
  highPrice: number
  vol: number
}

const bar = (time = 0, openPrice = 0, closePrice = 0, highPrice = 0, lowPrice = 0, vol = 0): QVMarketChartModel => ({
  time,
  openPrice,
  closePrice,
  lowPrice,
  highPrice,
  vol,
})

// Each source has an order of its own.
export const QVMarketChartModel = {
  /** A row of a socket frame, its time in milliseconds. A short one gives a bar of zeros. */
  fromWsJson(row: unknown): QVMarketChartModel {
    const [time = 0, open, high, low, close, volume] = listOf(number)(row)
    return volume === undefined ? bar() : bar(Math.trunc(time / 1000), open, close, high, low, volume)
  },
  /** A row of the chart reply. */
  fromHttpJson(row: unknown): QVMarketChartModel {
    const [time, , , open, close, high, low, volume] = listOf((entry) => Number(entry) || 0)(row)
    return volume === undefined ? bar() : bar(time, open, close, high, low, volume)
  },
}
