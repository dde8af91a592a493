import { asTextOrEmpty, at, listOf, number, or, record, text } from 'platform/read'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { QVWSTickerModel } from 'qv_common/websocket/QVWSTickerModel'
import type { KeptPrice } from 'qv_trade_base/common/MarketPrices'
import { spotPrices } from 'qv_trade_base/common/spotPrices'
import type { Rows } from './knownMarkets'
import { priceOf } from './prices'

const figures = {
  symbol: text,
  last: asTextOrEmpty,
  lastRmb: asTextOrEmpty,
  lastDollar: asTextOrEmpty,
  high: asTextOrEmpty,
  low: asTextOrEmpty,
  vol: asTextOrEmpty,
  riseRate: asTextOrEmpty,
  turnover: asTextOrEmpty,
  turnoverUsd: asTextOrEmpty,
  time: or(number, 0),
}
const keptRow = record({ ...figures, last: at('currentPrice', asTextOrEmpty), currencyName: text, exchangeName: text })
/** As `storeNewestTickers` keeps them. */
const keptTicker = record({ ...figures, lastDollar: at('dollar', asTextOrEmpty) })
const told = record({ time: figures.time })
const toldTicker = (ticker: unknown) => ({ ...QVWSTickerModel(ticker), ...told(ticker) })
/** Spot prices as the socket tells them, each with its time. */
const QVTickerBeans = record({ ch: asTextOrEmpty, D: or(listOf(toldTicker), []) })

const begin = (prices: readonly KeptPrice[] = []) => spotPrices().begin(prices)

const pageKey = (pageName: string) => `marketSpotPageNameCache${pageName}`

/** The prices that spot lists begin with, until others come: the last ones that they showed. */
export const QVHomeRankingListItemUtils = {
  /** Answers the names of the markets, such as BTC_USDT. */
  readDataFromCache(key: string): string[] | undefined {
    const rows = defaultQVCacheManager.read(key, listOf(keptRow))
    begin(rows)
    return rows?.map(({ currencyName, exchangeName }) => `${currencyName}_${exchangeName}`)
  },
  saveToCache(rows: Rows, key: string): void {
    const kept = rows.map((row) => {
      const { last, before, ...figures } = priceOf(row)
      return { ...row, ...figures, currentPrice: last, lastPrice: before, time: spotPrices().timeOf(row.symbol) }
    })
    if (kept.length) defaultQVCacheManager.saveData(key, JSON.stringify(kept))
  },

  /** The prices asked for last, on whatever page. */
  readTickerDataFromCache: (): void =>
    begin(defaultQVCacheManager.read('mainCurrencyMarketdataKey', listOf(keptTicker))),

  readMarketSpotPageNameFromCache: (pageName: string): void =>
    begin(defaultQVCacheManager.read(pageKey(pageName), QVTickerBeans)?.D),
  saveMarketSpotPageNameToCache(rows: Rows, pageName: string): void {
    const D = rows.flatMap((row) => {
      const { last, lastRmb, lastDollar, vol, riseRate, turnover, turnoverUsd, high, low } = priceOf(row)
      const market = { c: row.currencyName, e: row.exchangeName }
      const figures = { p: last, m: lastRmb, d: lastDollar, v: vol, r: riseRate, t: turnover, u: turnoverUsd }
      return last === '--' ? [] : { ...market, ...figures, h: high, l: low, time: spotPrices().timeOf(row.symbol) }
    })
    if (D.length) defaultQVCacheManager.saveData(pageKey(pageName), JSON.stringify({ ch: 'top_choise', D }))
  },
}
