import type { QVMarketChartModel } from '../model/QVMarketChartModel'

type Bars = readonly QVMarketChartModel[]

/** Takes over the bars that a socket tells. The newest comes first, and there stay as many as there were. */
export function joinBars(held: Bars, news: Bars): Bars {
  if (!held.length) return news.toSorted((a, b) => b.time - a.time)
  const list = [...held]
  for (const bar of news) {
    const place = list.findIndex(({ time }) => time <= bar.time)
    if (list[place]?.time === bar.time) list[place] = bar
    else if (place === 0) {
      list.unshift(bar)
      list.pop()
    }
  }
  return list
}
