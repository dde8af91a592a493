import { or, record, text, textOrEmpty, whole } from 'platform/read'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'

const fromHttpJson = record({
  /** Seconds since 1970. */
  date: or(whole, 0),
  amount: or(text, '--'),
  price: or(text, '--'),
  /** The side of the order that waited in the book. */
  type: textOrEmpty,
})

/** One of a market's latest trades. */
export type QVTradeRecordModel = ReturnType<typeof fromHttpJson>
export const QVTradeRecordModel = {
  fromHttpJson,
  dateText: ({ date }: QVTradeRecordModel): string => QVDateUtils.formatTimestamp(date * 1000, { pattern: 'HH:mm:ss' }),
  /** A waiting sale was taken by a buyer. */
  isBuy: ({ type }: QVTradeRecordModel): boolean => type === 'sell',
}
