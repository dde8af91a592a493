import type { SqlValue, Statement } from 'platform/database'
import type { RowOf, Table } from './QVDBObject'

/** Which rows. The text is the caller's own; values from elsewhere go into `whereArgs`, for its question marks. */
export interface Where {
  where?: string
  whereArgs?: readonly SqlValue[]
}

const partSize = 200

const valuesOf = (columns: readonly string[], row: object): SqlValue[] =>
  columns.map((name) => (row as Record<string, SqlValue | undefined>)[name] ?? null)

const matching = ({ where }: Where) => (where ? ` WHERE ${where}` : '')

/** The SQL of a table. Names come from its description, values are always bound. */
export const QVHelpers = {
  createTable({ name, columns, primaryKey }: Table): Statement {
    const parts = Object.entries(columns).map((column) => column.join(' '))
    if (primaryKey.length > 0) parts.push(`PRIMARY KEY (${primaryKey})`)
    return { sql: `CREATE TABLE IF NOT EXISTS ${name}(${parts})` }
  },

  /** The rows come in their stored order and ready for use: the page has no time to walk through thousands of them. */
  select({ name, columns }: Table, rows: Where): Statement {
    const filled = Object.entries(columns).map(
      ([column, type]) => `ifnull(${column}, ${type === 'TEXT' ? "''" : 0}) AS ${column}`,
    )
    return { sql: `SELECT ${filled} FROM ${name}${matching(rows)} ORDER BY rowid`, bind: rows.whereArgs }
  },

  /**
   * A row with the same primary key is renewed and keeps its place. Values are taken from many rows a part at a time,
   * when the part is on its way, or the page would miss a frame.
   */
  insert<T extends Table>({ name, columns }: T, rows: readonly RowOf<T>[]): Statement[] {
    const names = Object.keys(columns)
    const renewed = names.map((one) => `${one} = excluded.${one}`)
    const sql = `INSERT INTO ${name}(${names}) VALUES (${names.map(() => '?')}) ON CONFLICT DO UPDATE SET ${renewed}`
    return Array.from({ length: Math.ceil(rows.length / partSize) }, (_, part) => ({
      sql,
      get rows() {
        return rows.slice(part * partSize, (part + 1) * partSize).map((row) => valuesOf(names, row))
      },
    }))
  },

  update<T extends Table>({ name, columns, primaryKey }: T, row: RowOf<T>): Statement {
    const names = Object.keys(columns)
    return {
      sql: `UPDATE OR IGNORE ${name} SET ${names.map((one) => `${one} = ?`)} WHERE ${primaryKey.map((one) => `${one} = ?`).join(' AND ')}`,
      bind: valuesOf([...names, ...primaryKey], row),
    }
  },

  delete: (table: Table, rows: Where): Statement => ({
    sql: `DELETE FROM ${table.name}${matching(rows)}`,
    bind: rows.whereArgs,
  }),

  /** What brings an existing table from one version of the database to another. */
  *updateTable({ updateTable }: Table, from: number, to: number): Generator<Statement> {
    for (let version = from + 1; version <= to; version++)
      for (const sql of (updateTable[version] ?? '').split(';')) if (sql.trim()) yield { sql }
  },
}
