import type { FuturesArea } from 'qv_common/websocket/WebSocketManager'
import { futuresAreaOf } from 'qv_trade_base/utils/futuresAreaOf'

/** An area as the exchange knows it: a part of each address, and the kind of account that belongs to it. */
export interface ContractAccount {
  path: FuturesArea
  account: string
}

/** The contract areas: USDT, DQ, and the trading competition. `picker` is the code by which pages name them. */
export const areas = {
  U: { path: 'usdt', account: '1', picker: '0' },
  competition: { path: '', account: '1', picker: '1' },
  DQ: { path: 'dq', account: '2', picker: '3' },
} as const satisfies Record<string, ContractAccount & { picker: string }>
export type AreaType = keyof typeof areas

export const areaOfPath = (path: string): AreaType => (path === areas.DQ.path ? 'DQ' : 'U')

/** The coin that pays tells the area, but a page may say that it is the competition, which is about USDT. */
export function areaOf(symbol: string, picker?: string): AreaType {
  const area = areaOfPath(futuresAreaOf(symbol))
  return area === 'U' && picker === areas.competition.picker ? 'competition' : area
}
