import { shown } from 'platform/forTests'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { InvitationState } from 'qv_common/utils/InvitationState'
import { overlay } from 'qv_common/widgets/overlay'
import { Localized } from 'qv_localizable/Localized'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { setupClient, signIn, testExchange, testPages } from '../../../../../exchange/forTests'
import { SmallAssetsState } from '../smallAssets/SmallAssets'
import { AuditConvertState } from './AuditConvertState'
import { QuoteState } from './Quote'

let exchange: Exchange
let answer: ReturnType<typeof testPages>
beforeEach(async () => {
  exchange = testExchange()
  answer = testPages()
  await setupClient()
  await signIn(exchange)
})
afterEach(() => vi.useRealTimers())

const held = (coin: string) => `${exchange.world.ledger.balance('10001', 'spot', coin).available}`

test('a quote converts while it holds; later a tap only asks for another one', async () => {
  const close = vi.fn()
  const quote = shown(new QuoteState({ from: 'BTCK', to: 'USDTK', amount: '0.05', price: 1, decimals: 8, close }))
  vi.setSystemTime(Date.now() + 10_001)
  expect(quote.left).toBe(0)
  exchange.trouble({ as: 'html', method: 'getExchangePrice' })
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  await quote.act()
  expect([quote.left, quote.price]).toEqual([0, 1])
  await quote.act()
  expect(quote.left).toBe(10)
  expect(quote.price).toBeGreaterThan(20000)
  expect(held('BTCK')).toBe('0.1')
  await Promise.all([quote.act(), quote.act()])
  expect(held('BTCK')).toBe('0.05')
  expect(close).toHaveBeenCalledWith({ price: quote.price, isDone: true })
})

test('a conversion without an answer ends the quote, and nothing is sent again', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const close = vi.fn()
  const quote = shown(new QuoteState({ from: 'USDTK', to: 'USDT', amount: '5', price: 1, decimals: 8, close }))
  exchange.trouble({ as: 'html', method: 'quickExchange' })
  await quote.act()
  await answer('QVCommonHintDialog')
  // The form then loads the balances, which say what became of it.
  expect(close).toHaveBeenCalledWith({ price: 1, isDone: true })
  expect(held('USDTK')).toBe('500')
})

test('the form lets through what can be converted, at a price of that moment', async () => {
  const form = shown(new AuditConvertState('waitAudit'))
  await vi.waitFor(() => expect([form.from, form.balanceOf('BTCK'), !!form.price]).toEqual(['BTCK', '0.1', true]))
  expect(form.tokens.map(({ currencyName }) => currencyName)).toEqual(['BTCK', 'ETHK'])
  for (const [amount, told] of [
    ['', /Enter/],
    ['.', /Enter/],
    ['0.10000001', /that much/],
    ['0.00001', /0\.0001/],
  ] as const) {
    form.amount.text = amount
    await form.preview()
    expect(overlay.content.text).toMatch(told)
  }
  form.amount.text = '0.05'
  const { price } = form
  exchange.world.market('btc', 'usdt').last = 20000
  const preview = form.preview()
  await vi.waitFor(() => expect(form.price).not.toBe(price))
  expect([form.price, form.received]).toEqual([20000, '1000.0'])
  await answer('FinanceConvertConfirmDialog', { price: 19000, isDone: false })
  await preview
  expect(form.received).toBe('950.0')
  form.choose('ETHK')
  expect([form.amount.text, form.received]).toEqual(['', ''])

  await vi.waitFor(() => expect(form.price).toBeDefined())
  form.amount.text = '1'
  exchange.trouble({ as: 'html', method: 'getExchangePrice' })
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  // Without a price there is nothing to confirm.
  await form.preview()
})

test('an invitation leads to the site in the language of who sends it', async () => {
  defaultQVCacheManager.saveData('shareBaseDomainApp', 'https://www.example.org')
  const page = shown(new InvitationState())
  await vi.waitFor(() => expect(page.inviteLink).toBe('https://www.example.org/en/register?ref=QV10001'))
  Localized.language = 'zh'
  expect(page.inviteLink).toBe('https://www.example.org/cn/register?ref=QV10001')
  Localized.language = 'en'
})

test('only what is ticked becomes QV, and nothing stays ticked', async () => {
  const page = shown(new SmallAssetsState())
  await vi.waitFor(() => expect(page.exchangeList.value).toHaveLength(3))
  page.chooseAll(true)
  const [first] = page.exchangeList.value ?? []
  if (first) page.choose(first, false)
  expect([page.isAllSelect, page.chosen.length]).toEqual([false, 2])
  expect(await page.convert()).toBe('done')
  expect([held('TRX'), held('NEW'), held('HALT')]).toEqual(['0.6', '0', '0'])
  expect([page.exchangeList.value?.length, page.chosen.length, page.isAllSelect, page.totalConvert]).toEqual([
    1,
    0,
    false,
    '0',
  ])
})
