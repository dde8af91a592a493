import { expect, test } from 'vitest'
import { countDownUnits } from './QVCountDownView'

test.each([
  [90_061, [1, 1, 1, 1]],
  [0, [0, 0, 0, 0]],
  [100 * 86_400 - 1, [99, 23, 59, 59]],
  [150 * 86_400, [99, 99, 99, 99]],
])('%d seconds count as %j', (seconds, units) => {
  expect(countDownUnits(seconds)).toEqual(units)
})
