import { StringUtil } from 'qv_common/utils/StringUtil'
import { WSFuturesGeneralChannel } from 'qv_common/websocket/channels'
import { FuturesPublicWebSocketService } from 'qv_common/websocket/FuturesPublicWebSocketService'
import type { FuturesArea } from 'qv_common/websocket/WebSocketManager'
import { FuturesTickerModel } from '../model/FuturesTickerModel'
import { futuresAreaOf } from '../utils/futuresAreaOf'
import { FuturesMarketRequest } from './FuturesMarketRequest'
import { MarketPrices, type PriceNews } from './MarketPrices'

const topic = '.Ticker'

function newsOf({ symbol, first: _, date: __, ...figures }: FuturesTickerModel): PriceNews {
  const { last, vol } = figures
  const turnover = StringUtil.withDecimal(StringUtil.multiplyDecStr(last, vol), 2)
  // Only a price in USDT is one in dollars.
  return futuresAreaOf(symbol) === 'dq'
    ? { symbol, ...figures, turnover }
    : { symbol, ...figures, turnover, turnoverUsd: turnover, lastDollar: last }
}

async function askAreas(areas: readonly string[]): Promise<readonly PriceNews[] | undefined> {
  const answers = await Promise.all(areas.map((area) => FuturesMarketRequest.getAllTickers(area)))
  return answers.includes(undefined) ? undefined : answers.flatMap((tickers = []) => tickers.map(newsOf))
}

const pricesOf = (areaOf: (symbol: string) => FuturesArea) =>
  new MarketPrices({
    async askSymbols([symbol = '', ...more]) {
      if (more.length) return askAreas([...new Set([symbol, ...more].map(areaOf))])
      return (await FuturesMarketRequest.getAllTickers(areaOf(symbol), symbol))?.map(newsOf)
    },
    askArea: (area) => askAreas([area.toLowerCase()]),
    pushed: {
      socket: FuturesPublicWebSocketService,
      // Each market has a topic of its own, so the prices of a list are asked for together.
      channel: ({ symbols: [symbol, ...more] }) =>
        symbol && !more.length ? WSFuturesGeneralChannel({ symbols: symbol, channel: topic }) : undefined,
      // There is one connection for all areas.
      isTold: ({ symbols: [symbol = ''] }) => FuturesPublicWebSocketService.area === areaOf(symbol),
      read({ channel, data }) {
        const symbol = String(channel).slice(0, -topic.length)
        return [[symbol, () => newsOf(FuturesTickerModel.fromJson(symbol, data))]]
      },
    },
  })

let prices: MarketPrices | undefined
let inCompetition: MarketPrices | undefined

/** The live prices of the contracts, by symbols such as BTC_USDT. An area has the name of the coin that pays. */
export const futuresPrices = (): MarketPrices => (prices ??= pricesOf(futuresAreaOf))

/** Those of the trading competition, whose area has no name. */
export const competitionPrices = (): MarketPrices => (inCompetition ??= pricesOf(() => ''))
