import { or, record, text, truth, whole } from 'platform/read'

/** A row of the exchange's rankings. */
export const QVTopTickerDataModel = {
  fromJson: record({
    area: or(whole, 0),
    showName: or(text, ''),
    /** BTC/USDT */
    marketShowName: or(text, ''),
    lastPrice: or(text, ''),
    lastRmbPrice: or(text, ''),
    lastUsdPrice: or(text, ''),
    riseRate: or(text, ''),
    vol: or(text, ''),
    turnover: or(text, ''),
    /** The turnover in USDT. */
    turnover2u: or(text, ''),
    isLever: or(truth, false),
    leverMultiple: or(whole, 0),
  }),
}
export type QVTopTickerDataModel = ReturnType<typeof QVTopTickerDataModel.fromJson>
