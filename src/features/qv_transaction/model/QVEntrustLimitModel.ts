import { asTextOrDashes, asTextOrEmpty, record } from 'platform/read'
import { filledPart } from './filledPart'
import { isOpen } from './QVEntrustModel'
import { shortTime } from './times'

const fromJson = record({
  entrustId: asTextOrEmpty,
  /** Milliseconds since 1970. */
  submitTime: asTextOrEmpty,
  /** Odd for a buy. */
  type: asTextOrEmpty,
  unitPrice: asTextOrEmpty,
  number: asTextOrEmpty,
  completeNumber: asTextOrDashes,
  /** The average price of what is filled. */
  junjia: asTextOrDashes,
  status: asTextOrEmpty,
  /** "101" for an order of a grid bot. */
  source: asTextOrEmpty,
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
