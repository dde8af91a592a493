/** In milliseconds. */
export const minute = 60_000
export const hour = 60 * minute
export const day = 24 * hour

interface Due {
  time: number
  act: () => void
  /** It is done again at every full interval of so many milliseconds. */
  interval?: number
}

const nextFull = (time: number, interval: number) => (Math.floor(time / interval) + 1) * interval

/** The one clock of a world. It runs at real speed and can be set, stopped and advanced. */
export class Clock {
  #ahead = 0
  /** The time while the clock stands still: when it is stopped, and at what is due. */
  #still?: number
  /** What is to be done, the earliest first. */
  readonly #due: Due[] = []

  /** Hours pass at once: what happens all the time may happen less often. */
  isHurrying = false

  constructor(private readonly real: () => number) {}

  /** In milliseconds since 1970. */
  get now(): number {
    return this.#still ?? this.real() + this.#ahead
  }

  get isStopped(): boolean {
    return this.#still !== undefined
  }

  stop(): void {
    this.#still = this.now
  }

  go(): void {
    this.#ahead = this.now - this.real()
    this.#still = undefined
  }

  /** Jumps to another time. What was due in a minute is still due in a minute, and an hour begins when it does there. */
  set(time: number): void {
    const jump = time - this.now
    for (const due of this.#due) due.time = due.interval ? nextFull(time, due.interval) : due.time + jump
    this.#due.sort((a, b) => a.time - b.time)
    this.#move(jump)
  }

  /** Lets time pass at once: everything that becomes due is done in its order and at its own time. */
  advance(milliseconds: number): void {
    this.isHurrying = milliseconds > 3600_000
    try {
      this.#run(this.now + milliseconds)
    } finally {
      this.isHurrying = false
    }
    this.#move(milliseconds)
  }

  /** Does what has become due by itself. */
  run(): void {
    this.#run(this.now)
  }

  /** Does something once, at a time or as soon as it has passed. The returned end forgets it. */
  at(time: number, act: () => void, interval?: number): () => void {
    const due = { time, act, interval }
    const next = this.#due.findIndex((other) => other.time > time)
    this.#due.splice(next < 0 ? this.#due.length : next, 0, due)
    return () => {
      const place = this.#due.indexOf(due)
      if (place >= 0) this.#due.splice(place, 1)
    }
  }

  /** Does something again and again, at every full interval: each hour at its beginning. */
  every(milliseconds: number, act: () => void): void {
    const again = () => {
      this.every(milliseconds, act)
      act()
    }
    this.at(nextFull(this.now, milliseconds), again, milliseconds)
  }

  #move(milliseconds: number): void {
    if (this.#still === undefined) this.#ahead += milliseconds
    else this.#still += milliseconds
  }

  #run(end: number): void {
    const still = this.#still
    try {
      for (let due = this.#due[0]; due && due.time <= end; due = this.#due[0]) {
        this.#due.shift()
        this.#still = due.time
        due.act()
      }
    } finally {
      this.#still = still
    }
  }
}
