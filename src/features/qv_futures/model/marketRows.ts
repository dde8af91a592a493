import { listOf, number, type Read } from 'platform/read'
import type { QVMarketChartModel } from 'qv_trade_base/model/QVMarketChartModel'
import type { QVTradeRecordModel } from 'qv_trade_base/model/QVTradeRecordModel'

// Both contract back ends write bars and trades as rows of figures.

export const barRow: Read<QVMarketChartModel> = (row) => {
  const [openPrice = 0, highPrice = 0, lowPrice = 0, closePrice = 0, vol = 0, time = 0] = listOf(number)(row)
  return { time: Math.trunc(time), openPrice, closePrice, lowPrice, highPrice, vol }
}

export const tradeRow: Read<QVTradeRecordModel> = (row) => {
  const [price = '', amount = '', side, date] = listOf((figure) => figure)(row)
  return {
    price: String(price),
    amount: String(amount),
    type: Number(side) === 1 ? 'buy' : 'sell',
    date: Math.trunc(Number(date) || 0),
  }
}

/** Of bars with the oldest first. The first one may be cut off by the time asked for. */
export const newestFirst = (bars: readonly QVMarketChartModel[]): QVMarketChartModel[] => bars.slice(1).reverse()

const units = [
  [604800, 'W'],
  [86400, 'D'],
  [3600, 'H'],
  [60, 'M'],
] as const

/** An interval as so many minutes, hours, days or weeks. */
export function intervalOf(seconds: number): [count: number, unit: string] {
  const [length, unit] = units.find(([one]) => seconds % one === 0) ?? [60, 'M']
  return [seconds / length, unit]
}
