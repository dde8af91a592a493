import { expect, test } from 'vitest'
import { masked, maskedCard, OTCFormatter } from './OTCFormatter'

const { substring, actuallyMoneyFromTradeCoinAmount, tradeCoinAmountFromMoney, timeFormat } = OTCFormatter

test('amounts are cut', () => {
  expect(['12.3456', '12', 'x', '', '0.29'].map((text) => substring(text, 2))).toEqual([
    '12.34',
    '12.0',
    '0.0',
    undefined,
    '0.28',
  ])
  expect(actuallyMoneyFromTradeCoinAmount('1.5', '6.789', 2)).toBe('10.18')
  expect(actuallyMoneyFromTradeCoinAmount('1.5', undefined, 2)).toBe('0.00')
  expect(tradeCoinAmountFromMoney('100', '6.5', 4)).toBe('15.3846')
})

test.each([
  [3_723_000, 'HH:mm:ss', '01:02:03'],
  [90_000_000, 'HH:mm:ss', '01:00:00'],
  [3456, 'mm:ss:SS', '00:03:45'],
  [3045, 'mm:ss:SS', '00:03:45'],
  [3005, 'mm:ss:SS', '00:03:05'],
  [-1, 'mm:ss', '--:--:--'],
])('%i ms as %s: %s', (duration, pattern, text) => {
  expect(timeFormat(duration, pattern)).toBe(text)
})

test.each([
  ['13800001234', '138****1234'],
  ['abc@example.com', 'abc@example.com'],
  ['abcde@example.com', 'ab***@example.com'],
  ['x'.repeat(25), '********'],
  ['abcdef', '****ef'],
  ['王小明', '王*明'],
  ['李明', '*明'],
  ['李', '李'],
])('%s is shown as %s', (text, shown) => {
  expect(masked(text)).toBe(shown)
})

test('a card keeps both its ends', () => {
  expect([maskedCard('6225880112345678'), maskedCard('12345678')]).toEqual(['6225********5678', '12345678'])
})
