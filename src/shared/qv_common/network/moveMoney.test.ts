import { done } from 'platform/read'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import type { Exchange } from '../../../../exchange/exchange'
import { fakePauses, signIn, testExchange, testPages } from '../../../../exchange/forTests'
import { QVNavigator } from '../navigator/QVNavigator'
import { CommonToast } from '../widgets/CommonToast'
import { overlay } from '../widgets/overlay'
import { PagedList } from '../widgets/PagedList'
import { General } from './General'
import { moveMoney } from './moveMoney'

let exchange: Exchange
beforeEach(async () => {
  exchange = testExchange()
  testPages()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  await signIn(exchange)
})

test.each([
  ['done', {}],
  ['refused', { as: 'refuse' }],
  ['unknown', { as: 'html' }],
] as const)(
  'what one user has sent holds nobody who signs in meanwhile, and its end (%s) is not theirs',
  async (end, how) => {
    const toast = vi.spyOn(CommonToast, 'show')
    exchange.trouble({ as: 'wait', method: 'doTransferIn', milliseconds: 100 })
    if ('as' in how) exchange.trouble({ ...how, method: 'doTransferIn' })
    const sent = moveMoney('cross', 'doTransferIn', { coin: 'USDT', amount: '1' })
    expect(overlay.isBusy).toBe(true)
    await signIn(exchange, 'shop2')
    expect(overlay.isBusy).toBe(false)
    expect(await sent).toBe(end)
    expect([toast.mock.calls, QVNavigator.stack.map(({ options }) => options.name)]).toEqual([[], ['Home']])
  },
)

test('lists are renewed after a payment until that works, and none of them talks over its end', async () => {
  fakePauses()
  const toast = vi.spyOn(CommonToast, 'show')
  const listOf = (followsMoney: boolean) => {
    const getPage = vi.fn(async () =>
      (await General.ask('cross', 'billV2', { dataType: '0' }, done, { showErrorToast: true })) ? [] : undefined,
    )
    const list = new PagedList(getPage, { followsMoney })
    onTestFinished(list.follow())
    return { list, getPage }
  }
  const [records, news] = [listOf(true), listOf(false)]
  await vi.waitFor(() => expect([records.list.recordList, news.list.recordList]).toEqual([[], []]))
  exchange.trouble({ as: 'refuse', method: 'billV2', times: 2 })
  await moveMoney('cross', 'doTransferIn', { coin: 'USDT', amount: '1' })
  await records.list.settled()
  expect(records.list.failed).toBe(true)
  await vi.advanceTimersByTimeAsync(3000)
  expect(await records.list.onRefresh()).toBe(true)
  expect([records.getPage, news.getPage].map(({ mock }) => mock.calls.length)).toEqual([4, 1])
  expect(toast.mock.calls).toEqual([['Transferred', { duration: undefined }]])
})
