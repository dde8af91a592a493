import {
  asText,
  asTextOrEmpty,
  listOf,
  number,
  or,
  type Read,
  record,
  textOrEmpty,
  whole,
  wholeId,
} from 'platform/read'
import { StringUtil } from 'qv_common/utils/StringUtil'
import type { RowOf, Table } from 'qv_database/QVDBObject'

const kinds = { TEXT: textOrEmpty, INTEGER: or(whole, 0), REAL: or(number, 0), BIGINT: or(wholeId, 0) }

/** Reads a row from a reply, a member a column. `others` reads the columns that differ. */
export function rowReader<T extends Table>(
  { columns }: T,
  others: { [Name in keyof T['columns']]?: Read<string | number> } = {},
): Read<RowOf<T>> {
  const fields = Object.entries(columns).map(([name, type]) => [name, others[name] ?? kinds[type]])
  return record(Object.fromEntries(fields)) as Read<RowOf<T>>
}

/** For a table whose every column is a text, however the exchange writes it: a number becomes one. */
export const allAsText = ({ columns }: Table): Record<string, Read<string>> =>
  Object.fromEntries(Object.keys(columns).map((name) => [name, asTextOrEmpty]))

/** True or false, or 1 for true, as a column holds it. */
export const flag: Read<number> = (value) => {
  if (value === undefined || value === null) return 0
  if (typeof value === 'boolean' || Number.isInteger(value)) return Number(Number(value) === 1)
  throw new TypeError(`${typeof value} where true or false should be`)
}

const steps = or(listOf(asText), [])

/** Numbers, or texts of numbers, as the text of a column, which `stepsOf` takes apart. */
export const joined: Read<string> = (value) => steps(value).map(StringUtil.convertAsOrigin2).join(',')

/** The merge steps of an order book, in plain digits; the first is the usual one. */
export const stepsOf = (joined: string): string[] => (joined ? joined.split(',') : [])
