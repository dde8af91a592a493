import { asText, at, or, record } from 'platform/read'
import { spotSymbol } from '../utils/spotSymbol'

const row = record({
  currency: at('c', or(asText, 'null')),
  exchange: at('e', or(asText, 'null')),
  high: at('h', or(asText, undefined)),
  low: at('l', or(asText, undefined)),
  vol: at('v', or(asText, undefined)),
  last: at('p', or(asText, undefined)),
  lastRmb: at('m', or(asText, undefined)),
  lastDollar: at('d', or(asText, undefined)),
  riseRate: at('r', or(asText, undefined)),
  turnover: at('t', or(asText, undefined)),
  turnoverUsd: at('u', or(asText, undefined)),
})

/** One row of a spot ticker list as its socket sends it: `listOf(QVWSTickerModel)(frame.D)`. */
export function QVWSTickerModel(value: unknown) {
  const ticker = row(value)
  return { ...ticker, symbol: spotSymbol(ticker.currency, ticker.exchange) }
}
export type QVWSTickerModel = ReturnType<typeof QVWSTickerModel>
