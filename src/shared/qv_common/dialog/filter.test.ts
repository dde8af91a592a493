import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { DatePickerModel } from './DatePickerModel'
import { type FilterDayModel, lastDayOf, OrderFilterChoice } from './OrderFilterModel'

beforeEach(() => void vi.useFakeTimers({ now: new Date(2024, 2, 5, 15, 30) }))
afterEach(() => void vi.useRealTimers())

const older: FilterDayModel = { dayOffsets: [90, 3], dataType: 1, title: 'Older', isEditable: true }

test('a filter is what the servers want, and opens the sheet as it was left', () => {
  const types = [
    { type: '', name: 'All' },
    { type: 2, name: 'Sell' },
  ]
  const choice = new OrderFilterChoice(undefined, undefined, types)
  expect(choice.result).toMatchObject({
    startTime: '2024-2-27',
    endTime: '2024-3-5',
    startTimeStamp: new Date(2024, 1, 27).getTime(),
    endTimeStamp: new Date(2024, 2, 6).getTime() - 1,
  })
  choice.pickDate('start', new Date(2024, 0, 9, 12))
  choice.coin = { cShowName: 'BTC', fShowName: 'USDT' }
  choice.type = types[1]
  const { result } = choice
  expect(result).toMatchObject({ startTime: '2024-1-9', startTimeStamp: new Date(2024, 0, 9).getTime() })
  const again = new OrderFilterChoice(result, undefined, types)
  expect(again.result).toEqual(result)
  expect(again.coinName).toBe('BTC/USDT')
})

test('a range may end before today, whole days', () => {
  const choice = new OrderFilterChoice(undefined, [older])
  expect([choice.startTime, choice.endTime]).toEqual(['2023-12-6', '2024-3-2'])
  expect(choice.endTimeStamp).toBe(new Date(2024, 2, 3).getTime() - 1)
})

test('a filter that ends today goes on to the day that the exchange has', () => {
  vi.setSystemTime(Date.UTC(2024, 2, 5, 17))
  const choice = new OrderFilterChoice()
  expect(lastDayOf(choice.result)).toBe('2024-3-6')
  choice.pickDate('end', new Date(2024, 2, 4))
  expect(lastDayOf(choice.result)).toBe('2024-3-4')
  expect(lastDayOf({})).toBeUndefined()
})

const day = (text: string) => new Date(`${text}T00:00`)
const bounds = { minTime: day('2024-03-15'), maxTime: day('2024-06-10') }

test.each([
  ['2024-02-29', { year: 2023 }, {}, '2023-02-28'],
  ['2024-02-28', { year: 2023 }, {}, '2023-02-28'],
  ['2024-05-31', { month: 2 }, {}, '2024-02-29'],
  ['2023-05-31', { month: 2 }, {}, '2023-02-28'],
  ['2024-03-31', { month: 4 }, {}, '2024-04-30'],
  ['2024-05-20', { month: 6 }, bounds, '2024-06-10'],
  ['2024-05-10', { month: 3 }, bounds, '2024-03-15'],
  ['2025-01-01', {}, bounds, '2024-06-10'],
])('from %s, choosing %o within %o gives %s', (from, choice, limits, to) => {
  const model = new DatePickerModel({ currentTime: day(from), ...limits })
  model.choose(choice)
  expect(model.currentTime).toEqual(day(to))
})

test('the wheels offer only what lies within the bounds', () => {
  const model = new DatePickerModel({ currentTime: day('2024-03-20'), ...bounds })
  expect([model.years, model.months, model.days[0], model.days.at(-1)]).toEqual([[2024], [3, 4, 5, 6], 15, 31])
  model.choose({ month: 6 })
  expect(model.days.at(-1)).toBe(10)
  expect(new DatePickerModel().years).toHaveLength(80)
})
