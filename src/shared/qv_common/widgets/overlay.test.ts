import { Route, type RouteOptions } from 'platform/Route'
import { homeTabs } from 'qv_module_service/homeTabs'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { QVNavigator } from '../navigator/QVNavigator'
import { withLoading } from '../network/withLoading'
import { CommonToast } from './CommonToast'
import { overlay } from './overlay'
import { QVLoading } from './QVLoading'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const said = () => (overlay.shown ? overlay.content.text : undefined)
const after = (milliseconds: number) => new Promise<void>((resolve) => setTimeout(resolve, milliseconds))

test('what is shown last stands there, for its own time', () => {
  CommonToast.show('Saved', { toastType: 'success' })
  vi.advanceTimersByTime(1500)
  QVLoading.show('Loading')
  vi.advanceTimersByTime(60_000)
  expect(overlay).toMatchObject({ shown: true, isBusy: true, content: { kind: 'loading', text: 'Loading' } })
  CommonToast.show('Refused')
  expect(overlay.content).toMatchObject({ kind: 'toast', text: 'Refused', toastType: 'normal' })
  vi.advanceTimersByTime(2000)
  expect(overlay).toMatchObject({ shown: false, isBusy: false })
})

test('the busy sign and its shield stay until the last step has ended; a message only takes its place for a time', async () => {
  const all = withLoading(true, async (say) => {
    say('All')
    await withLoading(true, () => after(1000))
    await after(4000)
    CommonToast.show('Done')
  })
  CommonToast.show('Half is done')
  await vi.advanceTimersByTimeAsync(1999)
  expect([said(), overlay.isBusy]).toEqual(['Half is done', true])
  await vi.advanceTimersByTimeAsync(1)
  expect([said(), overlay.isBusy]).toEqual(['All', true])
  await vi.advanceTimersByTimeAsync(3000)
  await all
  expect([said(), overlay.isBusy]).toEqual(['Done', false])
  vi.advanceTimersByTime(2000)
  expect(said()).toBeUndefined()
})

test('a message can be read although the client goes on loading at once', async () => {
  CommonToast.show('Saved')
  vi.advanceTimersByTime(100)
  void withLoading(true, () => after(5000))
  expect([said(), overlay.isBusy]).toEqual(['Saved', true])
  vi.advanceTimersByTime(2000)
  expect(overlay.content.kind).toBe('loading')
  await vi.advanceTimersByTimeAsync(5000)
})

test('the sign and its shield are there only while that lies in front where the step has begun', async () => {
  const seen = () => [said() !== undefined, overlay.isBusy]
  homeTabs.chosen = 'trans'
  void withLoading(true, () => after(5000))
  homeTabs.chosen = 'finance'
  expect(seen()).toEqual([false, false])
  homeTabs.chosen = 'trans'
  expect(seen()).toEqual([true, true])

  vi.stubGlobal('document', { activeElement: null })
  vi.stubGlobal('history', { pushState() {} })
  vi.stubGlobal('HTMLElement', class {})
  const open = (options: Partial<RouteOptions> = {}) => {
    const route = new Route('', { name: 'Route', ...options })
    void QVNavigator.push(route)
    return route
  }
  open()
  const page = open()
  expect(seen()).toEqual([false, false])
  QVNavigator.close(page)
  expect(seen()).toEqual([true, true])
  await vi.advanceTimersByTimeAsync(5000)

  // Who closes a page and opens it anew could send the same once more.
  const withdrawal = { place: 'Withdrawal BTC' }
  const first = open(withdrawal)
  void withLoading(true, () => after(5000), { isForOnce: true })
  QVNavigator.close(first)
  expect(seen()).toEqual([false, false])
  const other = open({ place: 'Withdrawal ETH' })
  expect(seen()).toEqual([false, false])
  QVNavigator.close(other)
  open(withdrawal)
  expect(seen()).toEqual([true, true])
  await vi.advanceTimersByTimeAsync(5000)
  expect(seen()).toEqual([false, false])
})

test('dismissing by hand hides all, whatever still runs', async () => {
  void withLoading(true, () => after(5000))
  CommonToast.show('Wait')
  QVLoading.dismiss()
  expect([said(), overlay.isBusy]).toEqual([undefined, false])
  await vi.advanceTimersByTimeAsync(5000)
  expect(said()).toBeUndefined()
})
