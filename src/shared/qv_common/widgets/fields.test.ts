import { afterEach, expect, test, vi } from 'vitest'
import { CountDown } from './CountDown'
import { pointAt, Stroke } from './GesturePassword'
import { TextController } from './TextController'
import type { TextFormat } from './TextInput'
import { amountFormat, codeFormat, pastedAmountFormat, phoneFormat } from './textFormats'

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
  [phoneFormat('+84', 11), '+84 900 000 009', '900000009'],
  [phoneFormat('+001'), '001 555-0100', '5550100'],
  [phoneFormat('+84', 11), '+86 138 0000 0001', '+8613800000001'],
  [phoneFormat('+1', 11), '0086 138 0000 0002', '+8613800000002'],
  [phoneFormat('+84', 11), '849000000091', '84900000009'],
])('%o makes "%s" %s', (format, typed, text) => expect(format(typed)).toBe(text))

/** Types key by key; a longer entry is pasted. */
const typed = (format: TextFormat, keys: string[]) => {
  const controller = new TextController()
  for (const key of keys) controller.text = controller.take(controller.text + key, key, format) ?? controller.text
  return controller.text
}

test.each([
  [amountFormat(0), ['1', '.', '5', '5'], '1'],
  [amountFormat(0), ['1', ',', '5'], '1'],
  [amountFormat(2), ['1', '2', ',', '5'], '12.5'],
  [amountFormat(2), ['1', '.', '.', ',', '5'], '1.5'],
  [amountFormat(), ['1', '.', '2', '3', '4', '5', '6', '7'], '1.234567'],
  [amountFormat(2), ['1,000'], ''],
  [pastedAmountFormat(2), [' 1890.129\n'], '1890.12'],
  [pastedAmountFormat(0), ['1.5'], '1'],
  [pastedAmountFormat(2), ['1,000'], ''],
  [pastedAmountFormat(2), ['1', '.', '2', '5', '5'], '1.25'],
])('%o makes %j %s', (format, keys, text) => expect(typed(format, keys)).toBe(text))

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
