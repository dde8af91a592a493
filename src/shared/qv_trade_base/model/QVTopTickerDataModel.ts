import { or, record, textOrEmpty, truth, whole } from 'platform/read'

/** A row of the exchange's rankings. */
export const QVTopTickerDataModel = {
  fromJson: record({
    area: or(whole, 0),
    showName: textOrEmpty,
    /** BTC/USDT */
    marketShowName: textOrEmpty,
    lastPrice: textOrEmpty,
    lastRmbPrice: textOrEmpty,
    lastUsdPrice: textOrEmpty,
    riseRate: textOrEmpty,
    vol: textOrEmpty,
    turnover: textOrEmpty,
    /** The turnover in USDT. */
    turnover2u: textOrEmpty,
    isLever: or(truth, false),
    leverMultiple: or(whole, 0),
  }),
}
export type QVTopTickerDataModel = ReturnType<typeof QVTopTickerDataModel.fromJson>
