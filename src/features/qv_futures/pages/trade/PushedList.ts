import { observed } from 'platform/PageState'
import { Newest } from 'qv_common/utils/Newest'

interface Told<T> {
  /** How many requests had gone out by then. */
  turn: number
  row: T
  belongs: boolean
}

/**
 * A list of the user's that is asked for and that a socket keeps current. What the socket tells while an answer is on its
 * way is newer than that answer.
 */
export class PushedList<T> {
  /** Nothing until it is known. */
  rows?: readonly T[] = undefined
  /** Nobody knows whether the rows still hold. They can be acted on all the same. */
  isOld = false
  /** The last answer did not come, or not all of it: what stands here may be old. */
  hasFailed = false
  #asked = 0
  readonly #newest = new Newest()
  readonly #told = new Map<string, Told<T>>()

  constructor(private readonly keyOf: (row: T) => string) {
    observed(this)
  }

  /** The rows as far as something can be concluded from them. */
  get known(): readonly T[] | undefined {
    return this.isOld ? undefined : this.rows
  }

  /** A row has changed, come or gone. */
  tell(row: T, belongs = true): void {
    this.#told.set(this.keyOf(row), { turn: this.#asked, row, belongs })
    this.rows = this.rows && this.#with(this.rows, row, belongs)
  }

  /** The user has changed it: what was asked for before no longer counts. */
  change(): void {
    this.#newest.change()
  }

  /** After an unknown outcome, until an answer has come. An empty list would say that nothing has been done. */
  forget(): void {
    this.isOld = true
    if (!this.rows?.length) this.rows = undefined
  }

  /** What does not arrive stays as it was. An answer may hold only a part. Tells whether all came. */
  async load(ask: () => Promise<readonly T[] | undefined>, isWhole = () => true): Promise<boolean> {
    const turn = ++this.#asked
    const hasCome = await this.#newest.load(ask, (answer) => {
      let rows = answer
      for (const [key, told] of this.#told)
        if (told.turn < turn) this.#told.delete(key)
        else rows = this.#with(rows, told.row, told.belongs)
      this.rows = rows
      if (isWhole()) this.isOld = false
    })
    this.hasFailed = !hasCome || !isWhole()
    return !this.hasFailed
  }

  #with(rows: readonly T[], row: T, belongs: boolean): readonly T[] {
    const at = rows.findIndex((one) => this.keyOf(one) === this.keyOf(row))
    if (at < 0) return belongs ? [...rows, row] : rows
    return rows.toSpliced(at, 1, ...(belongs ? [row] : []))
  }
}
