import { expect, test, vi } from 'vitest'
import { gathered, keepLoaded } from './timer'

test('the first call is answered at once, and all within the pause after it together', () => {
  vi.useFakeTimers()
  const act = vi.fn()
  const call = gathered(1000, act)
  for (const _ of ['first', 'second', 'third']) call()
  expect(act).toHaveBeenCalledTimes(1)
  vi.advanceTimersByTime(1000)
  expect(act).toHaveBeenCalledTimes(2)
  vi.advanceTimersByTime(5000)
  expect(act).toHaveBeenCalledTimes(2)
  call()
  expect(act).toHaveBeenCalledTimes(3)
  vi.useRealTimers()
})

test('what could not be had is asked for again soon, and then at its own pace', async () => {
  vi.useFakeTimers()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const load = vi.fn(async () => true)
  load.mockResolvedValueOnce(false).mockRejectedValueOnce(new Error('no connection'))
  const end = keepLoaded(30_000, load)
  await vi.advanceTimersByTimeAsync(6000)
  expect(load).toHaveBeenCalledTimes(3)
  await vi.advanceTimersByTimeAsync(29_999)
  expect(load).toHaveBeenCalledTimes(3)
  await vi.advanceTimersByTimeAsync(1)
  expect(load).toHaveBeenCalledTimes(4)
  end()
  vi.useRealTimers()
})
