import { asTextOrEmpty, at, or, record, truth, whole } from 'platform/read'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { sideCodeOf } from 'qv_trade_base/model/FuturesEntrustModel'
import { marketCoins } from 'qv_trade_base/model/marketCoins'

const fill = record({
  /** The leverage; only the second contract tells it. */
  level: asTextOrEmpty,
  orderId: asTextOrEmpty,
  /** 1 and 5 open long, 2 and 6 open short, 3 and 7 close long, 4 and 8 close short. */
  side: or(whole, 0),
  price: asTextOrEmpty,
  amount: asTextOrEmpty,
  feeAmount: asTextOrEmpty,
  feeCurrency: asTextOrEmpty,
  relizedPnl: asTextOrEmpty,
  maker: or(truth, false),
  /** Milliseconds. */
  createTime: asTextOrEmpty,
})

/** What an order of either contract back end has traded at once. */
export type TradeHistoryModel = ReturnType<typeof fill>

const secondFill = record({
  symbol: asTextOrEmpty,
  level: asTextOrEmpty,
  orderId: at('order_id', asTextOrEmpty),
  price: asTextOrEmpty,
  amount: at('quantity', asTextOrEmpty),
  feeAmount: at('fee', asTextOrEmpty),
  relizedPnl: at('earning', asTextOrEmpty),
  maker: or(truth, false),
  time: asTextOrEmpty,
  offset: asTextOrEmpty,
  direction: asTextOrEmpty,
})

function fromSecondContract(map: unknown): TradeHistoryModel {
  const { symbol, time, offset, direction, ...known } = secondFill(map)
  return {
    ...known,
    side: sideCodeOf(offset, direction),
    feeCurrency: marketCoins(symbol).exchangeName || 'USDT',
    // It counts seconds.
    createTime: time && `${time}000`,
  }
}

/** Of a time in milliseconds; "--" for none. */
export const timeText = (time: string): string =>
  /^\d+$/.test(time) ? QVDateUtils.formatTimestamp(Number(time), { pattern: 'yyyy/MM/dd HH:mm:ss' }) : '--'

export const TradeHistoryModel = {
  fromJson: (map: unknown): TradeHistoryModel =>
    (map as { symbol?: unknown }).symbol == null ? fill(map) : fromSecondContract(map),
}
