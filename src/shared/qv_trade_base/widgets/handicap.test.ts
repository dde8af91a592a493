import { expect, test } from 'vitest'
import { amountText, prepareData } from './handicap'

const levels = (...amounts: number[]) => amounts.map((amount, at) => ({ price: 100 + at, amount }))
const filled = (rows: ReturnType<typeof prepareData>['buyData']) => rows.map((row) => row.filled)

test('both sides share one scale, and a book may end before its rows do', () => {
  const { sellData, buyData } = prepareData({ bids: levels(1, 1, 2), asks: levels(1, 1, 5, 9) }, 2)
  expect([filled(sellData), filled(buyData)]).toEqual([
    [50, 100],
    [50, 100],
  ])
  const short = prepareData({ bids: levels(1, 1, 2), asks: levels(1, 1) }, 4)
  expect([filled(short.sellData), filled(short.buyData)]).toEqual([
    [25, 50, 0, 0],
    [25, 50, 100, 0],
  ])
  expect(short.sellData[2]?.level).toBeUndefined()
})

test('one side alone takes the room and the scale of both', () => {
  const { sellData, buyData } = prepareData({ bids: levels(1, 2), asks: levels(9) }, 1, 'buy')
  expect([filled(sellData), filled(buyData)]).toEqual([[], [33, 100]])
})

test('a book without amounts is drawn without bars', () => {
  expect(filled(prepareData({ bids: levels(0), asks: [] }, 1).buyData)).toEqual([0])
})

test.each([
  [1.23456, {}, '1.2345'],
  [0.1, { filterZero: false }, '0.1000'],
  [1e-7, {}, '0'],
  [1.23456, { isAmountUseCurrency: false }, '2.469'],
  [1, { isAmountUseCurrency: false, price: '--' }, '--'],
])('an amount of %d with %j reads %s', (amount, options, text) => {
  expect(amountText(amount, { amountDecimal: 4, price: '2', ...options })).toBe(text)
})
