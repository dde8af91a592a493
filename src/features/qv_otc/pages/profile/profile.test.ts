import { shown } from 'platform/forTests'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { setupClient, signIn, testExchange, testPages } from '../../../../../exchange/forTests'
import type { QVOtcPayWay } from '../../calls/accounts'
import type { QVOtcUserAccount } from '../../model/QVOtcUserAccount'
import { payWayOf, payWays } from '../../stores/QVOtcPayWayStore'
import { otcSession } from '../../stores/session'
import { OTCContactMethodPageState } from './OTCContactMethodPage'
import { OTCMineInfoPageState } from './OTCMineInfoPage'
import { OTCPaymentListPageState } from './OTCPaymentListPage'
import { OTCPaymentSetPageState } from './OTCPaymentSetPage'

const told: string[] = []
vi.mock('../../actions/alerts', () => ({
  notice: async (text: string) => void told.push(text),
  ask: async () => false,
}))
vi.mock('../../actions/askProofs', () => ({ askProofs: async () => ({ safePwd: '123456', dynamicCode: '111111' }) }))

let exchange: Exchange
const open: { unmount(): void }[] = []
const see = <S extends Parameters<typeof shown>[0]>(state: S): S => {
  const page = shown(state)
  open.push(page)
  return page
}
beforeEach(async () => {
  vi.stubGlobal('document', {})
  told.length = 0
  exchange = testExchange()
  await setupClient()
  await signIn(exchange)
  await payWays.load()
  for (const name of ['full', 'shop3']) exchange.world.codes.send(`${name}@example.com`)
})
afterEach(() => {
  for (const page of open.splice(0)) page.unmount()
})

const formOf = (accountType: number, account?: QVOtcUserAccount) => {
  const closed = vi.fn()
  return {
    closed,
    form: see(new OTCPaymentSetPageState({ payWay: payWayOf(accountType) as QVOtcPayWay, account, close: closed })),
  }
}
const fillIn = ({ fields }: OTCPaymentSetPageState, skipped: string[] = []) => {
  for (const [{ name }, controller] of fields) controller.text = skipped.includes(name) ? '' : `my ${name}`
}

test('each pay way has a form of its own, and some need a payment code', () => {
  for (const [type, labels, isComplete] of [
    [1, ['姓名', '银行账号', '银行名称', '支行名称', '交易备注（选填）'], true],
    [21, ['姓名', '银行账号', '银行名称', '交易备注（选填）'], true],
    [4, ['姓名', '银行名称', '银行账号', '银行地址', 'SWIFT码（选填）'], true],
    [2, ['姓名', '账号'], false],
    [22, ['姓名', '电话号码'], true],
    [16, ['姓名', '账号'], true],
  ] as const) {
    const { form } = formOf(type)
    expect(form.fields.map(([{ label }]) => label)).toEqual(labels)
    fillIn(form, ['note', 'swftCode'])
    expect([type, form.isComplete]).toEqual([type, isComplete])
    form.code = { filePath: '/code.png', url: 'https://img1.example.org/code.png' }
    expect(form.isComplete).toBe(true)
    fillIn(form, ['account'])
    expect(form.isComplete).toBe(false)
  }
})

test('a user has three accounts of a bank, a certified merchant as many as wanted', async () => {
  for (const isLast of [false, false, true]) {
    const { form, closed } = formOf(1)
    fillIn(form, ['note'])
    await form.save()
    expect(closed.mock.calls.length).toBe(isLast ? 0 : 1)
  }
  expect(told).toHaveLength(1)
  const own = exchange.world.otc.accounts.filter(({ userId, type }) => userId === '10001' && type === 1)
  expect(own).toHaveLength(3)
  await signIn(exchange, 'shop3')
  const { form, closed } = formOf(2)
  fillIn(form)
  form.code = { filePath: '/code.png', url: '' }
  await form.save()
  expect(closed).toHaveBeenCalledWith(true)
})

test('accounts are picked in the order of the taps, or one alone', async () => {
  const closed = vi.fn()
  const several = see(new OTCPaymentListPageState({ type: 'checkbox', close: closed }))
  await vi.waitFor(() => expect(several.accounts).toHaveLength(3))
  const [first, second, third] = several.accounts as [QVOtcUserAccount, QVOtcUserAccount, QVOtcUserAccount]
  for (const account of [third, first, third]) several.pick(account)
  several.confirm()
  expect(closed).toHaveBeenLastCalledWith([third, first])
  const one = see(new OTCPaymentListPageState({ type: 'radio', chosen: first.id, close: closed }))
  await vi.waitFor(() => expect(one.accounts).toHaveLength(3))
  one.pick(second)
  one.confirm()
  expect(closed).toHaveBeenLastCalledWith([second])
})

test('who opens the accounts without a connection can add one after trying again', async () => {
  for (const method of ['getOtcUserAccount', 'getUserDetail'])
    exchange.trouble({ as: 'refuse', method, message: 'Try later', code: '9' })
  const list = see(new OTCPaymentListPageState({ close: () => {} }))
  await vi.waitFor(() => expect([list.failed, list.isBarred]).toEqual([true, true]))
  list.retry()
  await vi.waitFor(() => expect([list.accounts?.length, list.isBarred]).toEqual([3, false]))
})

test('a deleted account stays away, whatever answer comes last', async () => {
  const answer = testPages()
  const list = see(new OTCPaymentListPageState({ close: () => {} }))
  await vi.waitFor(() => expect(list.accounts).toHaveLength(3))
  exchange.trouble({ as: 'wait', method: 'getOtcUserAccount', milliseconds: 100 })
  const late = list.load()
  await new Promise((done) => setTimeout(done, 20))
  const [gone] = list.accounts as [QVOtcUserAccount]
  const deleting = list.open(gone)
  const { accounts } = exchange.world.otc
  accounts.splice(
    accounts.findIndex(({ id }) => id === gone.id),
    1,
  )
  await answer('OTCPaymentSetPage', true)
  await Promise.all([deleting, late])
  expect(list.accounts).toHaveLength(2)
})

test('who has no account yet can add one, also when the answer leaves the empty list out', async () => {
  exchange.world.otc.accounts.length = 0
  exchange.trouble({ as: 'sparse', method: 'getOtcUserAccount' })
  const list = see(new OTCPaymentListPageState({ close: () => {} }))
  await vi.waitFor(() => expect([list.accounts, list.failed, list.isBarred]).toEqual([[], false, false]))
})

test('contact details are saved whole, and shown to who trades with the user', async () => {
  const closed = vi.fn()
  const own = see(new OTCContactMethodPageState({ close: closed }))
  await own.save()
  expect(closed).not.toHaveBeenCalled()
  await vi.waitFor(() => expect(own.fields.value).toHaveLength(9))
  const qq = own.fields.value?.find(([name]) => name === 'qq')?.[1]
  if (qq) qq.text = '12345'
  await own.save()
  expect(closed).toHaveBeenCalled()
  await signIn(exchange, 'shop2')
  const other = see(new OTCContactMethodPageState({ userId: 10001, close: closed }))
  await vi.waitFor(() => expect(other.fields.value).toBeDefined())
  const filled = other.fields.value?.filter(([, { text }]) => text).map(([name]) => name)
  expect([other.isOwn, filled]).toEqual([false, ['email', 'qq', 'telegram']])
})

test('who has told nothing yet can begin, but not where nothing says that there is nothing', async () => {
  await signIn(exchange, 'new')
  exchange.trouble({ as: 'sparse', method: 'getOtcUserContact' })
  const page = see(new OTCContactMethodPageState({ close() {} }))
  await vi.waitFor(() => expect(page.fields.value).toHaveLength(9))
  vi.stubGlobal('fetch', async () => Response.json({ code: 503 }))
  const other = see(new OTCContactMethodPageState({ close() {} }))
  await vi.waitFor(() => expect([other.fields.failed, other.fields.value]).toEqual([true, undefined]))
})

test('the switch that stops orders goes back when the exchange refuses', async () => {
  await signIn(exchange, 'shop3')
  const page = see(new OTCMineInfoPageState())
  await vi.waitFor(() => expect(otcSession().user?.type).toBe(3))
  const stops = () => otcSession().user?.stopAcceptOrder
  exchange.trouble({ as: 'refuse', method: 'settingStopAcceptOrder' })
  const sending = page.stopOrders(true)
  expect(stops()).toBe(true)
  await sending
  expect(stops()).toBe(false)
  // Nor does an answer from before the change bring the past back.
  exchange.trouble({ as: 'wait', method: 'getMerchantInfo', milliseconds: 60 })
  const late = otcSession().requestMerchantInfo()
  await page.stopOrders(true)
  await late
  expect(stops()).toBe(true)
})
