import { asTextOrDashes, asTextOrEmpty, record } from 'platform/read'
import { filledPart } from './filledPart'
import { isOpen } from './QVEntrustModel'
import { shortTime } from './times'

const fromJson = record({
  entrustId: asTextOrEmpty,
  /** Milliseconds since 1970. */
  submitTime: asTextOrEmpty,
  /** "1" for a buy. */
  type: asTextOrEmpty,
  triggerPrice: asTextOrEmpty,
  planPrice: asTextOrEmpty,
  planAmount: asTextOrEmpty,
  currencyType: asTextOrEmpty,
  exchangeType: asTextOrEmpty,
  status: asTextOrEmpty,
  completeNumber: asTextOrDashes,
  /** The average price of what is filled. */
  junjia: asTextOrDashes,
})

/** A waiting plan order of the market that the trading page shows. */
export type QVEntrustPlanModel = ReturnType<typeof fromJson>
export const QVEntrustPlanModel = {
  fromJson,
  progress: ({ completeNumber, planAmount }: QVEntrustPlanModel): string => filledPart(completeNumber, planAmount),
  shortTime: ({ submitTime }: QVEntrustPlanModel): string => shortTime(submitTime),
  isBuy: ({ type }: QVEntrustPlanModel): boolean => type === '1',
  canCancel: ({ status }: QVEntrustPlanModel): boolean => isOpen(status),
}
