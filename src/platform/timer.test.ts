import { expect, test, vi } from 'vitest'
import { gathered } from './timer'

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
