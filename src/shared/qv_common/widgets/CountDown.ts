import { elapsed } from 'platform/now'
import { observed } from 'platform/PageState'

/** Counts seconds down, by the clock, since a phone stops the timers of a page that it puts aside. */
export class CountDown {
  /** The seconds left, or nothing while it stands still. */
  seconds: number | undefined = undefined
  #timer?: ReturnType<typeof setInterval>

  constructor() {
    observed(this)
  }

  /** Shows `from` at once and `last` for the final second. */
  start(from = 120, last = 1): void {
    this.end()
    const started = Date.now()
    this.seconds = from
    this.#timer = setInterval(() => {
      const seconds = from - Math.round(elapsed(started) / 1000)
      if (seconds < last) this.end()
      else this.seconds = seconds
    }, 1000)
  }

  readonly end = (): void => {
    clearInterval(this.#timer)
    this.seconds = undefined
  }
}
