import { FuturesMarketRequest } from 'qv_trade_base/common/FuturesMarketRequest'
import { FuturesOptionalRequest } from 'qv_trade_base/common/FuturesOptionalRequest'
import { competitionPrices, futuresPrices } from 'qv_trade_base/common/futuresPrices'
import type { KLineSource } from 'qv_trade_base/kline/KLineSource'
import { FuturesMarketModel } from 'qv_trade_base/model/FuturesMarketModel'
import { QVMarketPriceModel } from 'qv_trade_base/model/QVMarketPriceModel'
import { FuturesMarketModelEx } from 'qv_trade_base/utils/futures_database_api'
import { FuturesPublicRemoteService as service } from '../calls/FuturesPublicRemoteService'
import { areaOf, areas } from '../model/areas'
import { intervalOf, newestFirst } from '../model/marketRows'
import { contractNews } from '../stores/contractFeeds'
import { QvFuturesProvider } from '../stores/QvFuturesProvider'
import { chooseFuturesMarket } from './pickers'
import { navigateToFuturesPage } from './tradePages'

/** A contract as a row of a list. */
function marketRow(market: FuturesMarketModel): QVMarketPriceModel {
  const [currencyName, exchangeName] = [market.sellerCurrencyName.toUpperCase(), market.buyerCurrencyName.toUpperCase()]
  return QVMarketPriceModel.of({
    symbol: `${currencyName}_${exchangeName}`,
    currencyName,
    exchangeName,
    priceDecimal: String(market.priceDecimal),
    amountDecimal: String(market.amountDecimal),
    marketTradeType: 'futures',
  })
}

/** A contract for the chart page. The sockets go to its area. */
export async function openFuturesMarket(coin: string, payer: string, areaType?: string): Promise<KLineSource> {
  const [currency, exchange] = [coin.toUpperCase(), payer.toUpperCase()]
  const symbol = `${currency}_${exchange}`
  const type = areaOf(symbol, areaType)
  const { path } = areas[type]
  const isCompetition = type === 'competition'
  const market = await FuturesMarketModelEx.getMarketPairs(symbol)
  QvFuturesProvider.shareInstance.areaType = type

  const markPrice = async () => (await service.markPrice(path, symbol))?.[symbol]
  const news = contractNews(symbol)
  return {
    family: 'futures',
    area: isCompetition ? type : undefined,
    currency,
    exchange,
    prices: isCompetition ? competitionPrices() : futuresPrices(),
    symbol,
    priceDecimal: market.priceDecimal,
    amountDecimal: market.amountDecimal,
    marketDepth: FuturesMarketModel.depth(market),
    markPrice: { ask: markPrice, pushed: news.mark() },
    bars(seconds) {
      const code = intervalOf(seconds).join('')
      const ask = async () => {
        const bars = await service.kline(path, code, symbol)
        return bars && newestFirst(bars)
      }
      return { ask, pushed: news.bars(code) }
    },
    book: (step = '', length) => ({
      async ask() {
        const [book, price] = await Promise.all([
          FuturesMarketRequest.depth(path, step, symbol, { size: length }),
          markPrice(),
        ])
        return book && { ...book, currentPrice: price ?? '--' }
      },
      pushed: length ? undefined : news.book(`@${step}`, 30),
    }),
    trades: { ask: async () => (await service.newTrade(path, symbol))?.reverse() },
    async choose() {
      const chosen = await chooseFuturesMarket(areas[type].picker)
      return chosen && openFuturesMarket(chosen.sellerCurrencyName, chosen.buyerCurrencyName, areaType)
    },
    async compare(choose) {
      const markets = await FuturesMarketModelEx.getFuturesMarketPairsByCurrency(currency)
      // The competition has none of the other areas' markets, nor their prices.
      const offered = isCompetition ? markets.filter((one) => areaOf(one.symbol, areaType) === type) : markets
      const chosen = await choose(offered.map(marketRow))
      return chosen && openFuturesMarket(chosen.currencyName, chosen.exchangeName, areaType)
    },
    trade: (side) => navigateToFuturesPage({ currency, exchange, side, area: type }),
    favour: (isWanted) =>
      FuturesOptionalRequest.doEditUserMarketOptional(symbol, isWanted ? '1' : '2', { currencyType: path }),
  }
}
