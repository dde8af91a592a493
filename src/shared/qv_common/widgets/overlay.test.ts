import { expect, test, vi } from 'vitest'
import { CommonToast } from './CommonToast'
import { overlay } from './overlay'
import { QVLoading } from './QVLoading'

test('what is shown last stands there, for its own time', () => {
  vi.useFakeTimers()
  CommonToast.show('Saved', { toastType: 'success' })
  vi.advanceTimersByTime(1500)
  QVLoading.show('Loading')
  vi.advanceTimersByTime(60_000)
  expect(overlay).toMatchObject({ shown: true, content: { kind: 'loading', text: 'Loading' } })
  CommonToast.show('Refused')
  expect(overlay.content).toMatchObject({ kind: 'toast', text: 'Refused', toastType: 'normal' })
  vi.advanceTimersByTime(2000)
  expect(overlay.shown).toBe(false)
})
