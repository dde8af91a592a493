import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { startStep } from './startStep'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

const lost = new TypeError('Failed to fetch dynamically imported module: /assets/MainState.js')

test('a step that fails for want of the network is taken again until it has worked', async () => {
  const step = vi.fn().mockRejectedValueOnce(lost).mockResolvedValueOnce(false).mockRejectedValueOnce(lost)
  const over = vi.fn()
  void startStep('A step', step).then(over)
  await vi.advanceTimersByTimeAsync(4000)
  expect([step.mock.calls.length, over.mock.calls.length]).toEqual([3, 0])
  await vi.advanceTimersByTimeAsync(4000)
  expect([step.mock.calls.length, over.mock.calls.length]).toEqual([4, 1])
})

test('another failure does not hold up the start', async () => {
  const step = vi.fn().mockRejectedValue(new Error('The file is no database'))
  await startStep('A step', step)
  expect(step).toHaveBeenCalledOnce()
})
