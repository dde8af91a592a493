import { asText, at, or, type Read, record, recordsOf, text, textOrEmpty, whole } from 'platform/read'
import { DiffGeneral } from 'qv_common/network/DiffGeneral'
import { DiffNetworkTool } from 'qv_common/network/DiffNetworkTool'
import { withErrors } from 'qv_common/network/withLoading'
import { FuturesEntrustModel } from 'qv_trade_base/model/FuturesEntrustModel'
import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import { AlgosEntrustFuturesModel } from '../model/AlgosEntrustFuturesModel'
import { FuturesBillModel } from '../model/bills'
import type { FuturesMarginMode } from '../model/constant'
import { TradeHistoryModel } from '../model/TradeHistoryModel'
import { wasDone } from './answers'

const host = DiffNetworkTool.contractHostDomain
const ask = <T>(method: string, read: Read<T>, params = {}) =>
  DiffGeneral.ask(host(), method, read, { type: 'POST', params })
const act = (method: string, params: Record<string, unknown>, shown = {}) =>
  DiffGeneral.act(host(), method, params, shown)

const modeOf = (margin: FuturesMarginMode) => (margin === 'isolated' ? 'isolated' : 'crossed')
const orders = recordsOf(FuturesEntrustModel.fromJson)

/** How the user trades in a market. */
const orderInfo = record({ mode: textOrEmpty, level: or(whole, undefined) })
const funding = record({ nextTime: at('ts', asText), fundingRate: at('funding', asText) })

export interface DiffOrder {
  symbol: string
  /** "limit", "market" or "trigger_limit". */
  type: string
  margin: FuturesMarginMode
  direction: 'rise' | 'fall'
  offset: 'open' | 'close'
  quantity: string
  price: string
  trigger_price?: string
}

/** What the user has at the second contract's back end. What does not arrive is nothing. */
export const DiffContractRemoteService = {
  accountBalance: () => ask('balance', text),
  accountAsset: () => ask('asset', recordsOf(record({ name: text, amount: text, freeze: text }))),
  limitEntrustList: (margin: FuturesMarginMode) => ask('limit_entrust_list', orders, { mode: modeOf(margin) }),
  planEntrustList: (margin: FuturesMarginMode) =>
    ask('plan_entrust_list', recordsOf(AlgosEntrustFuturesModel.fromJson), { mode: modeOf(margin) }),
  orderList: (margin: FuturesMarginMode) =>
    ask('order_list', recordsOf(FuturesPositions.fromJson), { mode: modeOf(margin) }),
  /** An answer that says neither is none. */
  async orderInfo(symbol: string) {
    const { mode, level } = (await ask('symbol_info', orderInfo, { symbol })) ?? {}
    return mode || level ? { mode, level: level ?? 10 } : undefined
  },
  funding: (symbol: string) => DiffGeneral.ask(host(), `funding/${symbol}`, funding),

  /** Who asked shows that it runs, and the answer. Without one the order may stand. */
  order: ({ margin, ...order }: DiffOrder) => act('order', { ...order, mode: modeOf(margin) }),
  cancelEntrust: (id: string, margin: FuturesMarginMode) =>
    wasDone(act('cancel_entrust', { mode: modeOf(margin), entrust_id: id }, withErrors)),
  /** All limit orders of a market, or all that wait for a price. */
  cancelAllEntrust: (margin: FuturesMarginMode, symbol: string, type: 'limit' | 'trigger') =>
    wasDone(act('cancel_all_entrust', { symbol, mode: modeOf(margin), type }, { showErrorToast: true })),
  closeAllOrder: (margin: FuturesMarginMode) => act('close_all_order', { mode: modeOf(margin) }, withErrors),
  /** The margin that a position must keep. */
  orderKeepCash: (position: { symbol: string; level: string; quantity: string; price: string }) =>
    ask('order_keep_cash', text, {
      ...position,
      level: Number(position.level),
      quantity: position.quantity || '0',
    }),
  adjustCash: (add: boolean, id: string, quantity: string) => act('adjust_cash', { add, order_id: id, quantity }),
  switchLevel: (symbol: string, level: number) => wasDone(act('switch_level', { symbol, level }, withErrors)),
  switchMode: (symbol: string, margin: FuturesMarginMode) =>
    wasDone(act('switch_mode', { symbol, mode: modeOf(margin) }, withErrors)),

  // A page of records begins after the last one that is known, whose time is `prev_ts`.
  historyOrder: (margin: FuturesMarginMode, symbol: string, prev_ts?: string) =>
    ask('order_history', recordsOf(TradeHistoryModel.fromJson), { symbol, mode: modeOf(margin), prev_ts }),
  historyEntrust: (margin: FuturesMarginMode, symbol: string, status: string, prev_ts?: string) =>
    ask('entrust_history', orders, { symbol, mode: modeOf(margin), status, prev_ts }),
  walletHistory: (currency: string, prev_ts?: string) =>
    ask('wallet_history', recordsOf(FuturesBillModel.fromJson), { currency, prev_ts }),
}
