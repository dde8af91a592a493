import { StringUtil } from 'qv_common/utils/StringUtil'
import { beforeEach, expect, test } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { signIn, testExchange } from '../../../../../exchange/forTests'
import type { MarginCategory } from './MarginRecords'
import { QVEntrustBorrowPageState } from './QVEntrustBorrowPage'
import { QVEntrustRepayPageState } from './QVEntrustRepayPage'

let exchange: Exchange
beforeEach(async () => {
  exchange = testExchange()
  await signIn(exchange)
})

/** Everything that a list shows when it is scrolled to its end. */
async function all<T>(state: {
  list: { recordList?: readonly T[]; hasMore: boolean; onLoading(): unknown; onRefresh(): unknown }
}) {
  await state.list.onRefresh()
  while (state.list.hasMore) await state.list.onLoading()
  return state.list.recordList ?? []
}
const entries = (kind: string, category: MarginCategory) =>
  exchange.world.ledger
    .entries('10001')
    .filter((entry) => entry.kind === kind && entry.account.startsWith(category === 'lever' ? 'lever' : 'cross'))
    .map(({ time, coin, available }) => `${time} ${coin} ${available}`)

test.each(['lever', 'crossLever'] as const)('%s shows each loan and each repayment once', async (category) => {
  const borrowed = await all(new QVEntrustBorrowPageState(category))
  const shown = borrowed.map(({ time, coinName, amount }) => `${time} ${coinName} ${amount.replace('+', '')}`)
  expect(shown.length).toBeGreaterThan(40)
  expect(shown.toSorted()).toEqual(entries('borrow', category).toSorted())
  const repaid = await all(new QVEntrustRepayPageState(category))
  const paid = repaid.map(
    ({ time, coinName, benJin, liXi }) => `${time} ${coinName} -${StringUtil.addDecStr(benJin, liXi)}`,
  )
  expect(paid.toSorted()).toEqual(entries('repay', category).toSorted())
  expect(repaid.map(({ time }) => time)).toEqual(
    repaid
      .map(({ time }) => time)
      .toSorted()
      .toReversed(),
  )
})

test('a filter narrows the list; the rows before it stay until the others have come', async () => {
  const state = new QVEntrustRepayPageState('crossLever')
  const before = await all(state)
  const day = new Date(before.at(-1)?.time ?? 0)
  const text = `${day.getFullYear()}-${day.getMonth() + 1}-${day.getDate()}`
  const loading = state.choose({ cShowName: 'ETH', startTime: text, endTime: text })
  expect(state.list.recordList).toBe(before)
  await loading
  const found = await all(state)
  expect(found.length).toBeGreaterThan(0)
  expect(found).toEqual(
    before.filter(
      ({ coinName, time = 0 }) => coinName === 'ETH' && new Date(time).toDateString() === day.toDateString(),
    ),
  )
})
