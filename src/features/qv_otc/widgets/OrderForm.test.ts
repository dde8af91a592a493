import { shown } from 'platform/forTests'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../exchange/exchange'
import { setupClient, signIn, testExchange } from '../../../../exchange/forTests'
import { decimal, negative } from '../../../../exchange/world/Ledger'
import { getMarkets } from '../calls/markets'
import { OTCNetworkUtils } from '../calls/OTCNetworkUtils'
import { getOffers } from '../calls/offers'
import type { QVOtcHomeTransPairs } from '../model/OtcMarkets'
import { QVOtcAdItem } from '../model/QVOtcAdItem'
import { otcFilter } from '../stores/QVOtcHomeFilterItem'
import { payWays } from '../stores/QVOtcPayWayStore'
import { otcSession } from '../stores/session'
import { OrderForm, type OrderFormProps } from './OrderForm'

let exchange: Exchange
let pair: QVOtcHomeTransPairs
beforeEach(async () => {
  exchange = testExchange()
  await setupClient()
  await signIn(exchange)
  await Promise.all([payWays.initPaywayInfo(), otcSession().getUserAssets()])
  pair = (await getMarkets())?.transPairs[0] as QVOtcHomeTransPairs
  otcFilter.payWay = undefined
})

const offer = (more: object) =>
  QVOtcAdItem({
    id: 1,
    online: true,
    authLevel: 11,
    type: 2,
    price: '8',
    moneyUnit: 'CNY',
    amountUnit: 'USDT',
    minMoney: '100',
    maxMoney2: '2000',
    minAmount: '12.5',
    maxAmount: '250',
    payWay: '3,1',
    ...more,
  })
const fill = (ad: QVOtcAdItem, more: Partial<OrderFormProps> = {}) => shown(new OrderForm({ ad, pair, ...more }))

test('what a purchase is paid with is something that the offer takes', () => {
  const ad = offer({})
  expect([undefined, 1, 2].map((payWay) => fill(ad, { payWay }).params.payWay)).toEqual(['3', '1', '3'])
  expect(fill(offer({ payWay: '99, 2' })).params.payWay).toBe('2')
  expect(fill(offer({ payWay: undefined })).params.payWay).toBe('-1')
})

test('who has bought since hears no more of a limit for the first purchase', async () => {
  const session = otcSession()
  const user = await session.requestMerchantInfo()
  if (!user) throw new Error('There is nobody')
  session.user = { ...user, firstTradeTime: undefined }
  const toasts = vi.spyOn(CommonToast, 'show')
  exchange.trouble({ as: 'status', method: 'getMerchantInfo' })
  const form = fill(offer({}))
  await session.requestMerchantInfo()
  expect([form.hint, toasts.mock.calls]).toEqual([expect.stringContaining('First purchase'), []])
  const next = fill(offer({}))
  await vi.waitFor(() => expect(next.hint).toBe('Money to pay'))
})

/** The user has so much of the coin. */
async function have(available: string) {
  const { ledger } = exchange.world
  const before = negative(ledger.balance('10001', 'spot', 'USDT').available)
  ledger.enter('10001', 'spot', 'USDT', 'opening', { available: decimal(available).plus(before) })
  await otcSession().getUserAssets()
}

test.each([
  ['12.345678', true, '98.76'],
  ['12.345678', false, '12.3456'],
  ['1000', true, '2000'],
  ['1000', false, '250'],
])('who has %s coins can sell (money: %s) up to %s', async (available, isMoney, most) => {
  await have(available)
  const form = fill(offer({ type: 1 }), { isMoney })
  expect(form.maxLimit).toBe(most)
  form.amount.text = '9999'
  expect(form.isTooMuch).toBe(true)
})

test('the money of a sale goes to an account that the offer takes, unless the user picks another', async () => {
  const form = fill(offer({ type: 1, payWay: '99,2' }))
  form.amount.text = '1'
  expect(form.problem).toBe('Choose a payment account first')
  await vi.waitFor(() => expect(form.account?.type).toBe(2))
  expect(form.problem).toBe('At least 100 CNY')
  form.chosenAccount = form.accounts?.find(({ type }) => type === 1)
  expect(form.params).toMatchObject({ isBuy: '2', reAccountId: String(form.chosenAccount?.id) })
})

test('a sale is paid into the account of the wanted pay way, or into the first one that the offer takes', async () => {
  for (const [payWay, taken] of [
    [2, 2],
    [undefined, 1],
    [3, 1],
  ]) {
    const form = fill(offer({ type: 1, payWay: '3,2,1' }), { payWay })
    await vi.waitFor(() => expect(form.account?.type).toBe(taken))
  }
})

test('accounts are asked for three times, then once a tap', async () => {
  const trouble = { as: 'refuse', method: 'getOtcUserAccount', code: '9', times: 4 } as const
  exchange.trouble(trouble)
  const form = fill(offer({ type: 1 }))
  await vi.waitFor(() => expect(form.accountsAre).toBe('failed'))
  await form.loadAccounts(1)
  expect(form.accountsAre).toBe('failed')
  await form.loadAccounts(1)
  expect([form.accountsAre, form.account?.type]).toEqual(['here', 1])
})

test.each([
  // What is typed, and what another offer from 500 to 1000 (62.5 to 125 coins) makes of it.
  [true, '300', '500'],
  [true, '1500', '1000'],
  [true, '700', '700'],
  [true, '', ''],
  [false, '100', '100'],
  [false, '50', '62.5'],
])('another offer takes (money: %s) %s as %s', (isMoney, typed, taken) => {
  const form = fill(offer({}), { isMoney, payWay: 1 })
  form.amount.text = typed
  const other = { id: 2, minMoney: '500', maxMoney2: '1000', minAmount: '62.5', maxAmount: '125' }
  form.chooseAd(offer({ ...other, payWay: '2,1' }))
  expect([form.amount.text, form.payWay, form.params.adId]).toEqual([taken, 1, '2'])
  form.chooseAd(offer({ ...other, payWay: '2' }))
  expect(form.payWay).toBe(2)
})

test('the exchange takes the least and the most that the form allows, in money and in coins, on every market', async () => {
  const { otc } = exchange.world
  const { transPairs = [] } = (await getMarkets()) ?? {}
  expect(transPairs).not.toEqual([])
  const refused: string[] = []
  for (const market of transPairs)
    for (const type of ['1', '2']) {
      const about = { marketName: market.marketName, type, pageIndex: '1', pageSize: '20' }
      const [ad] = (await getOffers(about))?.onlineAdList ?? []
      for (const isMoney of [true, false])
        for (const limit of ['minLimit', 'maxLimit'] as const) {
          if (!ad) continue
          const form = shown(new OrderForm({ ad, pair: market, isMoney }))
          if (form.sells) await vi.waitFor(() => expect(form.accountsAre).toBe('here'))
          // Nobody is paid in dong without an account in Vietnam.
          if (form.sells && !form.account) continue
          form.amount.text = form[limit]
          const proofs = { safePwd: '123456', googleCode: '222222' }
          const answer = await OTCNetworkUtils.request('doOtcOrder', { ...form.params, ...proofs }, Boolean).catch(
            String,
          )
          if (typeof answer === 'string' || form.problem)
            refused.push(`${market.marketName} ${type} ${limit} ${form[limit]} ${form.unit}: ${form.problem} ${answer}`)
          else otc.reject(otc.orders.at(-1) as never)
        }
    }
  expect(refused).toEqual([])
})
