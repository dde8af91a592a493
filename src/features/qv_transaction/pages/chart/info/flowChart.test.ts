import { expect, test } from 'vitest'
import { labelledPoints, linesOf } from './flowChart'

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
    [-700, 900.5],
    [0, 900, -900],
  ],
  [
    [0, 12],
    [0, 10, 5],
  ],
  [
    [0, 0.5],
    [0, 0, 0],
  ],
  [[5], [0]],
])('flows of %j have lines at %j', (flows, lines) => expect(linesOf(flows)).toEqual(lines))

test.each([
  [48, [0, 11, 23, 35, 47]],
  [20, [0, 4, 16, 19]],
  [4, [0, 3]],
  [1, [0]],
])('of %i points these have their time under them: %j', (count, points) =>
  expect(labelledPoints(count)).toEqual(points),
)
