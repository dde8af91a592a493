import { shown } from 'platform/forTests'
import type { PageState } from 'platform/PageState'
import type { PagedList } from 'qv_common/widgets/PagedList'
import { spotPrices } from 'qv_trade_base/common/spotPrices'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { setupClient, signIn, testExchange, testPages } from '../../../../../exchange/forTests'
import { decimal } from '../../../../../exchange/world/Ledger'
import { leverage } from '../../calls/margin'
import { marginKinds } from '../../stores/tabs'
import { leverRecords } from '../records/leverRecords'
import { FinanceIsolatedLeverDetailsState } from './FinanceIsolatedLeverDetails'
import { FinanceLeverState } from './FinanceLeverState'

let exchange: Exchange
const open: PageState[] = []
beforeEach(async () => {
  exchange = testExchange()
  testPages()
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

test('each kind of margin has filters of its own, which the device keeps', async () => {
  await signIn(exchange, 'margin')
  const page = opened(new FinanceLeverState())
  const pairs = () => page.shownPairs?.map(({ cShowName, fShowName }) => `${cShowName}/${fShowName}`)
  // Those that nothing has come to yet are there, too.
  await vi.waitFor(() => expect(pairs()).toHaveLength(6))
  page.filter.liabilities.choose(true)
  expect(pairs()).toEqual(['BTC/DQ', 'ETH/DQ', 'BTC/USDT', 'ETH/USDT', 'QV/USDT'])
  marginKinds().select(1)
  await vi.waitFor(() => expect(page.shownCoins).toHaveLength(5))
  page.filter.smallAssets.choose(true)
  expect(page.shownCoins).toEqual([])
  const again = opened(new FinanceLeverState())
  expect(again.filter.flags).toEqual({ smallAssets: true, liabilities: false })
  marginKinds().select(0)
  expect(again.filter.flags).toEqual({ smallAssets: false, liabilities: true })
})

test('small amounts are shown in plain digits, also when the exchange writes an exponent', () => {
  const account = { cShowName: 'BTC', fShowName: 'USDT', cAvailable: '0E-8', cLoanIn: '1.2E-7' }
  expect(leverage(account)).toMatchObject({ cAvailable: '0', cLoanIn: '0.00000012', fAvailable: '0.00' })
})

test('the details say how far the price is from where the account is sold, and follow it', async () => {
  await signIn(exchange, 'new')
  const { loans, ledger, marketNamed } = exchange.world
  const [userId, account] = ['10002', 'lever BTC/USDT'] as const
  const set = (price: number) => marketNamed('BTC/USDT').set(price)
  set(25000)
  const page = opened(new FinanceIsolatedLeverDetailsState({ coin: 'btc', quote: 'usdt' }))
  // Nothing has come to the account yet.
  await vi.waitFor(() => expect(page.account.value?.cAvailable).toBe('0.00'))
  expect([page.unwindPrice, page.distance]).toEqual(['0', '--'])
  ledger.enter(userId, account, 'BTC', 'deposit', { available: decimal(1) })
  loans.borrow(userId, account, 'USDT', decimal(15000))
  ledger.transfer(userId, account, 'spot', 'USDT', decimal(15000))
  await page.account.load()
  // 1 BTC stands behind 15000.3 USDT, of which 110% have to be there.
  expect(page.unwindPrice).toBe('16500.33')
  await vi.waitFor(() => expect(page.distance).toBe('8499.67'))
  set(16000)
  await spotPrices().reload()
  expect(page.distance).toBe('500.33')
})

const load = async <T>({ list }: { list: PagedList<T> }) => {
  await list.onRefresh()
  while (list.hasMore) await list.onLoading()
  return list.recordList ?? []
}

test.each([false, true])('the statement holds under each tab what belongs there (isolated: %s)', async (isIsolated) => {
  await signIn(exchange)
  const { spot, ledger, marketNamed } = exchange.world
  const account = isIsolated ? 'lever BTC/USDT' : 'cross'
  const market = marketNamed('BTC/USDT')
  market.set(25000)
  spot.place('10001', { market, account, side: 'buy', price: '25000', amount: '0.1', rule: 'fok' })
  spot.place('10001', { market, account, side: 'sell', price: '90000', amount: '0.1' })
  ledger.transfer('10001', 'spot', account, 'USDT', decimal(7))
  ledger.transfer('10001', account, 'spot', 'USDT', decimal(3))
  const of = async (type: Parameters<typeof leverRecords>[1], code?: string) => {
    const records = leverRecords(isIsolated, type)
    if (code) await records.choose({ orderType: { type: code, name: '' } })
    return load(records)
  }
  const titles = async (...asked: Parameters<typeof of>) => new Set((await of(...asked)).map(({ title }) => title))
  const [borrowed] = await of('borrow')
  expect(borrowed).toMatchObject({ title: 'Borrow', change: expect.stringMatching(/^\+/) })
  expect(await titles('repay')).toEqual(new Set(['Repay']))
  expect((await of('transfer')).map(({ title, change }) => title + change)).toEqual(['Transfer out-3', 'Transfer in+7'])
  expect(await titles('transfer', '2')).toEqual(new Set(['Transfer out']))
  // The buy, of which the newest is on top, paid with USDT and brought BTC less the fee.
  const [fee, got, paid] = await of('transaction')
  expect([fee?.change, got?.change, paid?.change]).toEqual(['-0.0002', '+0.1', '-2500'])
  expect(await titles('transaction', '6')).toEqual(new Set(['Fee']))
})
