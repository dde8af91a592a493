import type { Bar } from './Chart'
import { type Chance, chance } from './chance'

const [minute, hour, day] = [60, 3600, 86400]

/**
 * What a price did before the world began. It walks backwards from the first price: by minutes to the full hour, by
 * hours to midnight, then by days. What lies inside a day or an hour is made up when somebody looks at it, and is the
 * same each time, so that charts of all intervals show the same price.
 */
export class Past {
  // The latest first.
  readonly #minutes: Bar[]
  readonly #hours: Bar[]
  readonly #days: Bar[]
  readonly #random: Chance

  constructor(
    private readonly first: Bar,
    private readonly round: (price: number) => number,
    private readonly seed: number,
  ) {
    this.#random = chance(seed, 'past')
    const begin = { ...first, time: first.time - (first.time % minute) }
    this.#minutes = this.#walk(begin, minute, hour)
    const fullHour = this.#minutes.at(-1) ?? begin
    this.#hours = this.#walk(fullHour, hour, day)
    this.#days = [this.#before(this.#hours.at(-1) ?? fullHour, day)]
  }

  /** The bars of an interval that lie before a time, the latest first. */
  *bars(seconds: number, end: number): Generator<Bar, never> {
    let whole: Bar | undefined
    for (const part of this.#parts(seconds)) {
      if (part.time >= end) continue
      const time = part.time - (part.time % seconds)
      if (whole?.time === time) {
        whole.open = part.open
        whole.high = Math.max(whole.high, part.high)
        whole.low = Math.min(whole.low, part.low)
        whole.volume += part.volume
      } else {
        if (whole) yield whole
        whole = { ...part, time }
      }
    }
    throw new Error('The past has no end')
  }

  /** Bars that are short enough to be joined to this interval. */
  *#parts(seconds: number): Generator<Bar> {
    const inHour = (one: Bar) => (seconds % hour ? this.#inside(one, minute, 60) : [one])
    yield* this.#minutes
    for (const one of this.#hours) yield* inHour(one)
    for (let i = 0; ; i++) {
      const one = this.#days[i] ?? this.#before(this.#days[i - 1] as Bar, day)
      this.#days[i] = one
      yield* seconds % day ? this.#inside(one, hour, 24).flatMap(inHour) : [one]
    }
  }

  /** Goes back to where a longer bar begins. */
  #walk(next: Bar, seconds: number, longer: number): Bar[] {
    const bars: Bar[] = []
    for (let bar = next; bar.time % longer; bars.push(bar)) bar = this.#before(bar, seconds)
    return bars
  }

  #before(next: Bar, seconds: number): Bar {
    const random = this.#random
    // About as far as the live price goes in that time.
    const size = 0.0018 * Math.sqrt(seconds / 60)
    const move = (random() - 0.5) * 2
    const close = next.open
    // A little pull keeps a long walk near the first price.
    const open = this.round(close * Math.exp(move * size) * (this.first.open / close) ** 0.03)
    const beyond = () => 1 + (0.15 + random() * random()) * size
    const high = this.round(Math.max(open, close) * beyond())
    const low = this.round(Math.min(open, close) / beyond())
    const volume = Math.round(((0.3 + Math.abs(move)) * (0.3 + random()) * seconds * 1e4) / close) / 10
    return { time: next.time - seconds, open, high, low, close, volume }
  }

  /** The parts of a bar: they begin and end where it does, and stay between its highest and its lowest price. */
  #inside({ time, open, high, low, close, volume }: Bar, seconds: number, count: number): Bar[] {
    const random = chance(this.seed, `${seconds} ${time}`)
    const keep = (price: number) => Math.min(high, Math.max(low, this.round(price)))
    /** It turns back at the edges, or it would stay there for a while. */
    const turn = (price: number) => keep(price > high ? 2 * high - price : price < low ? 2 * low - price : price)
    const step = (1.6 * (high - low)) / Math.sqrt(count)
    const parts: Bar[] = []
    for (let i = 0, from = open; i < count; i++) {
      const to = i === count - 1 ? close : turn(from + (close - from) / (count - i) + (random() - 0.5) * 2 * step)
      const beyond = () => random() * random() * step
      const [top, bottom] = [keep(Math.max(from, to) + beyond()), keep(Math.min(from, to) - beyond())]
      const part = { time: time + i * seconds, open: from, high: top, low: bottom, close: to, volume: random() }
      parts.push(part)
      from = to
    }
    const all = parts.reduce((sum, part) => sum + part.volume, 0)
    for (const part of parts) part.volume = Number(((volume * part.volume) / all).toPrecision(4))
    const reach = (edge: 'high' | 'low', side: 1 | -1, price: number) => {
      const nearest = parts.reduce((best, part) => (side * (part[edge] - best[edge]) > 0 ? part : best))
      nearest[edge] = price
    }
    reach('high', 1, high)
    reach('low', -1, low)
    return parts.reverse()
  }
}
