import { shown } from 'platform/forTests'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import type { PagedList } from 'qv_common/widgets/PagedList'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { signIn, testExchange } from '../../../../../exchange/forTests'
import { QVNewsRequest } from '../../calls/QVNewsRequest'
import { QVNewsPageState } from './QVNewsPageState'

let exchange: Exchange
let page: QVNewsPageState
beforeEach(() => {
  exchange = testExchange()
})
afterEach(() => page?.unmount())

async function open(): Promise<QVNewsPageState> {
  page = shown(new QVNewsPageState())
  await vi.waitFor(() => expect(page.flash.recordList?.length).toBeGreaterThan(0))
  return page
}

/** The times of all records, down to the last page. */
async function timesOf<T>(list: PagedList<T>, timeOf: (item: T) => number): Promise<number[]> {
  while (list.hasMore) await list.onLoading()
  return list.recordList?.map(timeOf) ?? []
}

test.each([false, true])(
  'every list goes on to its end, each record once, the newest first (signed in: %s)',
  async (isLogin) => {
    if (isLogin) await signIn(exchange)
    const { notice, activity, news, flash } = await open()
    const all = {
      announcements: await timesOf(notice, ({ publishTime }) => publishTime),
      activities: await timesOf(activity, ({ startTime }) => startTime),
      articles: await timesOf(news, ({ createTime }) => createTime),
      flashes: await timesOf(flash, ({ createTime }) => createTime),
    }
    for (const times of Object.values(all)) expect(times).toEqual([...new Set(times)].sort((a, b) => b - a))
    expect(Object.values(all).map(({ length }) => length)).toEqual([25, 2, 30, 60])
  },
)

test('without a network the last lists are there again, and the newest as soon as they can be had', async () => {
  const { notice, flash } = await open()
  const last = [notice.recordList, flash.recordList]
  page.unmount()
  exchange.trouble({ as: 'status', status: 500, times: 4 })
  const again = await open()
  expect([again.notice.recordList, again.flash.recordList]).toEqual(last)
  again.visibleFraction = 0
  await Promise.resolve()
  again.visibleFraction = 1
  await vi.waitFor(() => expect(again.flash.isNewest).toBe(true))
})

test('an article is asked for once, and an answer that cannot be read does not stay', async () => {
  const { fetch } = globalThis
  const asked = vi.fn(fetch)
  vi.stubGlobal('fetch', asked)
  asked.mockResolvedValueOnce(Response.json({ resMsg: { code: '1000' }, datas: { news: { title: 'Half of it' } } }))
  expect(await QVNewsRequest.requestNewsDetail('a1')).toBeUndefined()
  const article = await QVNewsRequest.requestNewsDetail('a1')
  expect(article?.content).toContain('halving')
  expect(await QVNewsRequest.requestNewsDetail('a1')).toEqual(article)
  expect(asked).toHaveBeenCalledTimes(2)
  defaultQVCacheManager.saveData('getCacheKeyNewsa1', '{"kept by":"an older client"}')
  expect(await QVNewsRequest.requestNewsDetail('a1')).toEqual(article)
})
