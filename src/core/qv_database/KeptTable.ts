import { QVDatabase } from './QVDatabase'
import type { RowOf, Table } from './QVDBObject'

/**
 * A short table that is held in memory as well. What the exchange has told is read here at once, while the database may
 * still be loading: at a first visit on a slow line that takes longer than all else.
 */
export class KeptTable<T extends Table> {
  readonly #rows = new Map<string, RowOf<T>>()
  #stored?: Promise<void>
  #told = () => {}
  readonly #isTold = new Promise<void>((told) => {
    this.#told = told
  })
  #isWhole = false

  constructor(
    private readonly table: T,
    private readonly keyOf: (row: RowOf<T>) => string,
  ) {}

  async #read(): Promise<void> {
    const rows = await QVDatabase.sharedInstance.objects(this.table)
    if (this.#isWhole) return
    const newer = [...this.#rows]
    this.#rows.clear()
    for (const row of rows) this.#rows.set(this.keyOf(row), row)
    for (const [key, row] of newer) this.#rows.set(key, row)
  }

  async all(): Promise<RowOf<T>[]> {
    this.#stored ??= this.#read().catch((error) => {
      this.#stored = undefined
      throw error
    })
    await Promise.race([this.#stored, this.#isTold])
    return [...this.#rows.values()]
  }

  /**
   * Renews the rows with the same key, which keep their place; `areAll` tells that there are no others. They can be read at
   * once, and are stored when the returned promise ends.
   */
  insert(rows: readonly RowOf<T>[], { areAll = false } = {}): Promise<void> {
    for (const row of rows) this.#rows.set(this.keyOf(row), row)
    if (areAll) this.#told()
    return QVDatabase.sharedInstance.insertObjects(this.table, rows)
  }

  replace(rows: readonly RowOf<T>[]): Promise<void> {
    this.#isWhole = true
    this.#rows.clear()
    for (const row of rows) this.#rows.set(this.keyOf(row), row)
    this.#told()
    return QVDatabase.sharedInstance.replaceObjects(this.table, rows)
  }
}
