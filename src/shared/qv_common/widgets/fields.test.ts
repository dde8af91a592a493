import { afterEach, expect, test, vi } from 'vitest'
import { CountDown } from './CountDown'
import { pointAt, Stroke } from './GesturePassword'
import { amountFormat, codeFormat } from './textFormats'

afterEach(() => void vi.useRealTimers())

test.each([
  [amountFormat(3), '1,000', undefined],
  [amountFormat(2), '.5', '.5'],
  [amountFormat(2), '', ''],
  [amountFormat(2), '1.255', undefined],
  [amountFormat(2), '01', undefined],
  [amountFormat(0), '1.', undefined],
  [codeFormat(6), '123 456', '123456'],
  [codeFormat(6), '1234567', '123456'],
])('%o makes "%s" %s', (format, typed, text) => expect(format(typed)).toBe(text))

test.each([
  ['1,5', ',', '1,', '1.'],
  ['1,5', ',', '1,25', '1.25'],
  ['1,5', '1,000', '1,000', undefined],
  ['1,5', ',', '1.5,', undefined],
  ['1.5', ',', '1,', undefined],
])('where one and a half is %s, "%s" that makes the text "%s" leaves %s', (half, key, typed, text) => {
  const written = vi.spyOn(Number.prototype, 'toLocaleString').mockReturnValue(half)
  expect(amountFormat(3)(typed, key)).toBe(text)
  written.mockRestore()
})

test('a count-down follows the clock through a pause of its timers', () => {
  vi.useFakeTimers()
  const countDown = new CountDown()
  countDown.start(120, 0)
  vi.advanceTimersByTime(1000)
  expect(countDown.seconds).toBe(119)
  vi.setSystemTime(Date.now() + 100_000)
  vi.advanceTimersByTime(1000)
  expect(countDown.seconds).toBe(18)
  vi.advanceTimersByTime(18_000)
  expect(countDown.seconds).toBe(0)
  vi.advanceTimersByTime(1000)
  expect(countDown.seconds).toBeUndefined()
})

test('a finger selects the point less than 25 away on both axes, counted down the columns', () => {
  expect(pointAt({ x: 74.9, y: 225.1 })).toBe('2')
  expect(pointAt({ x: 75, y: 250 })).toBeUndefined()
  expect(pointAt({ x: 250, y: 50 })).toBe('6')
})

test('a stroke joins each point once, its first one too; a tap is no stroke', () => {
  const stroke = new Stroke({ x: 50, y: 50 })
  expect([stroke.moveTo({ x: 53, y: 52 }), stroke.isTap, stroke.pattern]).toEqual([false, true, ''])
  for (const y of [60, 150, 140, 250]) stroke.moveTo({ x: 50, y })
  expect(stroke.moveTo({ x: 150, y: 250 })).toBe(true)
  expect([stroke.isTap, stroke.pattern]).toEqual([false, '0125'])
})
