import { autorun } from 'mobx'
import { Localized } from 'qv_localizable/Localized'
import { afterEach, beforeAll, expect, test, vi } from 'vitest'
import { QVDateUtils } from './QVDateUtils'

beforeAll(() => {
  vi.stubGlobal('document', { documentElement: {} })
  Localized.changeLocale('en')
})
afterEach(() => void vi.useRealTimers())

const at = (now: string) => vi.useFakeTimers({ now: new Date(now), toFake: ['Date'] })
const time = (text: string) => new Date(text).getTime()

test.each([
  ['2026-04-30 11:59:30', 'Just now'],
  ['2026-05-01 00:00', 'Just now'],
  ['2026-04-30 11:00:01', '59 min ago'],
  ['2026-04-30 10:00', '2 h ago'],
  ['2026-04-29 23:30', 'Yesterday 23:30'],
  ['2026-04-28 23:30', '04-28 23:30'],
])('at noon, %s is %s', (then, text) => {
  at('2026-04-30 12:00')
  expect(QVDateUtils.convertTimeFormatString2(time(then))).toBe(text)
})

test('what is shown grows older by itself, and at once when the client comes back to the foreground', () => {
  const document = Object.assign(new EventTarget(), { hidden: false })
  vi.stubGlobal('document', document)
  vi.useFakeTimers({ now: time('2026-04-30 12:00') })
  const texts: string[] = []
  const end = autorun(() => texts.push(QVDateUtils.convertTimeFormatString2(time('2026-04-30 11:59:30'))))
  vi.advanceTimersByTime(60_000)
  for (const day of ['2026-05-01', '2026-05-02']) {
    vi.setSystemTime(time(`${day} 12:00`))
    document.dispatchEvent(new Event('visibilitychange'))
  }
  end()
  expect(texts).toEqual(['Just now', '1 min ago', 'Yesterday 11:59', '04-30 11:59'])
})

test.each([
  ['2026-04-30', '2026-05-01 08:00', 'tomorrow 08:00'],
  ['2026-12-31', '2027-01-01 08:00', 'tomorrow 08:00'],
  ['2026-04-28', '2026-05-01 08:00', '2026-05-01 08:00'],
  ['2026-04-28', '2026-05-28 08:00', '2026-05-28 08:00'],
  ['2026-04-28', '2026-04-28 08:00', 'today 08:00'],
])('on %s, %s is %s', (now, then, text) => {
  at(`${now} 12:00`)
  expect(QVDateUtils.getDateToString(time(then))).toBe(text)
})

test.each([
  [0, '0d 0h 1m'],
  [3661, '0d 1h 1m'],
  [90061, '1d 1h 1m'],
  [2592000, '0d 720h 0m'],
])('%i seconds last %s', (seconds, text) => {
  expect(QVDateUtils.convertPeriodTimeFormatString(seconds)).toBe(text)
})

test('what is no time shows so', () => expect(QVDateUtils.formatTimestamp(Number.NaN)).toBe('--'))
