import { observed } from 'platform/PageState'
import type { KLineSource } from 'qv_trade_base/kline/KLineSource'
import { marketCoins } from 'qv_trade_base/model/marketCoins'
import { DiffMarketRemoteService as service } from '../common/DiffMarketRemoteService'
import { QvDiffProvider } from '../common/QvDiffProvider'
import { navigateToDiffPage } from '../common/tradePages'
import { chooseDiffMarket } from '../page/pickers'
import { contractNews } from './contractFeeds'
import { diffPrices } from './diffPrices'
import { intervalOf, newestFirst } from './marketRows'

/** A market of the second contract for the chart page. */
export async function openDiffMarket(coin: string, payer: string): Promise<KLineSource> {
  const [currency, exchange] = [coin.toUpperCase(), payer.toUpperCase()]
  const symbol = `${currency}_${exchange}`
  const provider = QvDiffProvider.shareInstance
  const digits = observed({
    price: provider.getExchangeDecimal(),
    amount: provider.getCurrencyDecimal(),
  })
  // Those of the last market stand in until the exchange has answered.
  const askMarkPrice = async () => {
    const info = await service.symbolInfo(symbol)
    if (info && (info.priceDecimal !== digits.price || info.amountDecimal !== digits.amount)) {
      Object.assign(digits, { price: info.priceDecimal, amount: info.amountDecimal })
      provider.saveExchangeDecimal(info.priceDecimal)
      provider.saveCurrencyDecimal(info.amountDecimal)
    }
    return info?.markPrice
  }
  const news = contractNews(symbol)
  return {
    family: 'diff',
    currency,
    exchange,
    prices: diffPrices(),
    symbol,
    get priceDecimal() {
      return digits.price
    },
    get amountDecimal() {
      return digits.amount
    },
    marketDepth: [],
    markPrice: { ask: askMarkPrice, pushed: news.mark() },
    bars(seconds) {
      const [count, unit] = intervalOf(seconds)
      const code = `${unit.toLowerCase()}${count}`
      const ask = async () => {
        const bars = await service.klines(code, symbol)
        return bars && newestFirst(bars)
      }
      return { ask, pushed: news.bars(code) }
    },
    /** It has 20 levels and no merge steps. */
    book: (_step, length) => ({
      async ask() {
        const book = await service.depths(symbol)
        return book && { ...book, currentPrice: String(book.asks[0]?.price ?? '--') }
      },
      pushed: length ? undefined : news.book(''),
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
