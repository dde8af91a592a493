import type { Id } from 'platform/read'

type ColumnType = 'TEXT' | 'INTEGER' | 'REAL' | 'BIGINT'

interface Options<Name> {
  primaryKey?: Name[]
  /** The statements that bring an older table to a version of the database, separated by ";". */
  updateTable?: Record<string, string>
}

/** What the local database keeps of a kind of row. A further column needs a statement in `updateTable`. */
export interface Table<Columns extends Record<string, ColumnType> = Record<string, ColumnType>> {
  readonly name: string
  readonly columns: Columns
  readonly primaryKey: readonly string[]
  readonly updateTable: Record<string, string>
}

/** `export const CoinImage = table('CoinImage', { coinName: 'TEXT', … }, { primaryKey: ['coinName'] })` */
export const table = <const Columns extends Record<string, ColumnType>>(
  name: string,
  columns: Columns,
  { primaryKey = [], updateTable = {} }: Options<keyof Columns & string> = {},
): Table<Columns> => ({ name, columns, primaryKey, updateTable })

/** A row as an object. An empty column reads as '' or 0. */
export type RowOf<T extends Table> = {
  -readonly [Name in keyof T['columns']]: T['columns'][Name] extends 'TEXT'
    ? string
    : T['columns'][Name] extends 'BIGINT'
      ? Id
      : number
}
