import { asText, at, listOf, or, type Read, record, whole } from 'platform/read'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { General } from 'qv_common/network/General'
import { FundBigRecord } from 'qv_trade_base/model/FundBigRecord'
import { FundDistribute } from 'qv_trade_base/model/FundDistribute'
import { QVDepthModel } from 'qv_trade_base/model/QVDepthModel'
import { QVMarketChartModel } from 'qv_trade_base/model/QVMarketChartModel'
import { QVTickerDataModel } from 'qv_trade_base/model/QVTickerDataModel'
import { QVTradeRecordModel } from 'qv_trade_base/model/QVTradeRecordModel'
import { QVTickerDataModelEx } from 'qv_trade_base/utils/database_api'

// What anyone may ask about the spot markets. What fails gives nothing and shows nothing.

/** The one member of a reply that is wanted. */
const only = <T>(name: string, read: Read<T>) => {
  const member = record({ found: at(name, or(read, undefined)) })
  return (reply: unknown) => member(reply).found
}
const tickerList = listOf(QVTickerDataModel.fromJson)

const keep = (tickers: readonly QVTickerDataModel[]) =>
  void QVTickerDataModelEx.update(tickers).catch((error) => console.warn(`Prices could not be stored. ${error}`))

/** The prices of one market, or of several by names such as BTC_USDT or tnxbtcusdt. */
export async function requestTickerData(wanted: {
  currency?: string
  exchange?: string
  symbols?: readonly string[]
}): Promise<QVTickerDataModel[] | undefined> {
  const { currency, exchange, symbols = [] } = wanted
  const isPair = currency !== undefined && exchange !== undefined
  const market = (isPair ? `tnx${currency}${exchange}` : symbols.join(',')).toLowerCase()
  if (!market) return
  const tickers = await General.ask('ticker', 'getTickers', { market }, tickerList)
  if (!tickers?.length) return tickers
  keep(tickers)
  // The home tab begins with them.
  defaultQVCacheManager.saveData('mainCurrencyMarketdataKey', JSON.stringify(tickers))
  return tickers
}

/** The prices of all markets in which the area's coin pays. */
export async function requestTickers(area: string): Promise<QVTickerDataModel[] | undefined> {
  const reply = await General.ask('ticker', 'getTickersByArea', { area }, tickerList)
  const tickers = reply?.map((ticker) => ({ ...ticker, exchangeType: area }))
  if (tickers?.length) keep(tickers)
  return tickers
}

/** The order book, joined by a merge step; '' leaves it as it is. */
export const requestDepthData = (currencyType: string, depth: string, exchangeType: string, { length = 10 } = {}) =>
  General.ask(
    'trans',
    'marketDepth',
    { length: String(length), depth, currencyType, exchangeType },
    QVDepthModel.fromJson,
  )

export const requestLastTradesData = (currency: string, exchange: string) =>
  General.ask(
    'trans',
    'getLastTrades',
    { marketName: `${currency}${exchange}`, lastId: '0' },
    listOf(QVTradeRecordModel.fromHttpJson),
  )

/** The last thousand bars; `step` is the length of one in seconds. */
export const requestMarketChart = (currencyType: string, exchangeType: string, step: number) =>
  General.ask(
    'trans',
    'indexMarketChart',
    { currencyType, exchangeType, size: '1000', step: String(step) },
    only('chartData', listOf(QVMarketChartModel.fromHttpJson)),
  )

const analysisName = (currency: string, exchange: string) => `${currency.toUpperCase()}/${exchange}`

export const requestFundDistribute = (currency: string, exchange: string) =>
  General.ask(
    'analysis',
    'getFundDistribute',
    { marketName: analysisName(currency, exchange) },
    only('obj', FundDistribute.fromJson),
  )

export const requestBigRecord = (currency: string, exchange: string) =>
  General.ask(
    'analysis',
    'getBigRecord',
    { marketName: analysisName(currency, exchange), pageNo: '1', pageSize: '20', lastTime: '' },
    only('array', listOf(FundBigRecord.fromJson)),
  )

const flow: Read<[time: number, flow: string]> = (row) => {
  const [time, amount] = listOf((value) => value)(row)
  return [whole(time), asText(amount)]
}

/** What came in or went out in each half hour, by its time in milliseconds; the newest first. */
export const requestFundKLine = (currency: string, exchange: string) =>
  General.ask(
    'analysis',
    'getKline',
    { marketName: analysisName(currency, exchange), timeRange: '30', size: '48' },
    only('array', listOf(flow)),
  )
