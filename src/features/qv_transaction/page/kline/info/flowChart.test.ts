import { expect, test } from 'vitest'
import { linesOf } from './flowChart'

test.each([
  [
    [-1200, 35000],
    [0, 30000, 15000],
  ],
  [
    [-9000, 1000],
    [0, -9000, -4500],
  ],
  [
    [-700, 900],
    [0, 900, -900],
  ],
  [
    [0, 0.53],
    [0, 0.5, 0.25],
  ],
  [
    [0, 0],
    [0, 0, 0],
  ],
  [[5], [0]],
])('flows of %j have lines at %j', (flows, lines) => {
  expect(linesOf(flows).map((line) => line + 0)).toEqual(lines)
})
