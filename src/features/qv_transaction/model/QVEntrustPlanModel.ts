import { asText, or, record } from 'platform/read'
import { filledPart } from './filledPart'
import { isOpen } from './QVEntrustModel'
import { shortTime } from './times'

const shown = or(asText, '')
const fromJson = record({
  entrustId: shown,
  /** Milliseconds since 1970. */
  submitTime: shown,
  /** "1" for a buy. */
  type: shown,
  triggerPrice: shown,
  planPrice: shown,
  planAmount: shown,
  currencyType: shown,
  exchangeType: shown,
  status: shown,
  completeNumber: shown,
  /** The average price of what is filled. */
  junjia: shown,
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
