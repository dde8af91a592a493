import { asText, listOf, or, record, whole } from 'platform/read'
import { General } from 'qv_common/network/General'
import type { TransactionCategory } from 'qv_trade_base/const/constant'
import { QVEntrustDealRecordModel } from '../model/QVEntrustDealRecordModel'
import { QVEntrustLimitModel } from '../model/QVEntrustLimitModel'
import { QVEntrustModel } from '../model/QVEntrustModel'
import { QVEntrustPlanModel } from '../model/QVEntrustPlanModel'
import { accountCodes, type QVTradeType } from './constant'

// What a user may ask about their spot and margin orders.

/** Two coins; in a filter two empty texts stand for all markets. */
export interface Pair {
  currency: string
  exchange: string
}
export const marketOf = ({ currency, exchange }: Pair): string => `${currency}${exchange}`.toLowerCase()

const openOf = (category: TransactionCategory, { currency, exchange }: Pair) => ({
  type: '-1',
  currencyType: currency,
  exchangeType: exchange,
  dayIn3: '1',
  acctType: accountCodes[category],
  timeFrom: '',
  timeTo: '',
  numberFrom: '',
  numberTo: '',
  priceFrom: '',
  priceTo: '',
  status: '3',
  pageIndex: '1',
})
const count = or(whole, undefined)
const limitOrders = record({ noTradeCount: count, entrustTrades: or(listOf(QVEntrustLimitModel.fromJson), undefined) })
const planOrders = record({ noTradeCount: count, planOrders: or(listOf(QVEntrustPlanModel.fromJson), undefined) })

/** The open orders of one market, 50 at most, and how many there are; nothing on a failure. */
export async function requestEntrustDataByMarket(category: TransactionCategory, pair: Pair) {
  const params = { recordType: '0', ...openOf(category, pair), pageSize: '50' }
  const reply = await General.ask('trans', 'getEntrustRecord', params, limitOrders)
  return reply && { data: reply.entrustTrades, noTradeCount: reply.noTradeCount }
}

/** The waiting plan orders of one market, 20 at most, and how many there are; nothing on a failure. */
export async function requestEntrustPlanDataByMarket(category: TransactionCategory, pair: Pair) {
  const params = { recordType: '1', ...openOf(category, pair), pageSize: '20' }
  const reply = await General.ask('trans', 'getEntrustRecord', params, planOrders)
  return reply && { data: reply.planOrders, noTradeCount: reply.noTradeCount }
}

export interface EntrustFilter extends Pair {
  category: TransactionCategory
  tradeType: QVTradeType
  /** Days such as 2024-1-5. */
  start?: string
  end?: string
}

const entrustPage = record({ orders: or(listOf(QVEntrustModel.fromJson), undefined), perId: or(asText, '') })
export type EntrustPage = ReturnType<typeof entrustPage>

export interface Asked {
  /** Where the page begins: what came with the page before, or '' for the first one. */
  perId: string
  showErrorToast?: boolean
}

const orders = (method: string, filter: EntrustFilter, asked: Asked, own: Record<string, string>) =>
  General.ask(
    'entrust',
    method,
    { market: marketOf(filter), type: accountCodes[filter.category], perId: asked.perId, ...own },
    entrustPage,
    { showErrorToast: asked.showErrorToast },
  )

const sides = { buy: '1', sell: '0', all: '-1' }
const planSides = { buy: '3', sell: '4', all: '-1' }
/** When the orders of all markets are wanted, the exchange hears which one the user comes from. */
const from = (filter: Pair, page: Pair) => (marketOf(filter) ? '' : marketOf(page))

export const requestEntrustData = (filter: EntrustFilter, page: Pair, asked: Asked) =>
  orders('openOrders', filter, asked, { direction: sides[filter.tradeType], from: from(filter, page) })

export const requestEntrustPlanData = (filter: EntrustFilter, page: Pair, asked: Asked) => {
  const { tradeType, start = '', end = '' } = filter
  return orders('planOrders', filter, asked, { options: planSides[tradeType], from: from(filter, page), start, end })
}

export const requestHistoryEntrustData = (filter: EntrustFilter, asked: Asked) => {
  const { tradeType, start = '', end = '' } = filter
  return orders('historyOrders', filter, asked, { direction: sides[tradeType], start, end })
}

const fills = record({ entrustOrders: or(listOf(QVEntrustDealRecordModel.fromJson), []) })

/** The fills of one order; nothing on a failure. */
export async function requestEntrustDealRecord({ currency, exchange, entrustId }: Pair & { entrustId: string }) {
  const params = { currencyType: currency, exchangeType: exchange, entrustId }
  const shown = { showLoading: true, showErrorToast: true }
  return (await General.ask('trans', 'entrustDetails', params, fills, shown))?.entrustOrders
}
