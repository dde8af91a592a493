import type { KLineSource } from 'qv_trade_base/kline/KLineSource'
import { marketCoins } from 'qv_trade_base/model/marketCoins'
import { DiffMarketRemoteService as service } from '../calls/DiffMarketRemoteService'
import { intervalOf, newestFirst } from '../model/marketRows'
import { contractNews } from '../stores/contractFeeds'
import { diffPrices } from '../stores/diffPrices'
import { QvDiffProvider } from '../stores/QvDiffProvider'
import { chooseDiffMarket } from './pickers'
import { navigateToDiffPage } from './tradePages'

/** A market of the second contract for the chart page. */
export async function openDiffMarket(coin: string, payer: string): Promise<KLineSource> {
  const [currency, exchange] = [coin.toUpperCase(), payer.toUpperCase()]
  const symbol = `${currency}_${exchange}`
  const provider = QvDiffProvider.shareInstance
  return {
    family: 'diff',
    currency,
    exchange,
    prices: diffPrices(),
    symbol,
    // The chart shows something until they are known.
    get priceDecimal() {
      return provider.known[symbol]?.priceDecimal ?? 2
    },
    get amountDecimal() {
      return provider.known[symbol]?.amountDecimal ?? 2
    },
    marketDepth: [],
    // The socket tells that of the futures.
    markPrice: { ask: async () => (await provider.askInfo(symbol))?.markPrice },
    // The socket tells no book of it, and of its bars only what the full screen wants.
    bars(seconds, isFullScreen) {
      const [count, unit] = intervalOf(seconds)
      const code = `${unit.toLowerCase()}${count}`
      const ask = async () => {
        const bars = await service.klines(code, symbol)
        return bars && newestFirst(bars)
      }
      return { ask, pushed: isFullScreen ? contractNews(symbol).bars(code) : undefined }
    },
    /** It has 20 levels and no merge steps. */
    book: () => ({
      async ask() {
        const book = await service.depths(symbol)
        return book && { ...book, currentPrice: String(book.asks[0]?.price ?? '--') }
      },
    }),
    async choose() {
      const chosen = await chooseDiffMarket()
      const { currencyName, exchangeName } = marketCoins(chosen ?? '')
      return chosen ? openDiffMarket(currencyName, exchangeName) : undefined
    },
    trade: (side) => navigateToDiffPage({ currency, exchange, side }),
    trades: { ask: async () => (await service.trades(symbol))?.reverse() },
  }
}
