/** What can go wrong with a call on its way, for tests of what the client does then. */
export interface Trouble {
  /** "refuse" answers with the code and message; "wait" answers after the milliseconds; "status" with one of these. */
  as: 'refuse' | 'wait' | 'html' | 'status'
  /** The method that it hits; any without one. */
  method?: string
  /** How many calls it hits, one if nothing is said. */
  times?: number
  code?: string
  message?: string
  milliseconds?: number
  status?: number
}

export class Troubles {
  readonly #all: Trouble[] = []

  add(trouble: Trouble): void {
    this.#all.push({ times: 1, ...trouble })
  }

  clear(): void {
    this.#all.length = 0
  }

  /** What is in store for a call. */
  take(method: string): Trouble | undefined {
    const trouble = this.#all.find((one) => one.method === undefined || one.method === method)
    if (trouble && --(trouble.times as number) <= 0) this.#all.splice(this.#all.indexOf(trouble), 1)
    return trouble
  }
}
