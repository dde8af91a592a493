import type { Chance } from './chance'

export interface Bar {
  /** Seconds since 1970 at its beginning. */
  time: number
  open: number
  high: number
  low: number
  close: number
  volume: number
}

/** As many bars as a client ever sees. */
const longest = 1000

/** The bars of one price and one interval: those since the world began, and earlier ones when they are asked for. */
export class Chart {
  readonly #since: Bar[] = []
  /** The latest first: they walk backwards from the first price. */
  readonly #earlier: Bar[] = []

  constructor(
    readonly seconds: number,
    private readonly first: Bar,
    private readonly round: (price: number) => number,
    private readonly random: Chance,
  ) {
    this.add(first)
  }

  /** Puts a shorter bar, or a single trade, into the bar of its time. */
  add({ time, open, high, low, close, volume }: Bar): void {
    const start = Math.floor(time / this.seconds) * this.seconds
    const last = this.#since.at(-1)
    if (last?.time === start) {
      last.high = Math.max(last.high, high)
      last.low = Math.min(last.low, low)
      last.close = close
      last.volume += volume
    } else this.#since.push({ time: start, open: last?.close ?? open, high, low, close, volume })
    if (this.#since.length > 2 * longest) this.#since.splice(0, longest)
  }

  get since(): readonly Bar[] {
    return this.#since
  }

  /** The latest bars, the oldest first. */
  last(count: number): Bar[] {
    const since = this.#since.slice(-count)
    const wanted = Math.min(count, longest) - since.length
    while (this.#earlier.length < wanted) this.#earlier.push(this.#before(this.#earlier.at(-1) ?? this.#since[0]))
    return wanted > 0 ? [...this.#earlier.slice(0, wanted).reverse(), ...since] : since
  }

  #before(next = this.first): Bar {
    const size = 0.0006 * Math.sqrt(this.seconds / 60)
    const close = next.open
    // A little pull keeps a long walk near the first price.
    const open = this.round(close * Math.exp((this.random() - 0.5) * 2 * size) * (this.first.open / close) ** 0.03)
    const high = this.round(Math.max(open, close) * (1 + this.random() * size))
    const low = this.round(Math.min(open, close) * (1 - this.random() * size))
    const volume = Math.round((this.random() * this.seconds * 2e4) / close) / 10
    return { time: next.time - this.seconds, open, high, low, close, volume }
  }
}
