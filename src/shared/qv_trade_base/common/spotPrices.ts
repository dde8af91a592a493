import { spotSymbol } from 'qv_common/utils/spotSymbol'
import { QVWSSingleTickerChannel, QVWSTickerChannel } from 'qv_common/websocket/channels'
import { QVWSTickerModel } from 'qv_common/websocket/QVWSTickerModel'
import { SpotWebSocketService } from 'qv_common/websocket/SpotWebSocketService'
import type { QVTickerDataModel } from '../model/QVTickerDataModel'
import { MarketPrices, type PriceNews, type WantedPrices } from './MarketPrices'
import { requestTickerData, requestTickers, storeNewestTickers } from './spotTickers'

const newsOf = (ticker: QVTickerDataModel): PriceNews => ({ ...ticker, lastDollar: ticker.dollar })

function channel({ symbols, area }: WantedPrices) {
  if (area) return QVWSTickerChannel(`top_all_${area.toLowerCase()}`)
  const [name = '', ...more] = symbols.map((symbol) => symbol.slice('tnx'.length))
  return more.length
    ? QVWSTickerChannel('top_choise', { symbols: [name, ...more].join() })
    : QVWSSingleTickerChannel(name, '')
}

let prices: MarketPrices | undefined

/** The live prices of the spot markets, by symbols such as tnxbtcusdt. An area has the name of the coin that pays. */
export const spotPrices = (): MarketPrices =>
  (prices ??= new MarketPrices({
    askSymbols: async (symbols) => (await requestTickerData({ symbols }))?.map(newsOf),
    askArea: async (area) => (await requestTickers(area))?.map(newsOf),
    pushed: {
      socket: SpotWebSocketService,
      channel,
      *read({ D, d }) {
        // One market comes alone, others as a list, which has either name.
        for (const ticker of [D ?? d].flat() as { c: string; e: string }[])
          yield [spotSymbol(ticker.c, ticker.e), () => QVWSTickerModel(ticker)]
      },
    },
    onLeave: storeNewestTickers,
  }))
