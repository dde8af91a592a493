import { shown } from 'platform/forTests'
import { overlay } from 'qv_common/widgets/overlay'
import { QVDatabase } from 'qv_database/QVDatabase'
import { FuturesCurrencyModel } from 'qv_trade_base/model/FuturesCurrencyModel'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { fakePauses, setupClient, signIn, testExchange, testPages } from '../../../../../exchange/forTests'
import { decimal } from '../../../../../exchange/world/Ledger'
import { assets } from '../../stores/AssetsConvert'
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

function opened(params: TransferParams, close = vi.fn()) {
  const page = shown(new FinanceTransferState(params, close))
  open.push(page)
  return page
}

async function transfer(...params: Parameters<typeof opened>) {
  const page = opened(...params)
  await vi.waitFor(() => expect(page.form.isKnown).toBe(true), { timeout: 10_000 })
  return page
}

test.each<[TransferAccountType, coin: string, before: string, after: string]>([
  ['crossLeverAccount', 'ETH', '30', '28.5'],
  ['isolatedLeverAccount', 'BTC', '2.5', '1'],
  ['usdFuturesAccount', 'USDT', '100000', '99998.5'],
  ['usdFuturesAccount', 'DQ', '800000', '799998.5'],
  ['diffAccount', 'USDT', '100000', '99998.5'],
])('%s: an amount of %s goes there and comes back whole', async (type, currencyType, before, after) => {
  const page = await transfer({ type, currencyType })
  expect(page.form.available(false)).toBe(before)
  const other = page.form.available(true)
  page.form.amount.text = '1.5'
  expect(await page.confirm()).toBe('done')
  expect(page.form).toMatchObject({ amount: { text: '' }, spot: { value: { [currencyType]: after } } })
  page.turn()
  page.form.amount.text = '1.5'
  await page.confirm()
  expect([page.form.available(false), page.form.available(true)]).toEqual([before, other])
})

test('all of it is never more than there is, and what is too small to move stays', async () => {
  exchange.world.ledger.enter('10001', 'spot', 'USDT', 'opening', { available: decimal('0.56789') })
  const page = await transfer({ type: 'usdFuturesAccount', currencyType: 'USDT' })
  expect([page.form.available(false), page.form.least]).toEqual(['100000.5678', '0.0001'])
  page.form.amount.text = page.form.available(false)
  expect(await page.confirm()).toBe('done')
  expect(page.form.spot.value?.USDT).toBe('0.00009')
})

test('an amount waits for the digits of its coin, but not for a second try to learn them', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  await QVDatabase.sharedInstance.delete(FuturesCurrencyModel)
  exchange.trouble({ as: 'html', method: 'getCurrencyList' })
  const page = opened({ type: 'usdFuturesAccount', currencyType: 'USDT' })
  page.form.amount.text = '1.00001234'
  expect(page.canConfirm).toBe(false)
  await vi.waitFor(() => expect(page.canConfirm).toBe(true))
  expect([page.form.least, page.form.amount.text]).toEqual(['--', '1.00001234'])
  await vi.waitFor(() => expect(page.form.least).toBe('0.0001'), 2000)
  expect([page.form.amount.text, page.canConfirm]).toEqual(['1.0000', true])
})

test('a second tap moves nothing more, and a refusal keeps what was typed', async () => {
  const page = await transfer({ type: 'crossLeverAccount', currencyType: 'ETH' })
  page.form.amount.text = '20'
  const first = page.confirm()
  expect(page.canConfirm).toBe(false)
  expect(await page.confirm()).toBeUndefined()
  expect(await first).toBe('done')
  expect(page.form.spot.value?.ETH).toBe('10')
  page.form.amount.text = '20'
  expect(await page.confirm()).toBe('refused')
  expect(overlay.content.text).toMatch(/Insufficient ETH/)
  expect(page.form.amount.text).toBe('20')
})

test('without an answer the balances say what became of it, and nothing is sent again', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const close = vi.fn()
  const page = await transfer({ type: 'usdFuturesAccount', currencyType: 'USDT' }, close)
  await assets().refresh()
  exchange.trouble({ as: 'html', method: 'assetTransfer' })
  page.form.amount.text = '5'
  expect(await page.confirm()).toBe('unknown')
  await answer('QVCommonHintDialog')
  expect([page.form.amount.text, page.form.spot.value?.USDT]).toEqual(['5', '100000'])
  expect(close).not.toHaveBeenCalled()
  // The wallet's sums may be old now.
  expect(assets().isBehind).toBe(true)
})

test('after a transfer no old balance stands there, and the new one is asked for until it comes', async () => {
  fakePauses()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const { form, confirm } = await transfer({ type: 'crossLeverAccount', currencyType: 'ETH' })
  exchange.trouble({ as: 'refuse', method: 'getUserAssets' })
  form.amount.text = '10'
  expect(await confirm()).toBe('done')
  expect(form.available(false)).toBe('--')
  await vi.advanceTimersByTimeAsync(3000)
  await vi.waitFor(() => expect(form.available(false)).toBe('20'))
})

test('the page closes after the answer, but not over a second amount', async () => {
  const close = vi.fn()
  const page = await transfer({ type: 'usdFuturesAccount', currencyType: 'USDT' }, close)
  for (const typed of ['7', '']) {
    page.form.amount.text = '5'
    const sent = page.confirm()
    page.form.amount.text = typed || '5'
    expect(await sent).toBe('done')
    expect(page.form.amount.text).toBe(typed)
    await new Promise((go) => setTimeout(go, 750))
    expect(close).toHaveBeenCalledTimes(typed ? 0 : 1)
  }
})

test('offline nothing is sent, so the page stays with what was typed', async () => {
  const close = vi.fn()
  const page = await transfer({ type: 'usdFuturesAccount', currencyType: 'USDT' }, close)
  page.form.amount.text = '5'
  vi.stubGlobal('navigator', { onLine: false })
  await page.confirm()
  vi.unstubAllGlobals()
  await new Promise((go) => setTimeout(go, 750))
  expect([page.form.amount.text, close.mock.calls.length]).toEqual(['5', 0])
})

test('a balance that is not known is asked for again, and that in DQ is not waited for', async () => {
  fakePauses()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const { fetch } = globalThis
  let isLost = true
  vi.stubGlobal('fetch', (path: string, init?: RequestInit) =>
    isLost && path.includes('/dq/') ? Promise.reject(new Error('Lost')) : fetch(path, init),
  )
  const { form } = await transfer({ type: 'usdFuturesAccount', currencyType: 'USDT' })
  expect([form.available(true), form.coins(true)]).toEqual(['49999', expect.arrayContaining([['DQ', '--']])])
  isLost = false
  await vi.advanceTimersByTimeAsync(3000)
  await vi.waitFor(() => expect(Number(form.amountOf('DQ', true))).toBeGreaterThan(0))
  vi.stubGlobal('fetch', fetch)
})

test('another account takes over the coin and the amount if it can', async () => {
  const page = await transfer({ type: 'usdFuturesAccount', currencyType: 'USDT' })
  page.form.amount.text = '7'
  page.changeAccount('diffAccount')
  await vi.waitFor(() => expect(page.form.isKnown).toBe(true))
  expect(page.form).toMatchObject({ coin: 'USDT', amount: { text: '7' } })
  expect(page.form.coins(false)).toEqual([['USDT', '100000']])
  page.changeAccount('usdFuturesAccount')
  await vi.waitFor(() => expect(page.form.isKnown).toBe(true))
  expect(page.form.coins(false).map(([coin]) => coin)).toEqual(['USDT', 'BTC', 'DQ'])
  page.form.choose('BTC')
  page.form.amount.text = '0.1'
  // That one holds nothing but USDT.
  page.changeAccount('diffAccount')
  expect(page.form).toMatchObject({ coin: 'USDT', amount: { text: '' } })
})
