import { type Database, openDatabase, type Row, type SqlValue, type Statement } from 'platform/database'
import type { RowOf, Table } from './QVDBObject'
import { QVHelpers, type Where } from './QVHelpers'

const version = 9
let instance: QVDatabase | undefined

const changes: Statement = { sql: 'SELECT changes() AS changes' }

/**
 * What the client wants at hand without a request. Calls run in the order in which they were made, each as one
 * transaction.
 */
export class QVDatabase {
  static get sharedInstance(): QVDatabase {
    instance ??= new QVDatabase(openDatabase('qv_cache.db'))
    return instance
  }

  /** The tables that exist from the start. Others are made at their first use. */
  readonly schemes: Table[] = []
  readonly #tableNames = new Set<string>()
  #opened?: Promise<void>

  constructor(private readonly database: Database) {}

  /** Every call waits for it. One that failed is tried again by the next. */
  open(): Promise<void> {
    this.#opened ??= this.#upgrade().catch((error) => {
      this.#opened = undefined
      throw error
    })
    return this.#opened
  }

  async #upgrade(): Promise<void> {
    const [[stored] = [], tables = []] = await this.database(
      { sql: 'PRAGMA user_version' },
      { sql: "SELECT name FROM sqlite_master WHERE type = 'table'" },
    )
    const from = Number(stored?.user_version)
    for (const { name } of tables) this.#tableNames.add(String(name))
    if (from >= version) return
    const statements = this.schemes.flatMap((table) =>
      this.#tableNames.has(table.name)
        ? [...QVHelpers.updateTable(table, from, version)]
        : [QVHelpers.createTable(table)],
    )
    try {
      await this.database(...statements, { sql: `PRAGMA user_version = ${version}` })
    } catch (error) {
      // Another window may have done the same just before.
      const [[now] = []] = await this.database({ sql: 'PRAGMA user_version' })
      if (Number(now?.user_version) < version) throw error
    }
  }

  /** A file that a call finds damaged begins anew without its tables. They are made again, and so is the call. */
  async #ask(call: () => Promise<Row[][]>): Promise<Row[][]> {
    try {
      await this.open()
      return await call()
    } catch (error) {
      if (!/SQLITE_(CORRUPT|NOTADB)|no such table/.test(String(error))) throw error
      this.#opened = undefined
      this.#tableNames.clear()
      await this.open()
      return call()
    }
  }

  /** Runs statements about one table together: all of them take effect, or none. */
  run(table: Table, ...statements: Statement[]): Promise<Row[][]> {
    return this.#ask(async () => {
      if (this.#tableNames.has(table.name)) return this.database(...statements)
      const [, ...rows] = await this.database(QVHelpers.createTable(table), ...statements)
      this.#tableNames.add(table.name)
      return rows
    })
  }

  async #change(table: Table, statement: Statement): Promise<number> {
    const [, [count] = []] = await this.run(table, statement, changes)
    return Number(count?.changes)
  }

  async objects<T extends Table>(table: T, rows: Where = {}): Promise<RowOf<T>[]> {
    const [found = []] = await this.run(table, QVHelpers.select(table, rows))
    return found as RowOf<T>[]
  }

  /** Renews the row with the same primary key, which keeps its place. */
  insert<T extends Table>(table: T, row: RowOf<T>): Promise<void> {
    return this.insertObjects(table, [row])
  }

  async insertObjects<T extends Table>(table: T, rows: readonly RowOf<T>[]): Promise<void> {
    await this.run(table, ...QVHelpers.insert(table, rows))
  }

  /** Puts new rows in the place of all old ones, or of those that match. Whatever happens, one or the other is kept. */
  async replaceObjects<T extends Table>(table: T, rows: readonly RowOf<T>[], old: Where = {}): Promise<void> {
    await this.run(table, QVHelpers.delete(table, old), ...QVHelpers.insert(table, rows))
  }

  /** Answers the number of changed rows, as the following calls do: none where the key is not stored. */
  update<T extends Table>(table: T, row: RowOf<T>): Promise<number> {
    return this.#change(table, QVHelpers.update(table, row))
  }

  delete(table: Table, rows: Where = {}): Promise<number> {
    return this.#change(table, QVHelpers.delete(table, rows))
  }

  async rawUpdate(sql: string, args: readonly SqlValue[] = []): Promise<number> {
    const [, [count] = []] = await this.#ask(() => this.database({ sql, bind: args }, changes))
    return Number(count?.changes)
  }
}
