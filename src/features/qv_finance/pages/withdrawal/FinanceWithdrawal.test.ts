import { shown } from 'platform/forTests'
import type { QVUserInfo } from 'qv_common/model/QVUserInfo'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { overlay } from 'qv_common/widgets/overlay'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { fakePauses, setupClient, signIn, testExchange, testPages } from '../../../../../exchange/forTests'
import { requestWithdrawAddress } from '../../calls/withdrawal'
import { FinanceWithdrawalState } from './FinanceWithdrawalState'

let exchange: Exchange
let answer: ReturnType<typeof testPages>
beforeEach(async () => {
  exchange = testExchange()
  answer = testPages()
  await setupClient()
  await signIn(exchange)
  exchange.world.codes.send('full@example.com')
})

async function withdrawal(coin = 'USDT') {
  const page = shown(new FinanceWithdrawalState(coin))
  await vi.waitFor(() => expect(page.info && page.available).toBeDefined())
  return page
}

/** What the user enters when the page asks who they are. */
async function prove(dynamicCode = '111111') {
  await answer('CommonSecurityValidation', { password: '123456', dynamicCode, googleCode: '222222' })
}

test('a saved address brings its network and fee, and the amount leaves once', async () => {
  fakePauses()
  const page = await withdrawal()
  const [, tron] = (await requestWithdrawAddress('USDT')) ?? []
  if (tron) page.chooseAddress(tron)
  await vi.waitFor(() => expect(page.chosen?.fee?.counterFee).toBe('1'))
  page.amount.text = '9.99'
  expect(page.canSubmit).toBe(false)
  page.amount.text = '150.25'
  const first = page.submit()
  expect(await page.submit()).toBeUndefined()
  exchange.trouble({ as: 'refuse', method: 'getUserAssets' })
  await prove()
  expect(await first).toBe('done')
  expect(exchange.world.withdrawals.all.at(-1)).toMatchObject({ coin: 'USDT', chain: 2, fee: '1', status: '4' })
  // The old balance doesn't stand in for the new one.
  expect(page.available).toBeUndefined()
  await vi.advanceTimersByTimeAsync(3000)
  await vi.waitFor(() => expect(page.available).toBe('99849.75'))
})

test('what was typed is sent to its last digit', async () => {
  const page = await withdrawal('BTC')
  await vi.waitFor(() => expect(page.chosen?.fee).toBeDefined())
  page.address.text = '1ABCDEFGHIJKLMN'
  for (const [typed, sent] of [
    ['1', '1.0'],
    ['0.12345678', '0.12345678'],
    ['3', '0.00'],
  ] as const) {
    page.amount.text = typed
    expect(page.actualAccount).toBe(sent)
  }
  page.amount.text = '0.12345678'
  const sending = page.submit()
  await prove()
  expect(await sending).toBe('done')
  expect(`${exchange.world.withdrawals.all.at(-1)?.amount}`).toBe('0.12345678')
})

test('without an answer the user learns that nobody knows, and nothing is sent again', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const page = await withdrawal('BTC')
  await vi.waitFor(() => expect(page.chosen?.fee).toBeDefined())
  page.address.text = '1ABCDEFGHIJKLMN'
  page.amount.text = '1'
  const before = exchange.world.withdrawals.all.length
  exchange.trouble({ as: 'html', method: 'withdraw' })
  const sending = page.submit()
  await prove()
  expect(await sending).toBe('unknown')
  await answer('QVCommonHintDialog')
  expect(exchange.world.withdrawals.all).toHaveLength(before)
  expect(page.amount.text).toBe('1')
})

test('a balance that did not come is no empty one, and is asked for again', async () => {
  fakePauses()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  exchange.trouble({ as: 'refuse', method: 'getUserAssets' })
  const page = shown(new FinanceWithdrawalState('BTC'))
  await vi.waitFor(() => expect(page.chosen?.fee).toBeDefined())
  page.address.text = '1ABCDEFGHIJKLMN'
  page.amount.text = '1'
  expect([page.amountError, page.canSubmit]).toEqual(['', false])
  await vi.advanceTimersByTimeAsync(3000)
  await vi.waitFor(() => expect(page.canSubmit).toBe(true))
})

test('an address that is taken away takes its network along', async () => {
  const page = await withdrawal()
  const [ethereum] = (await requestWithdrawAddress('USDT')) ?? []
  if (ethereum) page.chooseAddress(ethereum)
  page.amount.text = '50'
  expect(page.canSubmit).toBe(true)
  page.address.text = ''
  page.leaveAddress()
  page.address.text = ethereum?.address ?? ''
  expect([page.chosen, page.canSubmit]).toEqual([undefined, false])
})

test.each([
  ['USDT', 'TAbc', 'TAbc'],
  ['USDT', 'abc_123', ''],
  ['XRP', 'rAbc', 'rAbc'],
  ['XRP', 'rAbc_123', 'rAbc'],
])('a code for %s that holds %s', async (coin, text, address) => {
  const page = await withdrawal(coin)
  await page.take(text)
  expect(page.address.text).toBe(address)
  // A memo that is not sent is never dropped in silence.
  if (coin === 'XRP' && text.includes('_')) await answer('QVCommonHintDialog')
})

test('an address that was typed or saved without a memo takes none along, which is said where one is needed', async () => {
  const [page, other] = [await withdrawal('XRP'), await withdrawal('BTC')]
  for (const { address } of [page, other]) address.text = 'rAbc'
  await vi.waitFor(() => expect([page.lacksMemo, other.lacksMemo]).toEqual([true, false]))
  for (const [address, lacksMemo] of [
    ['rAbc_7', false],
    ['rAbc', true],
  ] as const) {
    page.chooseAddress({ id: '1', address, memo: '', blockChain: 0, blockChainDesc: '', isWhite: false })
    expect(page.lacksMemo).toBe(lacksMemo)
  }
})

test('a scanned address that comes late never replaces another one', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  exchange.trouble({ as: 'refuse', method: 'getRechargeAddress' })
  const page = await withdrawal('BTC')
  exchange.trouble({ as: 'wait', method: 'getRechargeAddress', milliseconds: 50 })
  const taking = page.take('1SCANNEDSCANNED')
  page.address.text = '1TYPEDTYPEDTYPED'
  await taking
  expect(page.address.text).toBe('1TYPEDTYPEDTYPED')
})

test('a fee that was not known is shown before anything leaves', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  exchange.trouble({ as: 'refuse', method: 'getCounterFee', times: 2, message: 'No fee today' })
  const page = shown(new FinanceWithdrawalState('BTC'))
  expect(page.fee).toBe('--')
  page.address.text = '1ABCDEFGHIJKLMN'
  page.amount.text = '1'
  await vi.waitFor(() => expect(page.canSubmit).toBe(true))
  expect(page.fee).toBe('--')
  expect(await page.submit()).toBeUndefined()
  expect(overlay.content.text).toBe('No fee today')
  expect(await page.submit()).toBeUndefined()
  expect(page.chosen?.fee?.counterFee).toBe('0.0005')
  const sending = page.submit()
  await prove()
  expect(await sending).toBe('done')
})

test('an address that is not on the white list goes when the list is switched on', async () => {
  const page = await withdrawal()
  const { sharedInstance } = QVUserInfoManager
  const setMode = (isOn: boolean) =>
    sharedInstance.updateUserInfo({ ...(sharedInstance.userInfo as QVUserInfo), addressWhiteMode: String(isOn) })
  const saved = (await requestWithdrawAddress('USDT')) ?? []
  for (const { address, isWhite } of saved) {
    // Typed, not chosen.
    page.address.text = address
    await setMode(true)
    await new Promise((go) => setTimeout(go, 50))
    expect(page.address.text).toBe(isWhite ? address : '')
    await setMode(false)
  }
  expect(new Set(saved.map(({ isWhite }) => isWhite)).size).toBe(2)
})

test('the exchange is heard on entering, and in the notes', async () => {
  const page = await withdrawal('ETH')
  await answer('QVCommonHintDialog')
  await vi.waitFor(() => expect(page.tips).toEqual([expect.stringContaining('30'), expect.stringContaining('fee')]))
})

test('a wrong proof or address moves nothing', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const page = await withdrawal()
  page.chooseChain(page.info?.withdrawCoins?.[0])
  await vi.waitFor(() => expect(page.chosen?.fee).toBeDefined())
  page.address.text = 'elsewhere'
  page.amount.text = '50'
  expect(await page.submit()).toBeUndefined()
  expect(overlay.content.text).toMatch(/no address/)
  page.address.text = (await requestWithdrawAddress('USDT'))?.[0]?.address ?? ''
  const refused = page.submit()
  await prove('999999')
  expect(await refused).toBe('refused')
  expect(page.amount.text).toBe('50')
  expect(exchange.world.withdrawals.all.at(-1)?.coin).toBe('ETH')
})
