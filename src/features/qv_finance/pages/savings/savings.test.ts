import { shown } from 'platform/forTests'
import type { PageState } from 'platform/PageState'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { setupClient, signIn, testExchange, testPages } from '../../../../../exchange/forTests'
import { type ProductAsset, requestProductList } from '../../calls/product'
import { onlySavings } from '../../stores/choices'
import { ManagementRecordsState } from '../records/ManagementRecordsCombination'
import { FinanceManagementHomeState } from './FinanceManagementHome'
import { FinanceManagementPurchaseState, type managementType } from './FinanceManagementPurchaseState'
import { stepsOf } from './FinanceManagementPurchaseStatus'

let exchange: Exchange
let answer: ReturnType<typeof testPages>
const open: PageState[] = []
beforeEach(async () => {
  exchange = testExchange()
  exchange.world.clock.stop()
  answer = testPages()
  await setupClient()
})
afterEach(() => {
  for (const page of open.splice(0)) page.unmount()
})

function opened<S extends PageState>(state: S): S {
  const page = shown(state)
  open.push(page)
  return page
}

async function form(type: managementType, coin = 'USDT') {
  const product = (await requestProductList())?.find(({ showName }) => showName === coin) as ProductAsset
  return opened(new FinanceManagementPurchaseState({ type, product }))
}

test('what was saved can be taken out from the same form at once, to the last digit and no more', async () => {
  await signIn(exchange, 'sms')
  const saving = await form('deposit')
  await vi.waitFor(() => expect(saving.available).toBe('5000'))
  saving.amount.text = '1000.12345678'
  expect(saving.canSubmit).toBe(false)
  saving.hasAgreed = true
  expect(saving.canSubmit).toBe(true)
  const taking = await form('withdraw')
  const saved = saving.submit()
  // A second tap does nothing.
  await saving.submit()
  expect(await saved).toBe('done')
  await answer('FinanceManagementPurchaseStatus')
  expect([saving.available, saving.product.amount, saving.amount.text]).toEqual(['3999.87654322', '1000.12345678', ''])
  taking.product = saving.product
  taking.hasAgreed = true
  for (const [amount, can] of [
    ['0.000', false],
    ['1000.12345679', false],
    [' 1000.12345678 ', true],
  ] as const) {
    taking.amount.text = amount
    expect([amount, taking.canSubmit]).toEqual([amount, can])
  }
  await taking.submit()
  expect([taking.available, taking.spot.value]).toEqual(['0', '5000'])
})

test('the savings page adds up what all products have earned, and can leave out those without savings', async () => {
  await signIn(exchange)
  const page = opened(new FinanceManagementHomeState())
  await vi.waitFor(() => expect(page.shown).toHaveLength(4))
  const sum = (page.products.value ?? []).reduce((all, one) => all + Number(one.totalIncomeTousdt), 0)
  expect(sum).toBeGreaterThan(1)
  expect(Number(page.totalIncome?.USDT)).toBeCloseTo(sum)
  onlySavings().choose(true)
  expect(page.shown?.map(({ showName }) => showName)).toEqual(['USDT', 'BTC', 'ETH'])
  onlySavings().choose(false)
  expect(await page.refresh()).toBe(true)
})

test('each statement holds its own kind, of one product if one was chosen', async () => {
  await signIn(exchange)
  const { records } = opened(new ManagementRecordsState())
  const rows = records.map(async ({ list }) => {
    await list.list.onRefresh()
    return new Set(list.list.recordList?.map(({ typeName }) => typeName))
  })
  expect(await Promise.all(rows)).toEqual([new Set(['Subscribed']), new Set(['Redeemed']), new Set(['Income'])])
})

test('the steps name the days on which interest begins and is paid', () => {
  const time = new Date(2024, 0, 31, 9, 5, 3, 700).getTime()
  expect(stepsOf('deposit', time).map(([when]) => when)).toEqual([
    '2024-01-31 09:05:3',
    '2024-02-01 00:00:00',
    '2024-02-02 00:00:00',
  ])
  expect(stepsOf('withdraw', time + 52_000).map(([when]) => when)).toEqual([
    '2024-01-31 09:05:55',
    '2024-01-31 09:06:05',
  ])
})
