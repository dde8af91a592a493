import type { FuturesArea } from 'qv_common/websocket/WebSocketManager'
import { futuresAreaOf } from 'qv_trade_base/utils/futuresAreaOf'

/** The contract areas: USDT, DQ, and the trading competition. `picker` is the code by which pages name them. */
export const areas = {
  U: { path: 'usdt', picker: '0' },
  competition: { path: '', picker: '1' },
  DQ: { path: 'dq', picker: '3' },
} as const satisfies Record<string, { path: FuturesArea; picker: string }>
export type AreaType = keyof typeof areas

export const areaOfPath = (path: string): AreaType => (path === areas.DQ.path ? 'DQ' : 'U')

/** The coin that pays tells the area, unless a page says that it is the competition. */
export const areaOf = (symbol: string, picker?: string): AreaType =>
  picker === areas.competition.picker ? 'competition' : areaOfPath(futuresAreaOf(symbol))
