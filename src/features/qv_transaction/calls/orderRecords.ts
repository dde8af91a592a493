import { asTextOrEmpty, at, or, type Read, record, recordsOf, whole } from 'platform/read'
import { General } from 'qv_common/network/General'
import { withErrors } from 'qv_common/network/withLoading'
import type { PageParams } from 'qv_common/widgets/PagedList'
import type { TransactionCategory } from 'qv_trade_base/const/constant'
import { accountCodes } from '../model/accountCodes'
import type { QVTradeType } from '../model/constant'
import { QVEntrustDealRecordModel } from '../model/QVEntrustDealRecordModel'
import { QVEntrustLimitModel } from '../model/QVEntrustLimitModel'
import { QVEntrustModel } from '../model/QVEntrustModel'
import { QVEntrustPlanModel } from '../model/QVEntrustPlanModel'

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
/** Orders that are counted but not listed did not come: an empty list would say that there are none. */
function openOrders<T>(name: string, read: Read<T>) {
  const answer = record({
    data: at(name, recordsOf(read)),
    isMissing: at(name, (list) => list === undefined || list === null),
    noTradeCount: or(whole, undefined),
  })
  return (value: unknown) => {
    const { isMissing, ...orders } = answer(value)
    if (isMissing && orders.noTradeCount) throw new TypeError(`${orders.noTradeCount} orders, and ${name} is missing`)
    return orders
  }
}
const limitOrders = openOrders('entrustTrades', QVEntrustLimitModel.fromJson)
const planOrders = openOrders('planOrders', QVEntrustPlanModel.fromJson)

/** The open orders of one market, 50 at most, and how many there are; nothing on a failure. */
export const requestEntrustDataByMarket = (category: TransactionCategory, pair: Pair) =>
  General.ask('trans', 'getEntrustRecord', { recordType: '0', ...openOf(category, pair), pageSize: '50' }, limitOrders)

/** The waiting plan orders of one market, 20 at most, and how many there are; nothing on a failure. */
export const requestEntrustPlanDataByMarket = (category: TransactionCategory, pair: Pair) =>
  General.ask('trans', 'getEntrustRecord', { recordType: '1', ...openOf(category, pair), pageSize: '20' }, planOrders)

export interface EntrustFilter extends Pair {
  category: TransactionCategory
  tradeType: QVTradeType
  /** Days such as 2024-1-5. */
  start?: string
  end?: string
}

/** How a list of orders knows its rows. */
export const byEntrustId = {
  idOf: ({ entrustId }: QVEntrustModel) => (entrustId === '0' ? undefined : entrustId || undefined),
}

const entrustPage = record({ orders: recordsOf(QVEntrustModel.fromJson), perId: asTextOrEmpty })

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

const fills = record({ entrustOrders: recordsOf(QVEntrustDealRecordModel.fromJson) })

/** The fills of one order; nothing on a failure. */
export async function requestEntrustDealRecord({ currency, exchange, entrustId }: Pair & { entrustId: string }) {
  const params = { currencyType: currency, exchangeType: exchange, entrustId }
  return (await General.ask('trans', 'entrustDetails', params, fills, withErrors))?.entrustOrders
}
