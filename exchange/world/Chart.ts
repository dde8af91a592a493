import type { Past } from './Past'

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
  /** The latest first. */
  readonly #earlier: Bar[] = []
  readonly #past: Iterator<Bar, never>

  constructor(
    readonly seconds: number,
    past: Past,
    first: Bar,
  ) {
    this.#past = past.bars(seconds, first.time)
    const latest = this.#past.next().value
    // The world may have begun in the middle of a bar.
    const isSame = latest.time === this.#startOf(first)
    ;(isSame ? this.#since : this.#earlier).push(latest)
    this.add(first)
  }

  /** Puts a shorter bar, or a single trade, into the bar of its time. */
  add(part: Bar): void {
    const { high, low, close, volume } = part
    const time = this.#startOf(part)
    const last = this.#since.at(-1)
    if (last?.time === time) {
      last.high = Math.max(last.high, high)
      last.low = Math.min(last.low, low)
      last.close = close
      last.volume += volume
    } else {
      const open = last?.close ?? part.open
      this.#since.push({ time, open, high: Math.max(open, high), low: Math.min(open, low), close, volume })
    }
    if (this.#since.length > 2 * longest) this.#since.splice(0, longest)
  }

  get since(): readonly Bar[] {
    return this.#since
  }

  /** The latest bars, the oldest first. */
  last(count: number): Bar[] {
    const since = this.#since.slice(-count)
    const wanted = Math.min(count, longest) - since.length
    while (this.#earlier.length < wanted) this.#earlier.push(this.#past.next().value)
    return wanted > 0 ? [...this.#earlier.slice(0, wanted).reverse(), ...since] : since
  }

  #startOf({ time }: Bar): number {
    return time - (time % this.seconds)
  }
}
