import { secondsOf } from '../shared/intervals'
import { ranked } from '../shared/ranking'
import { figures } from '../world/figures'
import type { SpotMarket } from '../world/SpotMarket'
import type { World } from '../world/World'
import { followBars } from './bars'
import type { Frames, News } from './News'

export interface SpotRequest {
  event?: string
  isZip?: boolean
  channel?: string
  symbols?: string
  lastTime?: string
}

function row(market: SpotMarket) {
  const { last, high, low, vol, lastRmb, dollar, riseRate, turnover, turnoverUsd } = figures(market)
  return {
    c: market.coin,
    e: market.quote,
    h: high,
    l: low,
    v: vol,
    p: last,
    m: lastRmb,
    d: dollar,
    r: riseRate,
    t: turnover,
    u: turnoverUsd,
  }
}

/** The topics of the spot socket; nothing for one that does not exist. */
export function spotNews(world: World, frames: Frames, request: SpotRequest): News | undefined {
  const { channel = '', symbols = '' } = request
  const find = (name = '') => {
    const market = world.spotMarkets.get(`tnx${name}`)
    return market?.isSilent ? undefined : market
  }

  const [, area] = /^top_all_(\w+)$/.exec(channel) ?? []
  if (area || channel === 'top_choise') {
    const wanted = symbols.toLowerCase().replaceAll('_', '').split(',')
    const markets = area
      ? [...world.spotMarkets.values()].filter((one) => one.quote.toLowerCase() === area && !one.isSilent)
      : wanted.flatMap((name) => find(name) ?? [])
    return frames.follow(channel + symbols, () => ({ ch: channel, D: markets.map(row) }))
  }

  const [, ranking] = /^ranking_(\w+)_all$/.exec(channel) ?? []
  // It only tells that the ranking is another one; the client then asks for it.
  if (ranking === 'gainers' || ranking === 'losers' || ranking === 'vol')
    return frames.follow(channel, () => ({
      ch: channel,
      D: ranked(world, ranking, 'USDT').map(({ market }) => market.symbol),
    }))

  const single = find(/^top_single_(\w+)$/.exec(channel)?.[1])
  if (single) return frames.follow(channel, () => ({ ch: channel, D: row(single) }))

  const [, stepText, bookName] = /^dish_(?:depth_([\de-]+)|length_20)_(\w+)default$/.exec(channel) ?? []
  const market = find(bookName)
  if (market) {
    const step = market.steps.find((one) => String(one).replaceAll('.', '') === stepText)
    return frames.follow(channel, () => {
      const { asks, bids } = world.book(market, 20, step)
      return { ch: channel, s: asks, b: bids, c: market.last.toFixed(market.priceDigits) }
    })
  }

  const [, chartName, code = ''] = /^(\w+)_kline_(\w+)$/.exec(channel) ?? []
  const [charted, seconds] = [find(chartName), secondsOf(code)]
  if (!charted || !seconds) return undefined
  const known = request.lastTime ? Math.floor(Number(request.lastTime) / 1000) : undefined
  return followBars(
    charted,
    seconds,
    ({ time, open, high, low, close, volume }) => ({ ch: channel, D: [[time * 1000, open, high, low, close, volume]] }),
    known,
  )
}
