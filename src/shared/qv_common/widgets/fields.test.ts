import { afterEach, expect, test, vi } from 'vitest'
import { CountDown } from './CountDown'
import { pointAt, Stroke } from './GesturePassword'
import { amountFormat, codeFormat, phoneFormat } from './textFormats'

afterEach(() => void vi.useRealTimers())

test.each([
  [codeFormat(6), '123 456', '123456'],
  [codeFormat(6), '1234567', '123456'],
  [phoneFormat('+84', 11), '+84 900 000 009', '900000009'],
  [phoneFormat('+001'), '001 555-0100', '5550100'],
  [phoneFormat('+84', 11), '+86 138 0000 0001', '+8613800000001'],
  [phoneFormat('+1', 11), '0086 138 0000 0002', '+8613800000002'],
  [phoneFormat('+84', 11), '849000000091', '84900000009'],
])('%o makes "%s" %s', (format, typed, text) => expect(format(typed)).toBe(text))

/** What keys leave in an amount's field. "all" selects what stands there, "<" deletes, a longer entry is pasted. */
const left = (format: ReturnType<typeof amountFormat>, keys: string[], before: string) => {
  let [text, isSelected] = [before, false]
  for (const key of keys) {
    if (key === 'all') isSelected = true
    else if (key === '<') text = format(isSelected ? '' : text.slice(0, -1), '') ?? text
    else text = format(isSelected ? key : text + key, key) ?? text
    if (key !== 'all') isSelected = false
  }
  return text
}
const [whole, money, unknown] = [{ decimals: 0 }, { decimals: 2 }, { decimals: undefined }]

test.each([
  [whole, '1 . 5 5', '1'],
  [whole, '1 , 5', '1'],
  [whole, '1 . 5 < 2 5', '25'],
  [whole, '. 2 5', '0'],
  [whole, '1 . 5 all 1 2', '12'],
  [whole, '1 0 0 all . 5', '0'],
  [money, '1 0 0 all . 5', '.5'],
  [money, '1 2 , 5', '12.5'],
  [money, '1 . . , 5 5 5', '1.55'],
  [money, '0 1', '0'],
  [money, '- 1', '1'],
  [money, '< <', '1.234567', '1.23456789'],
  [money, '1', '1.23456789', '1.23456789'],
  [money, '1,000', ''],
  [money, '1.255', ''],
  [unknown, '1 . 2 3 4 5 6 7', '1.234567'],
  [{ decimals: 2, isSigned: true }, '- 2 , 5', '-2.5'],
  [{ decimals: 2, cutsPasted: true }, '\t1890.129\n', '1890.12'],
  [{ decimals: 0, cutsPasted: true }, '1.5', '1'],
  [{ decimals: undefined, cutsPasted: true }, '1.23456789\t', '1.23456789'],
  [{ decimals: 2, cutsPasted: true }, '1,000', ''],
  [{ decimals: 2, cutsPasted: true }, '1 . 2 5 5', '1.25'],
])('in a field for %j the keys %j leave "%s"', ({ decimals, ...rule }, keys, text, before = '') =>
  expect(left(amountFormat(decimals, rule), keys.split(' '), before)).toBe(text),
)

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
  countDown.start()
  vi.setSystemTime(Date.now() - 3600_000)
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
