import { expect, test } from 'vitest'
import type { Bar } from './Chart'
import { Market } from './Market'
import { World } from './World'

const intervals = [300, 900, 1800, 3600, 7200, 14400, 21600, 43200, 86400, 259200, 604800]
const reach = (bars: readonly Bar[]) => [
  bars[0]?.open,
  Math.max(...bars.map(({ high }) => high)),
  Math.min(...bars.map(({ low }) => low)),
  bars.at(-1)?.close,
]

test('the charts of all intervals show one price, up to the live one', () => {
  const world = new World({ now: () => Date.UTC(2024, 0, 5, 4, 17, 30) })
  const { btc, eth } = { btc: world.market('BTC', 'USDT'), eth: world.contractMarkets.get('ETH_USDT') }
  btc.chart(900)
  world.clock.advance(2 * 3600_000)
  for (const market of [btc, eth])
    for (const seconds of intervals) {
      const long = market?.chart(seconds).last(12) ?? []
      const finer = seconds <= 3600 ? 60 : seconds <= 86400 ? 3600 : 86400
      const short = market?.chart(finer).last(1000) ?? []
      const inside = short.filter(({ time }) => time >= (long[0]?.time ?? 0))
      expect(inside.length, `${seconds} s`).toBeGreaterThan(12)
      expect(reach(long), `${seconds} s`).toEqual(reach(inside))
      expect(long.at(-1)?.close).toBe(market?.last)
    }
  const minutes = btc.chart(60).last(1000)
  const torn = minutes.filter(
    ({ open, close, high, low }, i) =>
      high < Math.max(open, close) || low > Math.min(open, close) || (i && open !== minutes[i - 1]?.close),
  )
  expect([minutes.length, torn]).toEqual([1000, []])
})

test("the markets of one coin have one past, each at its own price: a day's change is the same in all", () => {
  const world = new World({ now: () => Date.UTC(2024, 0, 5, 4, 17, 30) })
  const markets = [world.market('BTC', 'USDT'), world.market('BTC', 'DQ'), world.contractMarkets.get('BTC_USDT')]
  const changes = markets.map((market) => (market ? (market.last / market.day().first - 1) * 100 : 0))
  expect(changes[0]).not.toBe(0)
  for (const change of changes) expect(change).toBeCloseTo(changes[0] ?? 0, 2)
})

test('a chart that nobody asked for in the first days has no hole', () => {
  let minute = 28_000_000
  const market = new Market('BTC', 'USDT', 25000, 2, 3, 1, () => minute * 60_000)
  for (let passed = 0; passed < 2500; passed++, minute++) market.trade(25000 + passed, 1, 'buy')
  for (const seconds of [300, 900, 1800, 7200]) {
    const times = market
      .chart(seconds)
      .last(1000)
      .map(({ time }) => time)
    expect(times.filter((time, i) => i && time - (times[i - 1] ?? 0) !== seconds)).toEqual([])
  }
})
