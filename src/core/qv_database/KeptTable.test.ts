import { expect, test, vi } from 'vitest'
import { KeptTable } from './KeptTable'
import { QVDatabase } from './QVDatabase'
import { table } from './QVDBObject'

const Pair = table('Pair', { symbol: 'TEXT', last: 'TEXT' }, { primaryKey: ['symbol'] })
const pair = (symbol: string, last: string) => ({ symbol, last })

/** With a database that is still loading. */
function begin() {
  const kept = new KeptTable(Pair, ({ symbol }) => symbol)
  let load = (_: ReturnType<typeof pair>[]) => {}
  const database = QVDatabase.sharedInstance
  vi.spyOn(database, 'objects').mockReturnValue(new Promise((resolve) => (load = resolve as never)))
  for (const write of ['insertObjects', 'replaceObjects'] as const)
    vi.spyOn(database, write).mockRejectedValue(new Error('No room'))
  return { kept, load: (...rows: ReturnType<typeof pair>[]) => load(rows) }
}

test('a whole list is read at once, and what was stored before changes nothing of it', async () => {
  const { kept, load } = begin()
  const first = kept.all()
  await expect(kept.replace([pair('btc', '2')])).rejects.toThrow('No room')
  expect(await first).toEqual([pair('btc', '2')])
  load(pair('btc', '1'), pair('gone', '1'))
  await Promise.resolve()
  expect(await kept.all()).toEqual([pair('btc', '2')])
})

test('rows that have changed take their places among those that are stored', async () => {
  const { kept, load } = begin()
  const first = kept.all()
  kept.insert([pair('eth', '2')]).catch(() => {})
  load(pair('btc', '1'), pair('eth', '1'))
  expect(await first).toEqual([pair('btc', '1'), pair('eth', '2')])
})
