import { expect, test } from 'vitest'
import { mostOpenable, type Purse, splitMargin, unitCost, worthOf } from './orderSums'

const terms = { isShort: false, price: 100, mark: 100, leverage: 20, free: 1000, room: 1e9 }

test.each([
  ['margin alone', {}, 200],
  ['a price worse than the mark price is lost at once', { price: 110 }, 1000 / 15],
  ['so it is for a short one below it', { isShort: true, price: 90 }, 1000 / 15],
  ['a better price costs its margin', { isShort: true, price: 110 }, 1000 / 5.5],
  ['the tier lets positions grow so far', { room: 5000 }, 50],
  ['one that has passed it can only shrink', { room: -1 }, 0],
  ['a debt opens nothing', { free: -5 }, 0],
])('the most that can be opened: %s', (_, change, most) => {
  expect(mostOpenable({ ...terms, ...change })).toBeCloseTo(most, 9)
})

test.each<[string, Purse['coins'], { base: number; quote: number }]>([
  ['the coin that pays', ['quote'], { base: 0, quote: 300 }],
  ['the coin that is traded', ['base'], { base: 0.15, quote: 0 }],
  ['first the one, then the other', ['quote', 'base'], { base: 0.1, quote: 100 }],
  ['the other way round', ['base', 'quote'], { base: 0.12, quote: 60 }],
  ['another coin', [], { base: 0, quote: 0 }],
])('a margin of 300 is paid by %s', (_, coins, paid) => {
  const purse = { coins, base: 0.12, quote: 100, spot: 2000 }
  const split = splitMargin(300, purse)
  expect(split.base).toBeCloseTo(paid.base, 9)
  expect(split.quote).toBeCloseTo(paid.quote, 9)
  expect(worthOf(purse)).toBe((coins.includes('quote') ? 100 : 0) + (coins.includes('base') ? 240 : 0))
  expect(splitMargin(300, { ...purse, spot: 0 }).base).toBe(0)
})

test('what is shown is what the exchange takes', () => {
  expect(unitCost(terms)).toBe(5)
  expect(unitCost({ ...terms, leverage: 3 })).toBeCloseTo(33.333, 3)
})
