import { shown } from 'platform/forTests'
import { overlay } from 'qv_common/widgets/overlay'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../../exchange/exchange'
import { setupClient, signIn, testExchange, testPages } from '../../../../../../exchange/forTests'
import type { TransferAccountType } from './accounts'
import { FinanceTransferState, type TransferParams } from './FinanceTransferState'

let exchange: Exchange
let answer: ReturnType<typeof testPages>
const open: FinanceTransferState[] = []
beforeEach(async () => {
  exchange = testExchange()
  answer = testPages()
  await setupClient()
  await signIn(exchange)
})
afterEach(() => {
  for (const page of open.splice(0)) page.unmount()
})

async function transfer(params: TransferParams, close = vi.fn()) {
  const page = shown(new FinanceTransferState(params, close))
  open.push(page)
  await vi.waitFor(() => expect(page.form.spot && page.form.other).toBeDefined())
  return page
}

test.each<[TransferAccountType, coin: string, before: string, after: string]>([
  ['crossLeverAccount', 'ETH', '30', '28.5'],
  ['isolatedLeverAccount', 'BTC', '2.5', '1'],
  ['usdFuturesAccount', 'USDT', '100000', '99998.5'],
  ['diffAccount', 'USDT', '100000', '99998.5'],
])('%s: an amount goes there and comes back whole', async (type, currencyType, before, after) => {
  const page = await transfer({ type, currencyType })
  expect(page.form.available(false)).toBe(before)
  const other = page.form.available(true)
  page.form.amount.text = '1.5'
  expect(await page.confirm()).toBe('done')
  expect(page.form).toMatchObject({ amount: { text: '' }, spot: { [currencyType]: after } })
  page.turn()
  page.form.amount.text = '1.5'
  await page.confirm()
  expect([page.form.available(false), page.form.available(true)]).toEqual([before, other])
})

test('a second tap moves nothing more, and a refusal keeps what was typed', async () => {
  const page = await transfer({ type: 'crossLeverAccount', currencyType: 'ETH' })
  page.form.amount.text = '20'
  const first = page.confirm()
  expect(await page.confirm()).toBeUndefined()
  expect(await first).toBe('done')
  expect(page.form.spot?.ETH).toBe('10')
  page.form.amount.text = '20'
  expect(await page.confirm()).toBe('refused')
  expect(overlay.content.text).toMatch(/Insufficient ETH/)
  expect(page.form.amount.text).toBe('20')
})

test('without an answer the balances say what became of it', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const page = await transfer({ type: 'usdFuturesAccount', currencyType: 'USDT' })
  exchange.trouble({ as: 'html', method: 'assetTransfer' })
  page.form.amount.text = '5'
  expect(await page.confirm()).toBe('unknown')
  await answer('QVCommonHintDialog')
  expect(page.form.amount.text).toBe('5')
})

test('the second contract takes nothing but USDT', async () => {
  const page = await transfer({ type: 'usdFuturesAccount', currencyType: 'BTC' })
  expect(page.form.coins(false).map(([coin]) => coin)).toEqual(['USDT', 'BTC'])
  page.changeAccount('diffAccount')
  await vi.waitFor(() => expect(page.form.other).toBeDefined())
  expect(page.form.coin).toBe('USDT')
  expect(page.form.coins(false).map(([coin]) => coin)).toEqual(['USDT'])
})
