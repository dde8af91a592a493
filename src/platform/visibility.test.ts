import { expect, test, vi } from 'vitest'
import { watchVisibility } from './visibility'

test('what only touches the edge of the screen is hidden, and what is there but for a hair is all there', () => {
  let see = (_: { intersectionRatio: number }[]) => {}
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
  for (const intersectionRatio of [0.995, 0.5, 0.004]) see([{ intersectionRatio }])
  document.hidden = true
  see([{ intersectionRatio: 1 }])
  expect(report.mock.calls.flat()).toEqual([1, 0.5, 0, 0])
})
