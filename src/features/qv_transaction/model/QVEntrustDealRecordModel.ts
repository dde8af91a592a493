import { asTextOrEmpty, record } from 'platform/read'
import { showTime } from './times'

const fromJson = record({
  transactionPrice: asTextOrEmpty,
  transactionNumber: asTextOrEmpty,
  transactionTotalMoney: asTextOrEmpty,
  /** Milliseconds since 1970. */
  transactionTime: asTextOrEmpty,
})

/** One fill of an order. */
export type QVEntrustDealRecordModel = ReturnType<typeof fromJson>
export const QVEntrustDealRecordModel = {
  fromJson,
  showTime: ({ transactionTime }: QVEntrustDealRecordModel): string => showTime(transactionTime),
}
