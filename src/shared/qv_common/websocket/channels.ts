import type { QVWSChannel } from 'qv_network/websocket/QVWSChannel'

/** A list of spot tickers, limited to some symbols ("btcusdt,ethusdt") or not. */
export const QVWSTickerChannel = (channel: string, { symbols = '' } = {}): QVWSChannel => ({
  channel,
  data: symbols ? { symbols } : {},
})

export const QVWSSingleTickerChannel = (coin: string, market: string): QVWSChannel => ({
  channel: `top_single_${coin}${market}`.toLowerCase(),
})

/** The order book, merged by a step or, with an empty text, as it is. */
export const QVWSDepthGeneralChannel = (coin: string, depth: string, market: string): QVWSChannel => {
  const kind = depth ? `depth_${depth.replaceAll('.', '')}` : 'length_20'
  return { channel: `dish_${kind}_${`${coin}${market}`.toLowerCase()}default` }
}

/** Bars from a time in milliseconds on. */
export const QVWSKLineChannel = (coin: string, type: string, market: string, startTime: number): QVWSChannel => ({
  channel: `${`${coin}${market}`.toLowerCase()}_kline_${type}`,
  data: { lastTime: String(startTime) },
})

interface FuturesTopic {
  /** The market, or "All"; nothing on the private socket. */
  symbols?: string
  /** ".Ticker", ".DepthWhole@0.1", "Positions.change" … */
  channel: string
  size?: number
  data?: Record<string, unknown>
}

export const WSFuturesGeneralChannel = ({ symbols = '', channel, size, data }: FuturesTopic): QVWSChannel => ({
  channel: `${symbols}${channel}`,
  data: { ...(size ? { size } : {}), ...data },
})
