import { expect, test } from 'vitest'
import { floatingProfit } from './floatingProfit'
import { QVEntrustLimitModel } from './QVEntrustLimitModel'
import { QVEntrustModel } from './QVEntrustModel'
import { QVEntrustPlanModel } from './QVEntrustPlanModel'

const row = { entrustId: 42, market: 'BTC/DQ', numbers: '2', completedNumber: '0.5', status: 3 }

test.each([
  [{}, { feeCurrency: 'BTC', canCancel: true, hasTrade: true, progress: '0.25', isBuy: true }],
  [{ direction: 0 }, { feeCurrency: 'DQ', isBuy: false }],
  [{ direction: 0, useQvFee: 1 }, { feeCurrency: 'QV' }],
  [{ useQvFee: true }, { feeCurrency: 'BTC' }],
  [{ status: '2' }, { canCancel: false, isTrigger: true, hasTrade: true }],
  [{ status: '1' }, { canCancel: false, hasTrade: false }],
  [{ numbers: '0' }, { progress: '0' }],
  [{ completedNumber: '3' }, { progress: '1' }],
  [{ market: '' }, { currency: '', exchange: '' }],
] as const)('an order with %o', (change, wanted) => {
  const order = QVEntrustModel.fromJson({ ...row, ...change })
  const derived = Object.keys(wanted).map((name) => [name, QVEntrustModel[name as 'currency'](order)])
  expect(Object.fromEntries(derived)).toEqual(wanted)
})

test('what is not told of an order is not 0 and no gap', () => {
  expect(QVEntrustModel.fromJson({ fee: null })).toMatchObject({ completedNumber: '--', avgPrice: '--', fee: '--' })
  for (const model of [QVEntrustLimitModel, QVEntrustPlanModel])
    expect(model.fromJson({ junjia: null })).toMatchObject({ completeNumber: '--', junjia: '--' })
})

test('the two kinds of orders on the trading page say "buy" in ways of their own', () => {
  const limit = (type?: string | number) => QVEntrustLimitModel.isBuy(QVEntrustLimitModel.fromJson({ type }))
  expect(['1', 3, 'abc', undefined, '2', 0].map(limit)).toEqual([true, true, true, true, false, false])
  const plan = (type: string | number) => QVEntrustPlanModel.isBuy(QVEntrustPlanModel.fromJson({ type }))
  expect(['1', 1, '3', 0].map(plan)).toEqual([true, true, false, false])
  // A bot's order is cancelled by the bot alone.
  expect(QVEntrustLimitModel.canCancel(QVEntrustLimitModel.fromJson({ status: '0', source: 101 }))).toBe(false)
})

test.each([
  // side, filled, average price, latest price
  [1, '0.1', '2.9', '3', '+0.01'],
  [0, '2', '1.6', '1.5', '+0.2'],
  [0, '2', '1.5', '1.6', '-0.2'],
  [1, '0.3', '0.1', '0.2', '+0.03'],
  [1, '0', '0', '25000', '0'],
  [1, '0.0000', '', '25000', '0'],
  [1, '0.0001', '1', '1.1', '+0'],
  [1, '--', '', '3', '--'],
  [1, '--', '2', '3', '--'],
  [1, '0.014', '--', '16000', '--'],
])('the profit of side %i, %s at %s, is at %s', (direction, completedNumber, avgPrice, last, profit) => {
  const order = QVEntrustModel.fromJson({ ...row, direction, completedNumber, avgPrice })
  expect(floatingProfit(order, last)).toBe(profit)
})
