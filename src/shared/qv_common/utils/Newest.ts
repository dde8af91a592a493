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
   * Asks for the value, and gives `take` an answer that counts. It tells whether the value is as new as can be: neither an
   * answer nor a failure that comes too late is a failed load.
   */
  async load<T>(request: () => Promise<T | undefined>, take: (answer: T) => void): Promise<boolean> {
    const counts = this.ask()
    const asked = this.#asked
    const answer = await request()
    if (answer === undefined) return asked <= this.#counted
    if (counts()) take(answer)
    return true
  }
}
