import { setTimeout } from 'node:timers/promises'
import { expect, test } from 'vitest'
import { FilteredList } from './FilteredList'
import { PagedList } from './PagedList'

/** Records that name their filter; those of "none" can't be had, and those of "late" take their time. */
const records = () =>
  new FilteredList(
    { side: 'buy' },
    ({ side }) =>
      new PagedList(async () => {
        if (side === 'late') await setTimeout(20)
        return side === 'none' ? undefined : [side]
      }),
  )

test('filter and records change together, once the records have come', async () => {
  const shown = records()
  await shown.list.onRefresh()
  const choosing = shown.choose({ side: 'sell' })
  expect([shown.filter.side, shown.list.recordList]).toEqual(['buy', ['buy']])
  await choosing
  expect([shown.filter.side, shown.list.recordList]).toEqual(['sell', ['sell']])
})

test.each([
  [false, { side: 'none' }, { recordList: undefined, failed: true }],
  [true, { side: 'buy' }, { recordList: ['buy'], failed: false }],
])('records that cannot be had are shown as such, or the choice is undone: %s', async (undoes, filter, list) => {
  const shown = records()
  await shown.list.onRefresh()
  await shown.choose({ side: 'none' }, { undoes })
  expect(shown).toMatchObject({ filter, list })
})

test('of two choices the last one counts, however late the first answer comes', async () => {
  const shown = records()
  await Promise.all([shown.choose({ side: 'late' }), shown.choose({ side: 'sell' })])
  expect(shown.list.recordList).toEqual(['sell'])
})
