import { asText, at, listOf, type Read, record, recordsOf, whole } from 'platform/read'
import { General } from 'qv_common/network/General'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { soon } from 'qv_network/QVNetwork'
import { FundBigRecord } from 'qv_trade_base/model/FundBigRecord'
import { FundDistribute } from 'qv_trade_base/model/FundDistribute'
import { QVDepthModel } from 'qv_trade_base/model/QVDepthModel'
import { QVMarketChartModel } from 'qv_trade_base/model/QVMarketChartModel'
import { QVTradeRecordModel } from 'qv_trade_base/model/QVTradeRecordModel'

// What anyone may ask about the spot markets. What fails gives nothing and shows nothing.

/** The one member of a reply that is wanted. */
const only = <T>(name: string, read: Read<T>) => {
  const member = record({ found: at(name, read) })
  return (reply: unknown) => member(reply).found
}
/** The order book, joined by a merge step; '' leaves it as it is. */
export const requestDepthData = (currencyType: string, depth: string, exchangeType: string, { length = 10 } = {}) =>
  General.ask(
    'trans',
    'marketDepth',
    { length: String(length), depth, currencyType, exchangeType },
    QVDepthModel.fromJson,
    soon,
  )

export const requestLastTradesData = (currency: string, exchange: string) =>
  General.ask(
    'trans',
    'getLastTrades',
    { marketName: `${currency}${exchange}`, lastId: '0' },
    recordsOf(QVTradeRecordModel.fromHttpJson),
    soon,
  )

/** The last thousand bars; `step` is the length of one in seconds. */
export const requestMarketChart = (currencyType: string, exchangeType: string, step: number) =>
  General.ask(
    'trans',
    'indexMarketChart',
    { currencyType, exchangeType, size: '1000', step: String(step) },
    only('chartData', recordsOf(QVMarketChartModel.fromHttpJson)),
    soon,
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
    only('array', recordsOf(FundBigRecord.fromJson)),
  )

const flow: Read<[time: number, flow: string]> = (row) => {
  const [time, amount] = listOf((value) => value)(row)
  const written = asText(amount)
  // One wrong point would spoil the whole chart.
  if (!StringUtil.isNum(written)) throw new TypeError(`${written} where a number should be`)
  return [whole(time), written]
}

/** What came in or went out in each half hour, by its time in milliseconds; the newest first. */
export const requestFundKLine = (currency: string, exchange: string) =>
  General.ask(
    'analysis',
    'getKline',
    { marketName: analysisName(currency, exchange), timeRange: '30', size: '48' },
    only('array', recordsOf(flow)),
  )
