import { record, recordsOf } from 'platform/read'
import { FuturesGeneral } from 'qv_common/network/FuturesGeneral'
import { FuturesNetworkTool } from 'qv_common/network/FuturesNetworkTool'
import { type ShownOptions, withMessage } from 'qv_common/network/withLoading'
import { FuturesEntrustModel } from 'qv_trade_base/model/FuturesEntrustModel'
import { AlgosEntrustFuturesModel } from '../model/AlgosEntrustFuturesModel'
import { TradeHistoryModel } from '../model/TradeHistoryModel'
import { wasDone } from './answers'

const host = FuturesNetworkTool.futuresTradeHostDomain
const orders = record({ list: recordsOf(FuturesEntrustModel.fromJson) })
const algos = record({ list: recordsOf(AlgosEntrustFuturesModel.fromJson) })
const fills = record({ list: recordsOf(TradeHistoryModel.fromJson) })
const pageSize = 20

/** Refusals of orders outside a trading competition: it has not begun, and it is over. */
export const contestCodes = { waits: '14309', ended: '14310' }

/** Page by page, range 0 being the last days and 1 all before them. */
interface Range {
  dateRange: string
  pageNum: string
}

export interface NewOrder {
  symbol: string
  side: string
  action: string
  /** Empty for a market order. */
  price: string
  amount: string
}

/** An order that waits for a price: a plan (type "1"), or one that takes a profit or ends a loss ("2"). */
export interface NewAlgo {
  symbol: string
  side: string
  orderType: '1' | '2'
  triggerPrice: string
  action?: string
  algoPrice?: string
  amount?: string
  bizType?: string
  priceType?: string
}

/**
 * Orders of the futures back end. An area is told by the text in its addresses, such as "usdt". A list that does not
 * arrive is nothing.
 */
export const FuturesTradeRemoteService = {
  /** `type` "1" are purchases, "-1" sales. */
  getUndoneOrders: async (area: string, symbol: string, { type = '', pageNum = 1 } = {}) =>
    (await FuturesGeneral.ask(host(area), 'getUndoneOrders', orders, { symbol, type, pageNum, pageSize }))?.list,

  /** Of type "1" plan orders, of "2" those that end a position. Status "1" are those that still wait. */
  getOrderAlgos: async (
    area: string,
    symbol: string,
    orderType: '1' | '2',
    { side = '', status = '', pageNum = 1 } = {},
  ) =>
    (
      await FuturesGeneral.ask(host(area), 'getOrderAlgos', algos, {
        symbol,
        side,
        orderType,
        status,
        pageNum,
        pageSize,
      })
    )?.list,

  getHistoryOrders: async (area: string, symbol: string, type: string, range: Range) =>
    (await FuturesGeneral.ask(host(area), 'getHistoryOrders', orders, { symbol, type, ...range, pageSize }))?.list,

  getTradeHistory: async (area: string, symbol: string, side: string, range: Range) =>
    (await FuturesGeneral.ask(host(area), 'tradeHistory', fills, { symbol, side, ...range, pageSize }))?.list,

  /** The fills of one order. */
  getTradeList: async (area: string, symbol: string, orderId: string, pageNum: string) =>
    (await FuturesGeneral.ask(host(area), 'getTrade', fills, { symbol, orderId, pageNum, pageSize }))?.list,

  /** Who asked shows that it runs, and the answer: some codes mean more than their message. Without an answer the order may stand. */
  doOrder: (area: string, order: NewOrder) =>
    FuturesGeneral.act(
      host(area),
      'order',
      { ...order, entrustType: '1' },
      { read: (data) => data, telling: [contestCodes.waits] },
    ),
  orderAlgo: (area: string, order: NewAlgo) => FuturesGeneral.act(host(area), 'orderAlgo', { action: '1', ...order }),

  cancelOrder: (area: string, marketId: string, orderId: string) =>
    wasDone(FuturesGeneral.act(host(area), 'cancelOrder', { marketId, orderId }, withMessage)),
  /** Without ids all of the market are cancelled, whatever the user sees of them. */
  async cancelAlgos(area: string, symbol: string, ids?: readonly string[], shown: ShownOptions = withMessage) {
    // An id that can't be read would name no order, or another one.
    const numbers = ids?.filter((id) => /^\d+$/.test(id)).map(BigInt)
    if (numbers && !numbers.length) return false
    return wasDone(FuturesGeneral.act(host(area), 'cancelAlgos', { symbol, ids: numbers }, shown))
  },
  cancelAllOrders: (area: string, symbol: string, shown: ShownOptions = withMessage) =>
    wasDone(FuturesGeneral.act(host(area), 'cancelAllOrders', { symbol }, shown)),
  /** All positions of a market: at the market's price ("2"), the best one ("11") or the best five ("12"). */
  closePosition: (area: string, symbol: string, action: string) =>
    FuturesGeneral.act(host(area), 'closePosition', { symbol, action }, withMessage),
}
