import type { Bar } from '../world/Chart'
import type { Market } from '../world/Market'
import type { News } from './News'

const units: Record<string, number> = { min: 60, hour: 3600, day: 86400, week: 604800, month: 2592000 }

/** The seconds of an interval: 15min, 4hour. */
export function secondsOf(code: string): number | undefined {
  const [, count, unit = ''] = /^(\d+)([a-z]+)$/.exec(code) ?? []
  return units[unit] && Number(count) * units[unit]
}

/** The newest bar, and each one since the last that a subscriber knows: one a frame, the oldest first. */
export function followBars(market: Market, seconds: number, write: (bar: Bar) => object, known?: number): News {
  let from = known
  let last: string | undefined
  return () => {
    const chart = market.chart(seconds)
    const newest = chart.since.at(-1)?.time ?? 0
    const bars = chart.last(1 + Math.max(0, (newest - (from ?? newest)) / seconds))
    const texts = bars.filter(({ time }) => time >= (from ?? 0)).map((bar) => JSON.stringify(write(bar)))
    from = newest
    const news = texts[0] === last ? texts.slice(1) : texts
    last = texts.at(-1)
    return news
  }
}
