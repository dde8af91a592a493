import type { FuturesArea } from 'qv_common/websocket/WebSocketManager'

/** The area of a contract such as BTC_USDT: the coin that pays tells it. */
export const futuresAreaOf = (symbol: string): FuturesArea => (/_dq$/i.test(symbol) ? 'dq' : 'usdt')
