import { defaultQVCacheManager as cache } from 'qv_cache_manager/QVCacheManager'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { FuturesDepthModel } from 'qv_trade_base/model/FuturesDepthModel'
import type { QVHandicapItemModel } from 'qv_trade_base/model/QVDepthModel'
import type { QVFuturesAccount, QVFuturesMarket } from './QVFuturesMarket'

// What a futures market looked like when it was left. It is shown until the exchange has answered, and nothing is reckoned
// with it.

const unknown = '--'

export interface MarketLook {
  price: string
  tagPrice: string
  book?: FuturesDepthModel
}

export function lookOf(symbol: string): MarketLook {
  const book = FuturesDepthModel.fromJson(cache.getForeverData(`DepthData_${symbol}`, {}))
  return {
    price: cache.getForeverData(`price${symbol}`, unknown),
    tagPrice: cache.getForeverData(`tagPrice${symbol}`, unknown),
    book: book.asks.length && book.bids.length ? book : undefined,
  }
}

const nobody = { owner: '', amount: unknown }

/** What was free of a coin when its owner last looked. Nobody else sees it. */
export function keptAvailable(coin: string, owner: string): string {
  const kept = cache.getForeverData(`available${coin}`, nobody)
  return kept.owner === owner ? kept.amount : unknown
}

export const forgetAvailable = (): void => cache.removeForeverDataOf('available')

const rows = (levels: readonly QVHandicapItemModel[]) => levels.map(({ price, amount }) => [price, amount])

export function keepLook(market: QVFuturesMarket, account: QVFuturesAccount): void {
  const { symbol, currentPrice, tagPrice, book } = market
  const { owner, currencyAvailable, exchangeAvailable } = account
  if (currentPrice !== unknown) cache.saveForeverData(`price${symbol}`, currentPrice)
  if (tagPrice !== unknown) cache.saveForeverData(`tagPrice${symbol}`, tagPrice)
  const { asks, bids } = book.value ?? { asks: [], bids: [] }
  if (asks.length && bids.length) cache.saveForeverData(`DepthData_${symbol}`, { asks: rows(asks), bids: rows(bids) })
  // Of who has just signed out nothing is kept.
  const isHere = owner.split('/')[0] === QVUserInfoManager.sharedInstance.userId
  if (exchangeAvailable === unknown || !isHere) return
  cache.saveForeverData(`available${market.currency}`, { owner, amount: currencyAvailable })
  cache.saveForeverData(`available${market.exchange}`, { owner, amount: exchangeAvailable })
}
