import { expect, test, vi } from 'vitest'
import { watchVisibility } from './visibility'

test('what only touches the edge of the screen is hidden, and what is there but for a hair is all there', () => {
  let see = (_: { intersectionRatio: number; target: object }[]) => {}
  class IntersectionObserver {
    constructor(tell: typeof see) {
      see = tell
    }
  }
  vi.stubGlobal('IntersectionObserver', IntersectionObserver)
  const document = { hidden: false, addEventListener() {} }
  vi.stubGlobal('document', document)
  const report = vi.fn()
  watchVisibility(null, report)
  const target = { isConnected: true }
  for (const intersectionRatio of [0.995, 0.5, 0.004, 1]) see([{ intersectionRatio, target }])
  // Something in the page has gone.
  see([{ intersectionRatio: 0, target: { isConnected: false } }])
  // Another part lies below the screen.
  see([{ intersectionRatio: 0, target: { isConnected: true } }])
  see([{ intersectionRatio: 0, target }])
  see([{ intersectionRatio: 1, target }])
  document.hidden = true
  see([{ intersectionRatio: 1, target }])
  expect(report.mock.calls.flat()).toEqual([1, 0.5, 0, 1, 1, 1, 0, 1, 0])
})
