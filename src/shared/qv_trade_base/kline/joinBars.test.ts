import { expect, test } from 'vitest'
import { joinBars } from './joinBars'

const bars = (...times: (number | [time: number, vol: number])[]) =>
  times.map((one) => {
    const [time, vol] = [one].flat() as [number, number?]
    return { time, openPrice: 1, closePrice: 1, lowPrice: 1, highPrice: 1, vol: vol ?? 0 }
  })

test.each([
  ['the first bars come in their order', bars(), bars(180, 240, 300), bars(300, 240, 180)],
  ['a bar is renewed', bars(300, 240, 180), bars([240, 5]), bars(300, [240, 5], 180)],
  ['a new one pushes the oldest out', bars(300, 240, 180), bars([300, 5], 360), bars(360, [300, 5], 240)],
  ['one that the list never had stays out', bars(300, 240, 180), bars(270, 120), bars(300, 240, 180)],
  ['in falling order only the newest is taken', bars(300, 240, 180), bars(420, 360), bars(420, 300, 240)],
])('%s', (_, held, news, joined) => {
  expect(joinBars(held, news)).toEqual(joined)
  expect(joinBars(held, news)).not.toBe(held)
})
