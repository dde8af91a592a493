import { listOf, number, record } from 'platform/read'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import type { QVDepthModel, QVHandicapItemModel } from 'qv_trade_base/model/QVDepthModel'

const keys = { bids: 'transactionKlineOrderBookBidsCache', asks: 'transactionKlineOrderBookAsksCache' } as const
const levels = listOf(record({ price: number, amount: number }))

/** The last book of a market that was seen here, for a time without the exchange. */
export const storedBook = (pair: string) => {
  const side = (name: keyof typeof keys): QVHandicapItemModel[] => {
    const text = defaultQVCacheManager.getData(keys[name] + pair, '')
    return text ? levels(JSON.parse(text)) : []
  }
  return {
    read(): QVDepthModel | undefined {
      const [asks, bids] = [side('asks'), side('bids')]
      return asks.length && bids.length ? { asks, bids, currentPrice: '--' } : undefined
    },
    save(book?: QVDepthModel): void {
      for (const name of ['asks', 'bids'] as const)
        if (book?.[name].length) defaultQVCacheManager.saveData(keys[name] + pair, JSON.stringify(book[name]))
    },
  }
}
