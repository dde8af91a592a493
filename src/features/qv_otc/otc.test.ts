import { shown } from 'platform/forTests'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { pushPage, QVNavigator } from 'qv_common/navigator/QVNavigator'
import { General } from 'qv_common/network/General'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { overlay } from 'qv_common/widgets/overlay'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../exchange/exchange'
import { setupClient, signIn, testExchange, testPages } from '../../../exchange/forTests'
import { getStatements } from './calls/appeals'
import { OTCNetworkUtils } from './calls/OTCNetworkUtils'
import { confirmPay, placeOrder } from './calls/orders'
import type { Side } from './model/OtcMarkets'
import { QVOTCAppealSubmitState } from './pages/appeal/QVOTCAppealSubmit'
import { OTCHomePageState } from './pages/market/OTCHomePage'
import type { OtcAds } from './pages/market/OtcAds'
import { OtcOrderDetailPageState } from './pages/orders/OtcOrderDetailState'
import { orderTexts } from './pages/orders/orderTexts'
import { otcFilter } from './stores/QVOtcHomeFilterItem'
import { OrderForm } from './widgets/OrderForm'

let exchange: Exchange
const open: { unmount(): void }[] = []
const see = <S extends Parameters<typeof shown>[0]>(state: S): S => {
  const page = shown(state)
  open.push(page)
  return page
}
beforeEach(async () => {
  vi.stubGlobal('document', {})
  vi.stubGlobal('history', { pushState() {}, back() {} })
  exchange = testExchange()
  await setupClient()
  await signIn(exchange)
})
afterEach(() => {
  for (const page of open.splice(0)) page.unmount()
})

async function offers(side: Side): Promise<OtcAds> {
  const home = see(new OTCHomePageState({}))
  await vi.waitFor(() => expect(home.sides).toBeDefined())
  const ads = home.sides?.[side].coins[0] as OtcAds
  ads.list.start()
  await vi.waitFor(() => expect(ads.list.recordList).toHaveLength(3))
  return ads
}
const names = ({ list }: OtcAds) => list.recordList?.map(({ nickName }) => nickName)

test('offers come cheapest first, and a filter gets a list of its own', async () => {
  const ads = await offers('buy')
  expect(names(ads)).toEqual(['shop2', 'shop3', 'shop4'])
  exchange.trouble({ as: 'wait', method: 'getOnlineAdList', milliseconds: 50 })
  const old = ads.list
  void old.onRefresh()
  otcFilter.amount = '200'
  expect(ads.list).not.toBe(old)
  ads.list.start()
  await vi.waitFor(() => expect(names(ads)).toEqual(['shop2']))
  await new Promise((resolve) => setTimeout(resolve, 80))
  expect(names(ads)).toEqual(['shop2'])
  otcFilter.amount = ''
})

test('a purchase goes from the offer to the coins, and its page follows', async () => {
  const ads = await offers('buy')
  const [ad] = ads.list.recordList ?? []
  if (!ad || !ads.pair) throw new Error('Nobody sells')
  const form = see(new OrderForm({ ad, pair: ads.pair }))
  form.amount.text = '99'
  expect(form.problem).toContain('100')
  form.amount.text = '1000'
  expect([form.problem, form.total]).toEqual(['', '124.5019'])

  const before = exchange.world.ledger.balance('10001', 'spot', 'USDT').available
  const order = await placeOrder(form.params, { title: '', open() {} })
  if (!order) throw new Error('No order was placed')
  const page = see(new OtcOrderDetailPageState(order.id, () => {}))
  const title = () => orderTexts(page.order, page.isTimeOut).title
  await vi.waitFor(() => expect(page.order?.status).toBe(5))
  expect(page.remaining).toBeGreaterThan(590_000)
  exchange.tick(4000)
  await page.load()
  expect([page.order?.status, page.side?.isPayer]).toEqual([0, true])
  await vi.waitFor(() => expect(page.account?.realName).toBe('Li Ming'))
  expect(title()).toBe('Pay now')
  await confirmPay(order)
  exchange.tick(8000)
  await page.load()
  expect(page.order?.status).toBe(2)
  const after = exchange.world.ledger.balance('10001', 'spot', 'USDT').available
  expect(`${after.minus(before)}`).toBe('124.5019')
})

test('a refused session has ended only when the main API says so, too', async () => {
  const signedOut = vi.fn()
  General.addProxy(signedOut)
  const renewed = vi.spyOn(QVUserInfoManager.sharedInstance, 'requestUserInfo')
  const ask = async () => {
    exchange.trouble({ as: 'refuse', method: 'getFirstSetStep', code: '1003' })
    await expect(OTCNetworkUtils.request('getFirstSetStep', {}, () => true)).rejects.toMatchObject({ code: '1003' })
  }
  await ask()
  await ask()
  expect(renewed).toHaveBeenCalledOnce()
  await renewed.mock.results[0]?.value
  expect(signedOut).not.toHaveBeenCalled()
  await signIn(exchange, 'new')
  exchange.trouble({ as: 'refuse', method: 'getUserInfo', code: '1003' })
  await ask()
  await vi.waitFor(() => expect(signedOut).toHaveBeenCalledOnce())
})

test('who has waited long enough appeals with proof, and the other side reads it', async () => {
  const order = exchange.world.otc.orders.find(({ id }) => id === 700_049)
  let isSent = false
  const form = see(new QVOTCAppealSubmitState({ orderId: '700049', close: (sent) => (isSent = sent) }))
  form.type = 4
  form.words.text = 'Nothing has come'
  await form.send()
  expect([isSent, order?.status]).toEqual([false, 1])
  form.pictures = [new File(['a'], 'a.png'), new File(['b'], 'b.png')]
  await form.send()
  expect([isSent, order?.status]).toEqual([true, 4])
  await signIn(exchange, 'shop4')
  const statements = await getStatements('700049')
  expect(statements).toMatchObject([{ nickName: 'full', content: 'Nothing has come', role: 2 }])
  expect(statements?.[0]?.images.split(',')).toHaveLength(2)
})

function openAppeal(content = 'Nothing has come'): QVOTCAppealSubmitState {
  const form = see(new QVOTCAppealSubmitState({ orderId: '700049', close() {} }))
  form.type = 4
  form.words.text = content
  form.pictures = [new File(['a'], 'a.png')]
  return form
}

type Form = QVOTCAppealSubmitState
test.each([
  ['is still there', async () => {}, 'The disk is full'],
  ['has left the page', async (form: Form) => form.unmount(), expect.stringContaining('appeal was not sent')],
  ['is another one now', async (form: Form) => [form.unmount(), await signIn(exchange, 'new')], undefined],
])('of a picture that could not be uploaded a user who %s reads what they need', async (_, go, words) => {
  const form = openAppeal()
  const toast = vi.spyOn(CommonToast, 'show').mockClear()
  exchange.trouble({ as: 'wait', method: 'uploadToken', milliseconds: 300 })
  exchange.trouble({ as: 'refuse', method: 'uploadToken', message: 'The disk is full' })
  const sending = form.send()
  await go(form)
  await sending
  expect(toast.mock.lastCall?.[0]).toEqual(words)
})

test('an appeal that goes out after its page was left holds no other page', async () => {
  const form = openAppeal()
  const request = vi.spyOn(General, 'doRequest').mockClear()
  exchange.trouble({ as: 'wait', method: 'applyAppeal', milliseconds: 300 })
  const sending = form.send()
  form.unmount()
  await vi.waitFor(() => expect(request.mock.lastCall?.[1]).toBe('applyAppeal'))
  expect(overlay.isBusy).toBe(false)
  await sending
  expect(exchange.world.otc.orders.find(({ id }) => id === 700_049)?.status).toBe(4)
})

test.each(['ends late', 'fails late'])(
  'an upload that %s keeps nobody from another appeal, which alone counts',
  async (how) => {
    testPages()
    const showPage = () => void pushPage('Appeal', () => null, { place: 'Appeal' })
    showPage()
    const stalled = openAppeal('With a large picture')
    const [upload, toast] = [vi.spyOn(General, 'doUpload').mockClear(), vi.spyOn(CommonToast, 'show').mockClear()]
    exchange.trouble({ as: 'wait', method: 'one', milliseconds: 500 })
    if (how === 'fails late') exchange.trouble({ as: 'status', method: 'one' })
    const sending = stalled.send()
    await vi.waitFor(() => expect(upload).toHaveBeenCalled())
    stalled.unmount()
    QVNavigator.pop()
    showPage()
    expect(overlay.isBusy).toBe(false)
    await openAppeal('With a small one').send()
    await sending
    expect(toast.mock.calls.map(([text]) => text)).toEqual(['Your appeal is filed'])
    const order = exchange.world.otc.orders.find(({ id }) => id === 700_049)
    expect(order?.appeal?.statements).toMatchObject([{ content: 'With a small one' }])
  },
)
