import type { Database } from '@sqlite.org/sqlite-wasm'
import type { Row, Statement } from './database'

/** What is deleted leaves no trace in the file: a user who signs out has gone. */
export function forgetful<D extends Database>(database: D): D {
  database.exec('PRAGMA secure_delete = ON')
  return database
}

/** Whether a call has failed since the file no longer holds what was written. */
export const tellsDamage = (error: unknown): boolean => /SQLITE_(CORRUPT|NOTADB)/.test(String(error))

/** Looks through the whole file. Other failures, as of the device, say nothing about it. */
export function isDamaged(database: Database): boolean {
  try {
    return database.selectValue('PRAGMA integrity_check(1)') !== 'ok'
  } catch (error) {
    if (tellsDamage(error)) return true
    throw error
  }
}

/** As in `readJson`: a whole number too large for a number keeps all its digits, as text. */
const exact = (value: unknown) => (typeof value === 'bigint' ? String(value) : (value ?? null)) as Row[string]

/** Runs all statements or, if one fails, none. */
export function runTogether(database: Database, statements: readonly Statement[]): Row[][] {
  return database.transaction(() =>
    statements.map(({ sql, bind, rows }): Row[] => {
      if (!rows) {
        const names: string[] = []
        const found = database.exec({
          sql,
          bind: bind as [],
          rowMode: 'array',
          columnNames: names,
          returnValue: 'resultRows',
        })
        return found.map((row) => Object.fromEntries(names.map((name, index) => [name, exact(row[index])])))
      }
      const prepared = database.prepare(sql)
      try {
        for (const row of rows) prepared.bind(row as []).stepReset()
      } finally {
        prepared.finalize()
      }
      return []
    }),
  )
}
