import { expect, test, vi } from 'vitest'
import { CommonFinanceBillRecordsBase, PagedList, type PageParams } from './PagedList'

/** A server that keeps so many recent and so many older records, and fails when told to. */
function records(recent: number, older: number) {
  const asked: string[] = []
  const server = { asked, fails: false }
  const get = async ({ pageIndex, pageSize, dataType }: PageParams) => {
    asked.push(`${dataType}/${pageIndex}`)
    if (server.fails) throw new Error('no connection')
    const all = Array.from({ length: dataType === '0' ? recent : older }, (_, index) => `${dataType}-${index}`)
    return all.slice((Number(pageIndex) - 1) * Number(pageSize), Number(pageIndex) * Number(pageSize))
  }
  return { server, get }
}

test('a page that failed is asked for again, and nothing is left out or shown twice', async () => {
  const { server, get } = records(50, 0)
  const list = new PagedList(get)
  await list.onRefresh()
  server.fails = true
  expect(await list.onLoading()).toBe(false)
  expect(list).toMatchObject({ failed: true, hasMore: true })
  expect(list.recordList).toHaveLength(20)
  server.fails = false
  while (list.hasMore) await list.onLoading()
  expect(new Set(list.recordList).size).toBe(50)
  expect(list.recordList).toHaveLength(50)
})

test.each([
  { recent: 20, older: 20, first: 20, asked: ['0/1', '0/2', '1/1'] },
  { recent: 7, older: 20, first: 27, asked: ['0/1', '1/1', '1/2'] },
  { recent: 0, older: 0, first: 0, asked: ['0/1', '1/1', '1/2'] },
])('$recent recent records are followed by $older older ones', async ({ recent, older, first, asked }) => {
  const { server, get } = records(recent, older)
  const list = new CommonFinanceBillRecordsBase(get)
  await list.onRefresh()
  expect(list.recordList).toHaveLength(first)
  await list.onLoading()
  expect(server.asked).toEqual(asked)
  expect(new Set(list.recordList).size).toBe(recent + older)
})

test('an empty cursor ends the records of its kind, and nothing is asked for again', async () => {
  const kinds: Record<string, string[]> = { 0: ['a', 'b', 'c'], 1: ['d', 'e'] }
  const get = vi.fn(async ({ dataType, perId }: PageParams) => {
    const all = kinds[dataType] ?? []
    const place = perId ? all.indexOf(perId) + 1 : 0
    return Object.assign(all.slice(place, place + 1), { perId: place + 1 < all.length ? all[place] : '' })
  })
  const list = new PagedList(get, { pageSize: 1, dataTypes: [0, 1] })
  await list.onRefresh()
  while (list.hasMore) await list.onLoading()
  expect(list.recordList).toEqual(['a', 'b', 'c', 'd', 'e'])
  expect(get).toHaveBeenCalledTimes(5)
  kinds[0] = ['a']
  await list.renew()
  expect(list).toMatchObject({ recordList: ['a', 'd', 'e'], hasMore: false })
})

test('a failed refresh keeps what is shown; a failed first load says so', async () => {
  const { server, get } = records(3, 0)
  const list = new PagedList(get)
  server.fails = true
  await list.onRefresh()
  expect(list).toMatchObject({ failed: true, recordList: undefined })
  server.fails = false
  await list.onRefresh()
  server.fails = true
  expect(await list.onRefresh()).toBe(false)
  expect(list.recordList).toHaveLength(3)
})

test('of a renewed list the fresh pages stay when a later one fails', async () => {
  let all = [...Array(30).keys()]
  let fails = false
  const list = new PagedList(async ({ pageIndex }) => {
    if (fails && pageIndex === '2') throw new Error('no connection')
    return all.slice((Number(pageIndex) - 1) * 20, Number(pageIndex) * 20)
  })
  await list.onRefresh()
  await list.onLoading()
  all = all.slice(1)
  fails = true
  expect(await list.renew()).toBe(false)
  expect(list).toMatchObject({ failed: true, hasMore: true, recordList: all.slice(0, 20) })
  fails = false
  await list.onLoading()
  expect(list.recordList).toEqual(all)
})

test('a refresh overtakes the page that is still loading', async () => {
  let answerLate = (_: string[]) => {}
  const late = new Promise<string[]>((resolve) => {
    answerLate = resolve
  })
  const page = Array.from({ length: 20 }, (_, index) => String(index))
  const list = new PagedList(async ({ pageIndex }) => (pageIndex === '2' ? late : page))
  await list.onRefresh()
  const loading = list.onLoading()
  await list.onRefresh()
  answerLate(['late'])
  await loading
  expect(list.recordList).toEqual(page)
})

test.each([
  {
    change: 'new ones push the others along',
    now: (all: number[]) => [...Array(45).keys()].map((id) => -id - 1).concat(all),
  },
  { change: 'some have gone', now: (all: number[]) => all.slice(10), mayShrink: true },
])('every record comes once although $change', async ({ now, mayShrink }) => {
  let all = [...Array(60).keys()]
  const get = async ({ pageIndex }: PageParams) => {
    // This server has no page after the last one.
    const page = Math.min(Number(pageIndex), Math.ceil(all.length / 20))
    return all.slice((page - 1) * 20, page * 20)
  }
  const list = new PagedList(get, { idOf: (id) => id, mayShrink })
  await list.onRefresh()
  all = now(all)
  while (list.hasMore) await list.onLoading()
  const old = all.filter((id) => id >= 0)
  expect(list.recordList?.filter((id) => id >= 0)).toEqual(old)
})

test('where records leave, too, a further page costs two requests, and none is left out', async () => {
  let all = [...Array(302).keys()]
  const get = vi.fn(async ({ pageIndex }: PageParams) =>
    all.slice((Number(pageIndex) - 1) * 20, Number(pageIndex) * 20),
  )
  const list = new PagedList(get, { idOf: (id) => id, mayShrink: true })
  await list.onRefresh()
  while (list.hasMore) await list.onLoading()
  expect(list.recordList).toEqual(all)
  expect(get).toHaveBeenCalledTimes(33)
  await list.onRefresh()
  for (let turn = 1; list.hasMore; turn++) {
    // One or two of the first have gone, and sometimes a new one has come.
    all = all.filter((_, index) => index < 3 || index > 3 + (turn % 2))
    if (turn % 3 === 0) all = [-turn, ...all]
    await list.onLoading()
  }
  expect(all.filter((id) => id >= 0 && !list.recordList?.includes(id))).toEqual([])
  expect(new Set(list.recordList).size).toBe(list.recordList?.length)
})

test('a record that was taken out does not come back with the next page, nor is another left out', async () => {
  let all = [...Array(60).keys()]
  const get = async ({ pageIndex }: PageParams) => all.slice((Number(pageIndex) - 1) * 20, Number(pageIndex) * 20)
  const list = new PagedList(get, { idOf: (id) => id, mayShrink: true })
  await list.onRefresh()
  await list.onLoading()
  all = all.toSpliced(5, 1)
  list.drop(5)
  while (list.hasMore) await list.onLoading()
  expect(list.recordList).toEqual(all)
})
