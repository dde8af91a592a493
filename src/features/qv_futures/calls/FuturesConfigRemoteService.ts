import { asTextOrEmpty, at, listOf, or, type Read, record, truth, whole } from 'platform/read'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { FuturesGeneral } from 'qv_common/network/FuturesGeneral'
import { FuturesNetworkTool } from 'qv_common/network/FuturesNetworkTool'
import { QVDatabase } from 'qv_database/QVDatabase'
import type { RowOf, Table } from 'qv_database/QVDBObject'
import { FuturesCurrencyModel } from 'qv_trade_base/model/FuturesCurrencyModel'
import { FuturesFeeRatioModel } from 'qv_trade_base/model/FuturesFeeRatioModel'
import { FuturesMarginMaintain, FuturesMarginOpen } from 'qv_trade_base/model/FuturesMargin'
import { FuturesMarketModel } from 'qv_trade_base/model/FuturesMarketModel'
import {
  FuturesCurrencyModelEx,
  FuturesFeeRatioModelEx,
  FuturesMarginMaintainEx,
  FuturesMarginOpenEx,
  FuturesMarketModelEx,
} from 'qv_trade_base/utils/futures_database_api'

interface List {
  method: string
  /** The member of the answer that holds the rows. */
  name: string
  versionKey: string
  area?: string
  params?: object
  /** Called as soon as there are rows to read. */
  hasRows?: HasRows
}
type HasRows = () => void

/**
 * Stores what has changed since the version on the device, and tells whether both worked. A refusal is an answer, and so is
 * one without rows, as long as there are some on the device.
 */
async function load<T extends Table & { fromJson: Read<RowOf<T>> }>(
  table: T,
  store: (rows: RowOf<T>[], areAll: boolean) => Promise<void>,
  { method, name, versionKey, area = 'usdt', params, hasRows }: List,
): Promise<boolean> {
  const key = `FUTURE_${versionKey}_CONFIG_VERSION`
  try {
    // The version may have outlived the rows.
    const where = `rowid = (SELECT min(rowid) FROM ${table.name})`
    const known = defaultQVCacheManager.getForeverData(key, 0)
    const [first] = known ? await QVDatabase.sharedInstance.objects(table, { where }) : []
    const version = first ? known : 0
    const read = record({ version: whole, rows: at(name, or(listOf(table.fromJson), undefined)) })
    const [baseUrl, path] = FuturesNetworkTool.futuresConfigHostDomain(area)
    const options = { params: { ...params, version }, read }
    const { data } = await FuturesGeneral.doFuturesRequest(baseUrl, method, path, options)
    const storing = data?.rows?.length ? store(data.rows, version === 0) : undefined
    // Whoever reads them does so after this. The version counts when they are stored.
    if (first || data?.rows) hasRows?.()
    await storing
    if (data && storing) defaultQVCacheManager.saveForeverData(key, data.version)
    return !data || !!data.rows || first !== undefined
  } catch (error) {
    console.warn(`${method}: ${error}`)
    return false
  }
}

/** The coins of an area. Other features ask for those that they need. */
export const getCurrencyList = (contractType?: number, area = '', hasRows?: HasRows): Promise<boolean> =>
  load(FuturesCurrencyModel, FuturesCurrencyModelEx.update, {
    method: 'getCurrencyList',
    name: 'currencyList',
    versionKey: area === 'dq' ? 'CURRENCY_DQ' : 'CURRENCY_USDT',
    area,
    params: { contractType },
    hasRows,
  })

const margins = { method: 'getMargin', name: 'marginList' }

/** What all contract pages read on the device. The exchange answers with the rows of all areas. */
export const tables = {
  currencies: (hasRows?: HasRows) => getCurrencyList(1, 'usdt', hasRows),
  markets: (hasRows?: HasRows) =>
    load(FuturesMarketModel, FuturesMarketModelEx.deleteAndUpdate, {
      method: 'getMarketList',
      name: 'marketList',
      versionKey: 'MARKET_USDT',
      params: { contractType: 1, showWhitelist: true },
      hasRows,
    }),
  feeRatios: (hasRows?: HasRows) =>
    load(FuturesFeeRatioModel, FuturesFeeRatioModelEx.update, {
      method: 'getFeeRatioList',
      name: 'feeRatioList',
      versionKey: 'FEE_RATIO_USDT',
      hasRows,
    }),
  openingMargins: (hasRows?: HasRows) =>
    load(FuturesMarginOpen, FuturesMarginOpenEx.deleteAndUpdate, {
      ...margins,
      versionKey: 'OPENING_MARGIN_USDT',
      params: { type: 1 },
      hasRows,
    }),
  maintenanceMargins: (hasRows?: HasRows) =>
    load(FuturesMarginMaintain, FuturesMarginMaintainEx.deleteAndUpdate, {
      ...margins,
      versionKey: 'MAINTENANCE_MARGIN_USDT',
      params: { type: 2 },
      hasRows,
    }),
}

const host = FuturesNetworkTool.futuresConfigHostDomain
const fundingRate = record({ fundingRate: asTextOrEmpty, nextCalculateTime: asTextOrEmpty })
export const getFundingRate = (marketId: string) =>
  FuturesGeneral.ask(host(), 'getFundingRate', fundingRate, { marketId })

/** Whether the user sees the markets that are hidden from others. */
export const getWhiteList = () => FuturesGeneral.ask(host(), 'inWhiteList', truth)
