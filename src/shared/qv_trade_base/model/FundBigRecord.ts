import { at, or, record, textOrEmpty, whole } from 'platform/read'

/** A large trade of a market. */
export const FundBigRecord = {
  fromJson: record({
    /** Milliseconds since 1970. */
    time: at('0', or(whole, 0)),
    /** 0 for a buy. */
    side: at('1', or(whole, 0)),
    amount: at('2', textOrEmpty),
    price: at('3', textOrEmpty),
  }),
}
export type FundBigRecord = ReturnType<typeof FundBigRecord.fromJson>
