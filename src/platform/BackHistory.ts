/** The state of the entry under those of all pages. */
export const homeEntry = 'home'

/** The number in the state of one of the entries made here, 0 for any other. */
const levelOf = (state: unknown): number => Number(/^page(\d+)$/.exec(String(state))?.[1] ?? 0)

/**
 * Entries in the browser's history that catch the phone's back. One serves all pages above the first. But web pages in
 * frames add entries of their own to the same history, so what opens over a web page needs another one: the next level.
 */
export class BackHistory {
  /** How long the history was with the entry of each level. */
  readonly #lengths: number[] = []
  /** The lowest level that ends with a web page which is gone: the frame's entries lie there still. */
  #ended = Number.POSITIVE_INFINITY
  /** The level whose entries it is going back over. */
  #leaving?: number = undefined

  get isLeaving(): boolean {
    return this.#leaving !== undefined
  }

  private get level(): number {
    return levelOf(globalThis.history?.state)
  }

  /** A web page of this level is closed. Who went back to before it has left its entries already. */
  endFrame(level: number): void {
    if (this.level >= level) this.#ended = Math.min(this.#ended, level)
  }

  /** Adds the entries that are missing, and goes back over those that are too much unless that has to wait. */
  follow(level: number, { waits = false } = {}): void {
    if (this.isLeaving) return
    const { level: from } = this
    for (let next = from + 1; next <= level; next++) {
      history.pushState(`page${next}`, '')
      this.#lengths[next] = history.length
    }
    const first = Math.min(level + 1, this.#ended)
    if (!waits && first <= from) this.#leave(first)
  }

  /** Goes back to before the entry of a level. */
  #leave(level: number): void {
    this.#ended = Number.POSITIVE_INFINITY
    const length = this.#lengths[level]
    if (length) {
      this.#leaving = level
      this.#step(length)
    } else {
      // The entry is from before the window was loaded anew.
      history.replaceState(null, '')
    }
  }

  /** Goes back to where the history was shorter than this, but by one entry at least. */
  #step(length: number): void {
    // All entries that a frame has added here share this state.
    history.replaceState('over', '')
    // Nobody tells how far back a frame stands, but another entry always comes right after it and ends the history.
    history.pushState('leaving', '')
    if (history.length > 2) {
      history.go(Math.min(-2, length - history.length - 1))
      return
    }
    // A frame has pushed out all that was here: the history begins anew.
    history.replaceState(homeEntry, '')
    this.#leaving = undefined
  }

  /** Asked at each `popstate`: whether the user has gone back from this level. */
  hasLeft(level: number): boolean {
    if (this.#leaving === undefined) return this.level < level
    // A browser keeps the last 50 entries or so. Once a frame has pushed out older ones, the way ends among its own.
    if (history.state === 'over' || this.level >= this.#leaving) this.#step(Number.POSITIVE_INFINITY)
    else this.#leaving = undefined
    return false
  }
}
