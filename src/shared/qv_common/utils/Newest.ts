/**
 * Keeps a late answer from bringing back the past, where a value is asked for again and again. Each session, market, coin
 * or area asked about has one of its own.
 */
export class Newest {
  #asked = 0
  #counted = 0

  /** Call it when the value is asked for, and what it returns when the answer is there: that tells whether it counts. */
  ask(): () => boolean {
    this.#asked++
    const asked = this.#asked
    return () => {
      const counts = asked > this.#counted
      if (counts) this.#counted = asked
      return counts
    }
  }

  /**
   * Call it when a change of the value was answered, or nobody knows what became of it, and then ask anew: what was asked
   * for before no longer counts.
   */
  change(): void {
    this.#counted = this.#asked
  }

  /**
   * Asks for the value, and gives `take` an answer that counts. It tells whether any came: one that came too late is no
   * failure.
   */
  async load<T>(request: () => Promise<T | undefined>, take: (answer: T) => void): Promise<boolean> {
    const counts = this.ask()
    const answer = await request()
    if (answer === undefined) return false
    if (counts()) take(answer)
    return true
  }
}
