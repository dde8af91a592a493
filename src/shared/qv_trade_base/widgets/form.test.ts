import { expect, test } from 'vitest'
import { changeText } from './QVTransactionInput'

test.each([
  ['', 2, '0.01', '0.00'],
  ['1.2', 2, '1.21', '1.19'],
  [' 7 ', 0, '8', '6'],
  ['0.05', 1, '0.2', '0.0'],
  ['0.01', 2, '0.02', '0.00'],
  ['0.1', 8, '0.10000001', '0.09999999'],
  ['0.123456', 4, '0.1236', '0.1234'],
  ['.', 2, undefined, undefined],
])('from "%s" with %d digits plus leads to %s and minus to %s', (text, decimals, plus, minus) => {
  expect([changeText(text, decimals, true), changeText(text, decimals, false)]).toEqual([plus, minus])
})
