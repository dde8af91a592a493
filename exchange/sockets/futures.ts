import { contractSecondsOf } from '../shared/intervals'
import type { Bar } from '../world/Chart'
import type { ContractMarket } from '../world/ContractMarket'
import { contractFigures } from '../world/figures'
import type { World } from '../world/World'
import { followBars } from './bars'
import type { Frames, News } from './News'

export interface FuturesRequest {
  action?: string
  channel?: string
  size?: number
  symbol?: string
  futuresAccountType?: string
}

/** The topics of the public futures socket in one area; nothing for one that does not exist. */
export function futuresNews(world: World, frames: Frames, area: string, request: FuturesRequest): News | undefined {
  const { channel = '', size = 20 } = request
  const dot = channel.indexOf('.')
  const [symbol, topic] = [channel.slice(0, dot), channel.slice(dot + 1)]
  // Without an area, as in a competition, all markets are there.
  const isHere = (market: ContractMarket) => !area || market.area === area
  const follow = (data: () => unknown, more = '') =>
    frames.follow(`${area} ${channel} ${more}`, () => ({ channel, data: data() }))

  if (symbol === 'All') {
    const price = { mark: 'mark', bidsSpotPrice: 'index' }[topic] as 'mark' | 'index' | undefined
    const markets = [...world.contractMarkets.values()].filter(isHere)
    return (
      price && follow(() => Object.fromEntries(markets.map((one) => [one.symbol, one[price].toFixed(one.priceDigits)])))
    )
  }

  // Charts of the second contract listen here, too. Their intervals begin with the unit.
  const isSecond = /^KLine_[a-z]/i.test(topic)
  const market = (isSecond && world.secondMarkets.get(symbol)) || world.contractMarkets.get(symbol)
  if (!market || !isHere(market)) return undefined
  if (topic === 'Ticker') return follow(() => contractFigures(market))
  if (topic === 'mark') return follow(() => market.mark.toFixed(market.priceDigits))
  if (topic === 'FundingRate') return follow(() => ({ fundingRate: market.fundingRate }))
  const [, step] = /^DepthWhole(?:@(.*))?$/.exec(topic) ?? [undefined, undefined]
  if (topic.startsWith('DepthWhole'))
    return follow(() => world.contractBook(market, size, Number(step) || 0), String(size))
  const seconds = topic.startsWith('KLine_') && contractSecondsOf(topic.slice(6))
  if (!seconds) return undefined
  // The bar before the newest may have been cut short in what the client has asked for.
  const known = (market.chart(seconds).since.at(-1)?.time ?? 0) - seconds
  const write = ({ time, open, high, low, close, volume }: Bar) => ({
    channel,
    data: [[open, high, low, close, volume, time]],
  })
  return followBars(market, seconds, write, known)
}
