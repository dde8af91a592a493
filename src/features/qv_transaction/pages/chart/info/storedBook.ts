import { listOf, number, record } from 'platform/read'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import type { QVDepthModel } from 'qv_trade_base/model/QVDepthModel'

const sides = ['asks', 'bids'] as const
const keys = { bids: 'transactionKlineOrderBookBidsCache', asks: 'transactionKlineOrderBookAsksCache' }
const levels = listOf(record({ price: number, amount: number }))

/** The last book of a market that was seen here, for a time without the exchange. */
export function storedBook(market: string): QVDepthModel | undefined {
  const [asks = '', bids = ''] = sides.map((side) => defaultQVCacheManager.getData(keys[side] + market, ''))
  try {
    return { asks: levels(JSON.parse(asks)), bids: levels(JSON.parse(bids)), currentPrice: '--' }
  } catch {
    // There is none, or none that can be read.
    return undefined
  }
}

export function storeBook(market: string, book?: QVDepthModel): void {
  for (const side of sides)
    if (book?.[side].length) defaultQVCacheManager.saveData(keys[side] + market, JSON.stringify(book[side]))
}
