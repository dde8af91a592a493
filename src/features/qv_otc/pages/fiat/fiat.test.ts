import { shown } from 'platform/forTests'
import { settings } from 'platform/settings'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { setupClient, signIn, testExchange } from '../../../../../exchange/forTests'
import { MarketAndPriceModel } from '../../calls/fiat'
import { OTCNetworkUtils } from '../../calls/OTCNetworkUtils'
import type { QVOtcAdItem } from '../../model/QVOtcAdItem'
import { CardMarket, coinsFrom } from './CardMarket'
import { addressOf, CardPurchaseState } from './CardPurchasePage'
import { termsOf } from './cardPartners'
import { FinanceFiatState } from './FinanceFiat'
import { documentFor } from './LegendsTrading'
import { wireStatus } from './WireOrder'
import { WirePurchaseState } from './WirePurchasePage'

const toasts: string[] = []
vi.mock('qv_common/widgets/CommonToast', () => ({ CommonToast: { show: (text: string) => void toasts.push(text) } }))
const asked: unknown[] = []
vi.mock('../../actions/alerts', () => ({ notice: async () => {}, ask: async (text: unknown) => void asked.push(text) }))
const begun: [QVOtcAdItem, object][] = []
vi.mock('../../actions/tradeOn', () => ({
  tradeOn: async (ad: QVOtcAdItem, _: unknown, order: object) => void begun.push([ad, order]),
}))

let exchange: Exchange
beforeEach(async () => {
  for (const list of [toasts, asked, begun]) list.length = 0
  exchange = testExchange()
  await setupClient()
  await signIn(exchange)
})

const channel = (payName: string, facts = {}) => MarketAndPriceModel({ payName, ...facts })

test.each([
  ['Banxa', { rate: 0.99 }, '100', '99.0'],
  ['AdvCash', { rate: 1, fee: 2 }, '50', '48.0'],
  ['AdvCash', { fee: 2 }, '50', ''],
  ['itez', { fromFee: 2, exchangeRate: 4, toFee: 1 }, '100', '23.5'],
  ['itez', { rate: 0.5, exchangeRate: 0, toFee: 0 }, '100', '50.0'],
  ['itez', { fromFee: 2, exchangeRate: 4, toFee: 1 }, '1', '-0.755'],
])('%s with %o gives for %s: %s', (payName, facts, money, coins) => {
  expect(coinsFrom(channel(payName, facts), money)).toBe(coins)
})

test('a partner gets the order as his query, whatever stands in it', () => {
  const order = { a: 1, url: 'https://x.example/?b=2&c', payChannel: 'p', return_url_success: 'https://www.example' }
  const query = (payName: string) => addressOf(order, channel(payName))?.split('?')[1]
  expect(addressOf(order, channel('BANXA'))).toBe(order.url)
  expect(query('Simplex')).toBe('a=1&return_url_success=https%3A%2F%2Fwww.example&version=1')
  expect(new URLSearchParams(query('itez')).get('url')).toBe(order.url)
  expect(addressOf({}, channel('itez'))).toBeUndefined()
})

test("a partner's terms come from the exchange, or else from the settings; who has none isn't offered", async () => {
  settings.cardPartners = 'banxa https://banxa.example help.banxa.example;itez https://itez.example a@itez.example'
  expect(termsOf(channel('Itez'))).toEqual({ url: 'https://itez.example/terms', contact: 'a@itez.example' })
  expect(termsOf(channel('itez', { agreementUrl: 'https://new.example' })).url).toBe('https://new.example')
  expect(termsOf(channel('Another'))).toEqual({ url: '', contact: '' })

  vi.spyOn(OTCNetworkUtils, 'ask').mockResolvedValueOnce([channel('Another'), channel('itez')])
  const market = new CardMarket('USDT', 'USD')
  await market.load()
  expect(market.channels).toEqual([channel('itez')])
})

test('a price for one amount is asked for anew after every change, and nothing is ordered without it', async () => {
  const page = shown(new CardPurchaseState({ money: '100' }))
  await vi.waitFor(() => expect(page.channel?.payName).toBe('Banxa'))
  page.payName = 'Simplex'
  await page.submit()
  expect([page.needsPrice, toasts.pop()]).toEqual([true, 'Ask for the price first'])
  await page.askPrice()
  expect([page.needsPrice, page.receives]).toEqual([false, '97'])
  page.money.text = '1000'
  expect([page.needsPrice, page.receives]).toEqual([true, ''])
  page.money.text = '100'
  page.market.forgetQuote()
  expect(page.needsPrice).toBe(true)

  // Another fiat keeps the partner, but none of the old prices.
  page.fiat = 'EUR'
  expect(page.market.channels).toBeUndefined()
  await vi.waitFor(() => expect(page.channel?.payName).toBe('Simplex'))
  page.unmount()
})

test('dollars by wire keep to the limits of what is left, and the coins are cut to cents', async () => {
  const page = shown(new WirePurchaseState('100'))
  await vi.waitFor(() => expect(page.status).toBe('normal'))
  page.ad = { id: 1, price: 7.3, minMoney: 100, maxMoney: 5000, remainMoney: 3000 }
  expect([page.receives, page.isOverLimit, page.limits]).toEqual(['13.69', false, 'Limits 100 – 3000 USD'])
  const over = ['3000', '3001', '99'].map((money) => {
    page.money.text = money
    return page.isOverLimit
  })
  expect(over).toEqual([false, true, true])

  exchange.world.wires.offer = undefined
  await page.load()
  expect(page.status).toBe('noData')
  exchange.trouble({ as: 'refuse', method: 'getC2cAd', code: '9' })
  await page.load()
  expect(page.status).toBe('networkError')
  expect(wireStatus({ status: 5 })).toMatchObject({ name: 'cancelled', title: undefined })
  page.unmount()
})

test("what the exchange signs for a partner's component can't break out of its document", () => {
  const value = '"><script>alert(1)</script>'
  const params = { timestamp: value, signature: value, APP_ID: 'a', APP_UID: 'b', APP_URL: 'c', APP_KEY: 'd' }
  expect(documentFor(params)).toContain('timestamp="&#34;&#62;&#60;script&#62;')
  expect(documentFor(params)).not.toContain('<script>alert')
})

test('the wallet hands on the amount as typed, with the pay way, the account and other offers', async () => {
  const page = shown(new FinanceFiatState({ isBuy: true }))
  await vi.waitFor(() => expect(page.payWay).toBe(1))
  await page.submit()
  expect(toasts).toEqual(['Buy: enter the money'])
  page.amount.text = '720'
  page.wallet = '1'
  await Promise.all([page.submit(), page.submit()])
  expect(begun).toHaveLength(1)
  const [[ad, order] = []] = begun
  expect(ad?.type).toBe(2)
  expect(order).toMatchObject({ payWay: 1, isMoney: true, amount: '720', wallet: '1', channel: 1 })

  // The other tab sells. Nobody can sell more than there is.
  page.tabs.select(1)
  page.turn(false)
  page.amount.text = '99999999'
  await page.submit()
  expect(begun).toHaveLength(1)
  expect(toasts.at(-1)).toMatch(/^You have only [\d.]+ USDT$/)

  page.chosenPayWay = 24
  await page.submit()
  expect(asked).toEqual(['No offer fits. Look through all offers yourself?'])
  page.unmount()
})

test('who leaves while an offer is looked for gets no order form on another page', async () => {
  const page = shown(new FinanceFiatState({ isBuy: true }))
  await vi.waitFor(() => expect(page.payWay).toBe(1))
  page.amount.text = '720'
  const looking = page.submit()
  page.unmount()
  await looking
  expect(begun).toEqual([])
})
