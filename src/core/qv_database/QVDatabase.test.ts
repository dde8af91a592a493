import { openDatabase } from 'platform/database'
import { expect, test } from 'vitest'
import { QVDatabase } from './QVDatabase'
import { table } from './QVDBObject'

const Pair = table(
  'Pair',
  { symbol: 'TEXT', last: 'TEXT', minSize: 'REAL', virtual: 'INTEGER' },
  {
    primaryKey: ['symbol'],
    updateTable: { 7: 'alter table Pair add minSize REAL; ', 8: 'alter table Pair add virtual INTEGER' },
  },
)
const pair = (symbol: string, last: string) => ({ symbol, last, minSize: 0.001, virtual: 1 })

test('rows are renewed by their key in their place, and many of them as a whole or not at all', async () => {
  const file = openDatabase('')
  const database = new QVDatabase(file)
  const many = Array.from({ length: 450 }, (_, index) => pair(`coin${index}`, '1'))
  await database.insertObjects(Pair, many)
  await database.insert(Pair, pair('coin7', '2'))
  expect(await database.objects(Pair, { where: 'last <> ?', whereArgs: ['1'] })).toEqual([pair('coin7', '2')])
  expect((await database.objects(Pair))[7]).toEqual(pair('coin7', '2'))
  expect(await database.update(Pair, pair('coin8', '3'))).toBe(1)
  expect(await database.update(Pair, pair('unknown', '3'))).toBe(0)

  const broken = [pair('new', '4'), { ...pair('bad', '4'), last: {} as string }]
  await expect(database.replaceObjects(Pair, broken)).rejects.toThrow()
  expect(await database.objects(Pair)).toHaveLength(450)
  await database.replaceObjects(Pair, [pair('new', '4')])
  expect(await database.objects(Pair)).toEqual([pair('new', '4')])
  expect(await database.delete(Pair)).toBe(1)
  await database.insertObjects(Pair, [])
  expect(await database.objects(Pair)).toEqual([])
  // As after a damaged file has begun anew.
  await file({ sql: 'drop table Pair' })
  await database.insert(Pair, pair('new', '5'))
  expect(await database.objects(Pair)).toEqual([pair('new', '5')])
})

test.each([
  [6, 'symbol TEXT, last TEXT'],
  [7, 'symbol TEXT, last TEXT, minSize REAL'],
])('a database of version %i gets what it lacks, also when two windows open it', async (version, columns) => {
  const file = openDatabase('')
  await file(
    { sql: `create table Pair (${columns}, primary key (symbol))` },
    { sql: "insert into Pair (symbol, last) values ('btcusdt', '9')" },
    { sql: `pragma user_version = ${version}` },
  )
  const windows = [new QVDatabase(file), new QVDatabase(file)]
  for (const database of windows) database.schemes.push(Pair, table('Fresh', { id: 'TEXT' }))
  await Promise.all(windows.map((database) => database.open()))
  for (const database of windows)
    expect(await database.objects(Pair)).toEqual([{ symbol: 'btcusdt', last: '9', minSize: 0, virtual: 0 }])
  expect((await file({ sql: "select name from sqlite_master where type = 'table'" }))[0]).toHaveLength(2)
})
