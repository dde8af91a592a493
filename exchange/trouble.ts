type Failure = 'refuse' | 'html' | 'status'

/**
 * What can go wrong with a call on its way, for tests of what the client does then. A call can come late, be sparse and
 * fail at once; of two troubles of one kind the one that names its method goes first.
 */
export interface Trouble {
  /**
   * "refuse" answers with the code and message, "status" with one of these. "wait" holds the answer back for the
   * milliseconds, or up to `upTo`, so that answers overtake each other; the call itself is done at once. "sparse" leaves
   * out what is empty, a text, a list, an object, also `datas` itself, as many servers do.
   */
  as: Failure | 'wait' | 'sparse'
  /** The method that it hits; any without one. */
  method?: string
  /** How many calls it hits, one if nothing is said. */
  times?: number
  code?: string
  message?: string
  milliseconds?: number
  upTo?: number
  status?: number
  /** How a sparse answer leaves out: the field is not there, if nothing is said. */
  absent?: 'null' | 'missing'
}

export class Troubles {
  readonly #all: Trouble[] = []

  add(trouble: Trouble): void {
    this.#all.push({ times: 1, ...trouble })
  }

  clear(): void {
    this.#all.length = 0
  }

  /** What is in store for a call, of one of these kinds. */
  take<As extends Trouble['as']>(method: string, ...kinds: As[]): (Trouble & { as: As }) | undefined {
    const found = this.#all.filter((one): one is Trouble & { as: As } => (kinds as string[]).includes(one.as))
    const trouble = found.find((one) => one.method === method) ?? found.find((one) => one.method === undefined)
    if (trouble && --(trouble.times as number) <= 0) this.#all.splice(this.#all.indexOf(trouble), 1)
    return trouble
  }
}

const isEmpty = (value: unknown) =>
  value === '' || value === null || (typeof value === 'object' && !Object.keys(value).length)

/** An answer without what is empty in it. The items of a list keep their places. */
export const sparse = (answer: unknown, { absent }: Trouble): string =>
  JSON.stringify(answer, function (this: unknown, _, value: unknown) {
    if (Array.isArray(this) || !isEmpty(value)) return value
    return absent === 'null' ? null : undefined
  })

/** Waits as long as a late answer does. */
export const hold = ({ milliseconds = 0, upTo = milliseconds }: Trouble): Promise<void> =>
  new Promise((go) => setTimeout(go, milliseconds + Math.random() * (upTo - milliseconds)))
