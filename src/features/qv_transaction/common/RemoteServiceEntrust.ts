import { asTextOrEmpty, listOf, or, record, whole } from 'platform/read'
import { General } from 'qv_common/network/General'
import { withErrors } from 'qv_common/network/withLoading'
import type { PageParams } from 'qv_common/widgets/PagedList'
import type { TransactionCategory } from 'qv_trade_base/const/constant'
import { QVEntrustDealRecordModel } from '../model/QVEntrustDealRecordModel'
import { QVEntrustLimitModel } from '../model/QVEntrustLimitModel'
import { QVEntrustModel } from '../model/QVEntrustModel'
import { QVEntrustPlanModel } from '../model/QVEntrustPlanModel'
import { accountCodes } from './accountCodes'
import type { QVTradeType } from './constant'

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

const entrustPage = record({ orders: or(listOf(QVEntrustModel.fromJson), undefined), perId: asTextOrEmpty })

/** A page of orders, the newest first. What fails is said, unless it is one that the user has scrolled to. */
async function orders(method: string, filter: EntrustFilter, { perId = '' }: PageParams, own: Record<string, string>) {
  const params = { market: marketOf(filter), type: accountCodes[filter.category], perId, ...own }
  const page = await General.ask('entrust', method, params, entrustPage, { showErrorToast: !perId })
  return page?.orders && Object.assign(page.orders, { perId: page.perId })
}

const sides = { buy: '1', sell: '0', all: '-1' }
const planSides = { buy: '3', sell: '4', all: '-1' }
/** When the orders of all markets are wanted, the exchange hears which one the user comes from. */
const fromOf = (filter: Pair, from: Pair) => (marketOf(filter) ? '' : marketOf(from))

export const requestEntrustData = (filter: EntrustFilter, from: Pair, page: PageParams) =>
  orders('openOrders', filter, page, { direction: sides[filter.tradeType], from: fromOf(filter, from) })

export const requestEntrustPlanData = (filter: EntrustFilter, from: Pair, page: PageParams) => {
  const { tradeType, start = '', end = '' } = filter
  return orders('planOrders', filter, page, { options: planSides[tradeType], from: fromOf(filter, from), start, end })
}

export const requestHistoryEntrustData = (filter: EntrustFilter, page: PageParams) => {
  const { tradeType, start = '', end = '' } = filter
  return orders('historyOrders', filter, page, { direction: sides[tradeType], start, end })
}

const fills = record({ entrustOrders: or(listOf(QVEntrustDealRecordModel.fromJson), []) })

/** The fills of one order; nothing on a failure. */
export async function requestEntrustDealRecord({ currency, exchange, entrustId }: Pair & { entrustId: string }) {
  const params = { currencyType: currency, exchangeType: exchange, entrustId }
  return (await General.ask('trans', 'entrustDetails', params, fills, withErrors))?.entrustOrders
}
