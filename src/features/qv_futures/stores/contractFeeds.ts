import { recordsOf, text } from 'platform/read'
import { WSFuturesGeneralChannel } from 'qv_common/websocket/channels'
import { FuturesPublicWebSocketService as socket } from 'qv_common/websocket/FuturesPublicWebSocketService'
import type { Feed } from 'qv_common/websocket/Live'
import { joinBars } from 'qv_trade_base/kline/joinBars'
import { FuturesDepthModel } from 'qv_trade_base/model/FuturesDepthModel'
import type { QVDepthModel } from 'qv_trade_base/model/QVDepthModel'
import type { QVMarketChartModel } from 'qv_trade_base/model/QVMarketChartModel'
import { FuturesPublicRemoteService, priceMap } from '../calls/FuturesPublicRemoteService'
import { barRow } from '../model/marketRows'

type Bars = readonly QVMarketChartModel[]
type Pushed<T> = NonNullable<Feed<T>['pushed']>

const barRows = recordsOf(barRow)

/** What the public contract socket tells about a market. The second contract's bars stand there, too. */
export const contractNews = (symbol: string) => ({
  mark: (): Pushed<string> => ({
    socket,
    channel: () => WSFuturesGeneralChannel({ symbols: symbol, channel: '.mark' }),
    read: ({ data }) => text(data),
  }),
  bars: (code: string): Pushed<Bars> => ({
    socket,
    channel: (answer) => answer && WSFuturesGeneralChannel({ symbols: symbol, channel: `.KLine_${code}`, size: 1000 }),
    read: ({ data }, held = []) => joinBars(held, barRows(data)),
  }),
  /** Merged by what `step` says, such as "@0.1". */
  book: (step: string, size: number): Pushed<QVDepthModel> => ({
    socket,
    channel: () => WSFuturesGeneralChannel({ symbols: symbol, channel: `.DepthWhole${step}`, size }),
    read: ({ data }, held) => ({ ...FuturesDepthModel.fromJson(data), currentPrice: held?.currentPrice ?? '--' }),
  }),
})

/** What the coin itself costs. Only all markets together are told. */
export const spotPriceFeed = (area: string, symbol: string): Feed<string> => ({
  ask: async () => (await FuturesPublicRemoteService.spotPrice(area))?.[symbol],
  pushed: {
    socket,
    channel: () => WSFuturesGeneralChannel({ symbols: 'All', channel: '.bidsSpotPrice' }),
    read: ({ data }, held = '--') => priceMap(data)[symbol] ?? held,
  },
})
