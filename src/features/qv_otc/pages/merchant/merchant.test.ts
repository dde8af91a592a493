import { shown } from 'platform/forTests'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { setupClient, signIn, testExchange, testPages } from '../../../../../exchange/forTests'
import { getAccounts } from '../../calls/accounts'
import { getPublishedOffers } from '../../calls/offers'
import type { QVOtcAdItem } from '../../model/QVOtcAdItem'
import { QVOtcUser } from '../../model/QVOtcUser'
import { otcSession } from '../../stores/session'
import type { AdForm } from './AdForm'
import { OTCMerchantApplyOrdinaryPageState } from './OTCMerchantApplyOrdinaryPage'
import { getMerchantResult } from './OTCMerchantApplyResultPage'
import { OTCMerchantMyAdPageState } from './OTCMerchantMyAdPage'
import { OTCMerchantSetAdPageState } from './OTCMerchantSetAdState'

vi.mock('../../actions/askProofs', () => ({ askProofs: async () => ({ safePwd: '123456', dynamicCode: '111111' }) }))

let exchange: Exchange
let page: { unmount(): void } | undefined
beforeEach(async () => {
  vi.stubGlobal('document', {})
  exchange = testExchange()
  await setupClient()
  await signIn(exchange, 'shop3')
  exchange.world.codes.send('shop3@example.com')
})
afterEach(() => {
  page?.unmount()
  page = undefined
})

async function openForm(ad?: QVOtcAdItem, close = () => {}) {
  const form = shown(new OTCMerchantSetAdPageState({ ad, close }))
  page = form
  await vi.waitFor(() => expect(form.market).toBeDefined())
  return form
}
const choose = (state: OTCMerchantSetAdPageState, name: string) => {
  const pair = state.pairs?.find(({ marketName }) => marketName === name)
  if (pair) state.changeMarket(pair)
}
const type = (form: AdForm, texts: object) => {
  for (const [name, text] of Object.entries(texts)) form.texts[name as 'amount'].text = text
}

test('a floating price follows the ratio, and has to be one that the merchant accepts', async () => {
  const state = await openForm()
  choose(state, 'BTC/CNY')
  for (const [side, ratio, price, isComplete, floatPer] of [
    ['buy', '', '0.0', true, '0'],
    ['buy', '-100', '0.0', false, '0'],
    ['buy', '2', '204000.0', false, '1.02'],
    ['buy', '-1.5', '197000.0', true, '0.985'],
    ['sell', '', '0.0', false, '0'],
    ['sell', '2', '204000.0', true, '1.02'],
    ['sell', '-1.5', '197000.0', false, '0.985'],
  ] as const) {
    const form = state.forms[side]
    const limits = { minPrice: '200000', maxPrcie: '200000', minMoney: '1', maxMoney: '9' }
    type(form, { amount: '0.01', ...limits, floatPer: ratio })
    await vi.waitFor(() => expect(form.nowPrice).toBeDefined())
    expect([side, ratio, form.nowPrice, form.isComplete, form.floatPer]).toEqual([
      side,
      ratio,
      price,
      isComplete,
      floatPer,
    ])
  }
})

test('a market price that does not come at first is asked for again', async () => {
  exchange.trouble({ as: 'refuse', method: 'getMarketAvgPrice', code: '9' })
  const state = await openForm()
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  choose(state, 'BTC/CNY')
  for (let i = 0; i < 100 && !state.market?.average; i++) {
    await new Promise(setImmediate)
    vi.advanceTimersByTime(100)
  }
  vi.useRealTimers()
  expect(state.market?.average).toBe('200000.00')
})

test('another coin empties the price alone, and the other side keeps what was typed', async () => {
  const state = await openForm()
  expect(state.market?.pair.currencyType).toBe('DQ')
  choose(state, 'USDT/CNY')
  type(state.form, { amount: '100', price: '8', remark: 'Hello' })
  state.tabs.select(1)
  type(state.form, { amount: '5' })
  choose(state, 'ETH/CNY')
  state.tabs.select(0)
  const { amount, price, remark } = state.form.texts
  expect([amount.text, price.text, remark.text]).toEqual(['100', '', 'Hello'])
  expect(state.forms.sell.texts.amount.text).toBe('5')
})

test('an offer in CNY needs a pay way that takes it', async () => {
  const state = await openForm()
  choose(state, 'USDT/CNY')
  const results = [[], [4], [4, 15]].map((payWays) => {
    state.payWays = payWays
    return state.lacksPayWay
  })
  expect(results).toEqual([true, true, false])
})

test('an offer is put up, and comes back into the form as it was', async () => {
  let closed = false
  const state = await openForm(undefined, () => {
    closed = true
  })
  choose(state, 'USDT/CNY')
  state.tabs.select(1)
  const accounts = (await getAccounts()) ?? []
  state.accounts = accounts.filter(({ type }) => type === 1)
  type(state.form, { amount: '100', price: '8.1', minMoney: '100', maxMoney: '500', registerDays: '3', remark: 'Hi' })
  await vi.waitFor(() => expect(state.isCertified).toBe(true))
  await state.publish()
  expect(closed).toBe(true)
  state.unmount()
  const params = { type: '2', status: '1', marketName: 'usdtcny' }
  const [ad] = (await getPublishedOffers(params)) ?? []
  expect(ad).toMatchObject({ price: '8.1', amount: '100', remark: 'Hi', registerDays: 3, payWay: '1' })
  const again = await openForm(ad)
  expect(again.side).toBe('sell')
  expect(again.form.isComplete).toBe(true)
  // Where the money goes has to be said again.
  expect(again.lacksPayWay).toBe(true)
})

test('what has been published is in sight afterwards', async () => {
  const answer = testPages()
  const page = new OTCMerchantMyAdPageState()
  page.status = 2
  const publishing = page.openForm()
  await answer('OTCMerchantSetAdPage', 'sell')
  await publishing
  expect([page.status, page.tabs.index]).toEqual([1, 1])
})

test('who meets every condition becomes a merchant, once the agreement is accepted', async () => {
  await signIn(exchange, 'full')
  let closed = false
  const state = shown(
    new OTCMerchantApplyOrdinaryPageState(() => {
      closed = true
    }),
  )
  page = state
  expect(state.conditions.map(({ isMet }) => isMet)).toEqual([false, false, false, false])
  await vi.waitFor(() => expect(state.conditions.every(({ isMet }) => isMet)).toBe(true))
  expect(state.mayApply).toBe(false)
  state.agrees = true
  expect(state.mayApply).toBe(true)
  await state.apply()
  expect([closed, otcSession().user?.type]).toEqual([true, 2])
})

test('what kind of merchant somebody is', () => {
  const buttonOf = (user?: object) => getMerchantResult(user && QVOtcUser(user)).button
  expect(buttonOf({ type: 2, status: 1 })).toBeUndefined()
  expect(buttonOf({ type: 4, status: 1 })).toBe('Give up the certification')
  expect([buttonOf({ type: 2 }), buttonOf()]).toEqual(Array(2).fill('Become a certified merchant'))
})
