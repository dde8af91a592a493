import { expect, test } from 'vitest'
import { computePercentage, depthChart, markAt } from './depthChart'

const row = (price: number, amount: number) => ({ price, amount })
const bids = [row(100, 2), row(99, 1)]
const asks = [row(101, 1), row(102, 3)]
const chart = depthChart(bids, asks)

test('each point carries all that is offered up to its price', () => {
  expect(chart.buy).toEqual([row(99, 3), row(100, 2)])
  expect(chart.sell).toEqual([row(101, 1), row(102, 4)])
  expect(chart.maxVolume).toBeCloseTo(4.2)
})

test.each([
  [-0.1, 99, 0],
  [0.2, 99, 0],
  [0.3, 100, 0.5],
  [0.5, 100, 0.5],
  [0.51, 101, 0.5],
  [0.8, 102, 1],
  [1.2, 102, 1],
])('a finger at %d reads the price %d', (finger, price, share) => {
  expect(markAt(chart, finger)).toMatchObject({ price, share })
})

test('a side with one price has one point to read', () => {
  expect(markAt(depthChart([row(100, 2)], asks), 0.4)).toMatchObject({ price: 100, amount: 2, isBuy: true })
})

test.each([
  ['100.5', '0.9950%'],
  ['', '--%'],
  ['0', '--%'],
])('with the price "%s" the spread reads %s', (price, text) => {
  expect(computePercentage(bids, asks, price)).toBe(text)
})
