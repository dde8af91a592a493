import { at, or, record, text, whole } from 'platform/read'

/** A large trade of a market. */
export const FundBigRecord = {
  fromJson: record({
    /** Milliseconds since 1970. */
    time: at('0', or(whole, 0)),
    /** 0 for a buy. */
    side: at('1', or(whole, 0)),
    amount: at('2', or(text, '')),
    price: at('3', or(text, '')),
  }),
}
export type FundBigRecord = ReturnType<typeof FundBigRecord.fromJson>
