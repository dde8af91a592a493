import type { Bar } from '../world/Chart'
import type { Market } from '../world/Market'
import type { News } from './News'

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
