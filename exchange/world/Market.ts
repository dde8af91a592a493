import { type Bar, Chart } from './Chart'
import { type Chance, chance, scatter } from './chance'
import { Past } from './Past'
import { Refused } from './Refused'

export interface Trade {
  id: number
  /** Milliseconds since 1970. */
  time: number
  price: number
  amount: number
  /** The side that had waited in the book. */
  resting: 'buy' | 'sell'
}
export type Level = [price: number, amount: number]

/** An order that waits in the book. */
export interface Resting {
  side: 'buy' | 'sell'
  price: number
  amount: number
}

/** Intervals in seconds. The minutes are forgotten after a day, so that no chart could be made of them later. */
const fromTheBeginning = [60, 300, 900, 1800, 3600]
const mostLevels = 200
/** A month. */
const longestBar = 2_592_000

/** One price, and everything that follows from it: trades, bars, the figures of the last 24 hours, and the book. */
export class Market {
  last: number
  /** The latest trades, the oldest first. */
  readonly trades: Trade[] = []
  /** Where the price wanders about. */
  #middle: number
  #steps = 0
  readonly #begin: number
  readonly #random: Chance
  readonly #past: Past
  readonly #charts = new Map<number, Chart>()

  constructor(
    readonly coin: string,
    readonly quote: string,
    first: number,
    readonly priceDigits: number,
    readonly amountDigits: number,
    private readonly seed: number,
    private readonly now: () => number,
    /** The markets of one coin have the same past, each at its own price. */
    past = seed,
  ) {
    this.last = first
    this.#begin = now()
    this.#middle = first
    this.#random = chance(seed, 'price')
    const bar = this.#bar(first, 0)
    this.#past = new Past(bar, this.round, past)
    for (const seconds of fromTheBeginning) this.#charts.set(seconds, new Chart(seconds, this.#past, bar))
    const random = chance(seed, 'first trades')
    for (let id = 1; id <= 30; id++) {
      // They end at the first price.
      const stray = id < 30 ? (random() - 0.5) / 5000 : 0
      const [time, price] = [this.#begin - (31 - id) * 2000, this.round(first * (1 + stray))]
      const amount = this.#cut((random() * 1000) / first)
      this.trades.push({ id, time, price, amount, resting: random() < 0.5 ? 'buy' : 'sell' })
    }
  }

  readonly round = (price: number): number => {
    const size = 10 ** this.priceDigits
    return Math.max(1, Math.round(price * size)) / size
  }

  /** Merge steps of the book, the finest first. */
  get steps(): number[] {
    return [0, 1, 2, 3].map((more) => Number(`1e${more - this.priceDigits}`))
  }

  /** One small step of the price. */
  move(): void {
    const pull = (this.#middle / this.last - 1) / 300
    const price = this.round(this.last * (1 + (this.#random() - 0.5) / 1200 + pull))
    const amount = this.#random() * this.#random() * (2000 / this.last)
    this.#steps++
    if (price !== this.last) this.trade(price, this.#cut(amount), price > this.last ? 'sell' : 'buy')
  }

  /** Sets the price at once; from now on it wanders about there. */
  set(price: number, amount = 0): void {
    this.#middle = price
    this.#steps++
    this.trade(this.round(price), this.#cut(amount), price > this.last ? 'sell' : 'buy')
  }

  /** Records a trade, which makes the price. */
  trade(price: number, amount: number, resting: 'buy' | 'sell'): void {
    this.last = price
    // What came before the world began is already in its charts.
    if (this.now() < this.#begin) return
    this.trades.push({ id: (this.trades.at(-1)?.id ?? 0) + 1, time: this.now(), price, amount, resting })
    if (this.trades.length > 100) this.trades.splice(0, 50)
    const bar = this.#bar(price, amount)
    for (const chart of this.#charts.values()) chart.add(bar)
  }

  /** The chart of an interval. That of a long one is joined from the hours since the beginning of the world. */
  chart(seconds: number): Chart {
    const known = this.#charts.get(seconds)
    if (known) return known
    if (!(seconds >= 60 && seconds <= longestBar) || seconds % 60)
      throw new Refused('2001', { zh: '没有该周期', en: 'There is no such interval' })
    const [first, ...others] = (this.#charts.get(3600) as Chart).since as [Bar, ...Bar[]]
    const chart = new Chart(seconds, this.#past, first)
    for (const bar of others) chart.add(bar)
    this.#charts.set(seconds, chart)
    return chart
  }

  /** The last 24 hours. */
  day(): { first: number; high: number; low: number; volume: number } {
    const hours = this.chart(3600).last(24)
    let [high, low, volume] = [this.last, this.last, 0]
    for (const hour of hours) {
      high = Math.max(high, hour.high)
      low = Math.min(low, hour.low)
      volume += hour.volume
    }
    return { first: hours[0]?.open ?? this.last, high, low, volume }
  }

  /** Best price first, joined by a merge step; a quarter of the levels changes with each step of the price. */
  book(length: number, step = 0, orders: Iterable<Resting> = []): { asks: Level[]; bids: Level[] } {
    const finest = Number(`1e-${this.priceDigits}`)
    const gap = Math.max(step, finest, this.round(this.last / 40000))
    const join = (side: 1 | -1, price: number) =>
      step > finest ? (side > 0 ? Math.ceil(price / step - 1e-9) : Math.floor(price / step + 1e-9)) * step : price
    const levels = (side: 1 | -1): Level[] => {
      const best = side > 0 ? Math.floor(this.last / gap) + 1 : Math.ceil(this.last / gap) - 1
      const found = new Map<number, number>()
      const add = (price: number, amount: number) => {
        const level = this.round(join(side, price))
        found.set(level, (found.get(level) ?? 0) + amount)
      }
      for (let i = 0; i < Math.min(length, mostLevels) && (best + side * i) * gap > finest / 2; i++) {
        const place = best + side * i
        const epoch = (this.#steps + place) >> 2
        const amount = scatter(this.seed ^ Math.imul(place, 31) ^ Math.imul(epoch, 0x5bd1e995))
        add(place * gap, this.#cut((amount * (i + 1) * 1000 * (gap / finest) ** 0.2) / this.last))
      }
      let own = false
      for (const order of orders)
        if ((order.side === 'sell') === side > 0) {
          own = true
          add(order.price, order.amount)
        }
      const all = [...found].map(([price, amount]): Level => [price, this.#cut(amount)])
      return own ? all.sort(([a], [b]) => side * (a - b)).slice(0, length) : all
    }
    return { asks: levels(1), bids: levels(-1) }
  }

  /** An amount with the market's digits, and never 0. */
  #cut(amount: number): number {
    const size = 10 ** this.amountDigits
    return Math.max(1, Math.round(amount * size)) / size
  }

  #bar(price: number, volume: number): Bar {
    return { time: Math.floor(this.now() / 1000), open: price, high: price, low: price, close: price, volume }
  }
}
