import { asText, or, record } from 'platform/read'
import { showTime } from './times'

const shown = or(asText, '')
const fromJson = record({
  transactionPrice: shown,
  transactionNumber: shown,
  transactionTotalMoney: shown,
  /** Milliseconds since 1970. */
  transactionTime: shown,
})

/** One fill of an order. */
export type QVEntrustDealRecordModel = ReturnType<typeof fromJson>
export const QVEntrustDealRecordModel = {
  fromJson,
  showTime: ({ transactionTime }: QVEntrustDealRecordModel): string => showTime(transactionTime),
}
