import { shown } from 'platform/forTests'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { signIn, testExchange } from '../../../../../exchange/forTests'
import { requestMoneyRecords } from '../../calls/moneyRecords'
import { MoneyRecordsState } from './ToUpWithdrawalCombination'

let exchange: Exchange
beforeEach(async () => {
  exchange = testExchange()
  await signIn(exchange)
})

async function records(coin: string) {
  const page = shown(new MoneyRecordsState({ coin, type: 'withdrawal' }))
  onTestFinished(page.list.follow())
  await page.list.onRefresh()
  return page
}

test('only a withdrawal that waits can be taken back, and then the money is there again', async () => {
  const { list, cancel } = await records('ETH')
  const pending = list.recordList?.filter(({ canCancel }) => canCancel) ?? []
  expect(list.recordList?.map(({ look }) => look)).toEqual(['waiting', 'waiting', 'underWay', 'underWay'])
  const free = () => `${exchange.world.ledger.balance('10001', 'spot', 'ETH').available}`
  expect(free()).toBe('30')
  if (pending[0]) await cancel(pending[0])
  expect([free(), list.recordList?.[0]?.look]).toEqual(['30.1', 'over'])
})

test('one that has left meanwhile stays, and the list says so', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const { list, cancel } = await records('ETH')
  const [pending] = list.recordList ?? []
  const own = exchange.world.withdrawals.all.find(({ id }) => id === pending?.id)
  if (own) exchange.world.withdrawals.move(own, '3')
  if (pending) await cancel(pending)
  expect(list.recordList?.[0]).toMatchObject({ look: 'underWay', canCancel: false })
})

test('a transfer inside the exchange has a number, others a transaction once they have left', async () => {
  const all = await requestMoneyRecords('withdrawal', 'USDT', { pageIndex: '1', pageSize: '40', dataType: '0' })
  const arrived = all?.filter(({ look }) => look === 'good')
  expect(arrived?.length).toBeGreaterThan(10)
  for (const { isInner, hash, link } of arrived ?? []) {
    expect(hash).toMatch(isInner ? /^W\d+$/ : /^0x/)
    expect(link.startsWith('https://')).toBe(!isInner)
  }
  expect(all?.find(({ status }) => status === '-')).toMatchObject({ look: 'over' })
})
