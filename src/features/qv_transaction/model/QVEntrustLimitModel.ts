import { asText, or, record } from 'platform/read'
import { filledPart } from './filledPart'
import { isOpen } from './QVEntrustModel'
import { shortTime } from './times'

const shown = or(asText, '')
const fromJson = record({
  entrustId: shown,
  /** Milliseconds since 1970. */
  submitTime: shown,
  /** Odd for a buy. */
  type: shown,
  unitPrice: shown,
  number: shown,
  completeNumber: shown,
  /** The average price of what is filled. */
  junjia: shown,
  status: shown,
  /** "101" for an order of a grid bot. */
  source: shown,
})

/** An open limit order of the market that the trading page shows. */
export type QVEntrustLimitModel = ReturnType<typeof fromJson>
export const QVEntrustLimitModel = {
  fromJson,
  progress: ({ completeNumber, number }: QVEntrustLimitModel): string => filledPart(completeNumber, number),
  shortTime: ({ submitTime }: QVEntrustLimitModel): string => shortTime(submitTime),
  isBuy: ({ type }: QVEntrustLimitModel): boolean => !/^[+-]?\d*[02468]$/.test(type),
  isGridTrade: ({ source }: QVEntrustLimitModel): boolean => source === '101',
  /** Only the bot cancels its orders. */
  canCancel: (order: QVEntrustLimitModel): boolean => !QVEntrustLimitModel.isGridTrade(order) && isOpen(order.status),
}
