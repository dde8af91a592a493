import { when } from 'mobx'
import { shown } from 'platform/forTests'
import type { PageState } from 'platform/PageState'
import { leavePage, pushPage, QVNavigator } from 'qv_common/navigator/QVNavigator'
import { overlay } from 'qv_common/widgets/overlay'
import { Localized } from 'qv_localizable/Localized'
import { beforeAll, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { fakePauses, setupClient, signIn, testExchange, testPages } from '../../../exchange/forTests'
import { decimal } from '../../../exchange/world/Ledger'
import { testHost } from '../../../host/forTests'
import { RedPacketManager } from './calls/RedPacketManager'
import { ChannelRedPacketState } from './pages/send/ChannelRedPacketState'
import { CouponPlace, CouponRedPacketSendState } from './pages/send/CouponRedPacketSendState'
import { ChatPlace, RedPacketState } from './pages/send/RedPacketState'

const [me, partner] = ['10001', '10013']
const gift = { owner: me, count: 1, isRandom: false, groupId: '', receiver: partner, greeting: '' }
let exchange: ReturnType<typeof testExchange>
let answer: ReturnType<typeof testPages>
const addRedPacketMessage = vi.fn()
const spent = () => exchange.world.redPackets.all.filter(({ owner }) => owner === me).map(({ total }) => `${total}`)
const balance = (userId: string, account: 'spot' | 'coupons bonus', coin: string) =>
  exchange.world.ledger.balance(userId, account, coin).available.toNumber()

beforeAll(() => Localized.init())
beforeEach(async () => {
  exchange = testExchange()
  await signIn(exchange)
  answer = testPages()
  void pushPage('The page under test', () => null)
  addRedPacketMessage.mockReset()
  testHost({
    'com.mirn.parley': {
      getBaseUrl: () => 'https://chat.example.org/parley/sdk',
      getReceiveTimeout: () => 15,
      addRedPacketMessage,
      getHeaders: () => JSON.stringify({ 'chat-user': me }),
    },
  })
})

const prove = (password = '123456', googleCode = '') =>
  answer('CommonSecurityValidation', { password, dynamicCode: '', googleCode })

/** The next call that an address holds is carried out or not, but its answer never comes. */
function loseAnswer(part: RegExp, { isDone = true } = {}): void {
  const real = globalThis.fetch
  let isLost = false
  vi.stubGlobal('fetch', async (path: string, init?: RequestInit) => {
    if (isLost || !part.test(`${path} ${init?.body}`)) return real(path, init)
    isLost = true
    if (isDone) await real(path, init)
    throw new TypeError('Failed to fetch')
  })
}

function openPage<S extends PageState>(state: S): S {
  const page = shown(state)
  onTestFinished(() => page.unmount())
  return page
}

async function openChatPacket(): Promise<RedPacketState> {
  const page = openPage(new RedPacketState(ChatPlace({ chaterId: partner, chaterType: 1 })))
  await vi.waitFor(() => expect(page.coin?.name).toBe('usdt'))
  page.amount.text = '12.5'
  page.edit()
  return page
}

test('a packet that is paid for is put into its chat without being paid again', async () => {
  const page = await openChatPacket()
  page.amount.text = '1000000'
  expect(page.balanceTip).not.toBe('')
  page.amount.text = '12.5'

  const wrong = page.send()
  await prove('000000')
  await wrong
  expect(spent()).toEqual([])
  expect(overlay.content.text).toContain('password')

  addRedPacketMessage.mockImplementationOnce(() => {
    throw new Error('The chat is not there')
  })
  const sent = page.send()
  await prove()
  await sent
  expect(overlay.content.text).toContain('you do not pay twice')
  await page.send()
  expect(spent()).toEqual(['12.5'])
  expect(addRedPacketMessage).toHaveBeenCalledTimes(2)
  expect(addRedPacketMessage).toHaveBeenLastCalledWith(expect.objectContaining({ chaterId: partner, chaterType: '1' }))
})

test('who leaves with a packet that is paid for is asked first, until it is in its chat', async () => {
  const page = await openChatPacket()
  // The page has a window of its own, which the host keeps.
  QVNavigator.routes = QVNavigator.routes.slice(1)
  addRedPacketMessage.mockImplementationOnce(() => {
    throw new Error('The chat is not there')
  })
  const sent = page.send()
  await prove()
  await sent
  leavePage()
  expect(QVNavigator.stack.at(-1)?.options.name).toBe('QVCommonHintDialog')
  // "Send again".
  QVNavigator.pop(false)
  await vi.waitFor(() => expect(addRedPacketMessage).toHaveBeenCalledTimes(2))
  await when(() => !overlay.isBusy)
  leavePage()
  expect(QVNavigator.stack.at(-1)?.options.name).toBe('The page under test')
})

test('a host that does not say whether the packet is in its chat keeps nobody on the page', async () => {
  const page = await openChatPacket()
  addRedPacketMessage.mockReturnValueOnce(new Promise(() => {}))
  const sent = page.send()
  await vi.waitFor(() => expect(QVNavigator.stack.at(-1)?.options.name).toBe('CommonSecurityValidation'))
  fakePauses()
  await prove()
  await vi.waitFor(() => expect(addRedPacketMessage).toHaveBeenCalled())
  await vi.advanceTimersByTimeAsync(5000)
  await sent
  expect(QVNavigator.stack.at(-1)?.options.name).toBe('Home')
})

test('a packet whose answer is lost is found, reaches its chat, and is not sent twice', async () => {
  const [usdt] = exchange.world.coins.values()
  if (usdt) exchange.world.redPackets.send(usdt, { ...gift, total: decimal(1) })
  const page = await openChatPacket()
  page.amount.text = '1'
  loseAnswer(/"actionId":"7"/)
  const sent = page.send()
  await prove()
  await sent
  expect(spent()).toEqual(['1', '1'])
  const [newest] = exchange.world.redPackets.all
  expect(addRedPacketMessage).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ redEnvelopeId: newest?.id }))
})

test('a packet whose answer is lost with the network reaches its chat by itself, and who leaves before is asked', async () => {
  const page = await openChatPacket()
  fakePauses()
  loseAnswer(/"actionId":"7"/)
  const sent = page.send()
  await vi.waitFor(() => expect(QVNavigator.stack.at(-1)?.options.name).toBe('CommonSecurityValidation'))
  loseAnswer(/"actionId":"10"/)
  await prove()
  await sent
  // The warning.
  QVNavigator.pop()
  leavePage()
  expect(QVNavigator.stack.at(-1)?.options.name).toBe('QVCommonHintDialog')
  expect(addRedPacketMessage).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(3000)
  await vi.waitFor(() => expect(QVNavigator.stack.at(-1)?.options.name).toBe('Home'))
  expect([addRedPacketMessage.mock.calls.length, spent()]).toEqual([1, ['12.5']])
})

test('a packet that the network keeps from leaving is refused at once, and can be sent again', async () => {
  const page = await openChatPacket()
  const sent = page.send()
  await vi.waitFor(() => expect(QVNavigator.stack.at(-1)?.options.name).toBe('CommonSecurityValidation'))
  vi.stubGlobal('navigator', { onLine: false })
  await prove()
  await sent
  expect(QVNavigator.stack.at(-1)?.options.name).toBe('The page under test')
  expect(overlay.content.text).toContain('No connection')
  vi.stubGlobal('navigator', { onLine: true })
  const again = page.send()
  await prove()
  await again
  expect(spent()).toEqual(['12.5'])
})

test('nobody leaves while a packet is paid, and a page for the chat of one account closes with it', async () => {
  const page = await openChatPacket()
  const sent = page.send()
  await prove('000000')
  await when(() => overlay.isBusy)
  leavePage()
  expect(QVNavigator.stack.at(-1)?.options.name).toBe('The page under test')
  await sent
  await signIn(exchange, 'shop2')
  expect(QVNavigator.stack.at(-1)?.options.name).toBe('Home')
})

test('without a fund password nothing is sent, and the user is led to set one', async () => {
  const user = exchange.world.people.get(me)
  if (user) user.fundPassword = ''
  await signIn(exchange)
  const page = await openChatPacket()
  await page.send()
  expect(QVNavigator.stack.at(-1)?.options.name).toBe('QVCommonHintDialog')
  expect(spent()).toEqual([])
  QVNavigator.pop()
  // On another device.
  if (user) user.fundPassword = '123456'
  const sent = page.send()
  await prove()
  await sent
  expect(spent()).toEqual(['12.5'])
})

test('a packet for whoever scans its code is paid from the spot account, and the code is shown', async () => {
  await setupClient()
  const page = openPage(new ChannelRedPacketState())
  const before = balance(me, 'spot', 'DQ')
  await page.send()
  expect(overlay.content.text).toBe('Enter an amount')
  // Typed before the balance has come.
  page.amount.text = '1000000000'
  page.check()
  await vi.waitFor(() => expect(page.balanceTip).toBe('Not enough balance'))
  page.amount.text = '0.5'
  page.count.text = '3'
  page.check()
  expect(page.balanceTip).toBe('The smallest amount of DQ is 1')
  page.amount.text = '1'
  page.check()
  expect(page.amountTip).toBe('At least 1 each')
  page.type = 'fixed'
  const sent = page.send()
  await prove('123456', '222222')
  await sent
  expect(balance(me, 'spot', 'DQ')).toBe(before - 3)
  await vi.waitFor(() => expect(QVNavigator.stack.at(-1)?.options.name).toBe('CommonShareDialog'))

  // Its poster can be had again as long as it gives something, from this user alone.
  page.unmount()
  const [{ id, time } = { id: '', time: 0 }] = exchange.world.redPackets.all
  const isThere = () => new ChannelRedPacketState().last?.rpId.startsWith(id) ?? false
  expect(isThere()).toBe(true)
  vi.useFakeTimers({ toFake: ['Date'], now: time + 24 * 3600 * 1000 })
  expect(isThere()).toBe(false)
  vi.useRealTimers()
  await signIn(exchange, 'shop2')
  expect(isThere()).toBe(false)
})

async function openScannedPacket(): Promise<ChannelRedPacketState> {
  await setupClient()
  const page = openPage(new ChannelRedPacketState())
  await vi.waitFor(() => expect(page.model).toBeDefined())
  page.amount.text = '3'
  page.count.text = '3'
  return page
}

test.each([
  ['gets no poster that nobody can open, and holds the page no longer than ten seconds', 'wait', 'QVCommonHintDialog'],
  ['can be handed out once its invitation is there', 'status', 'CommonShareDialog'],
] as const)('a packet for whoever scans its code, the answer to whose payment is lost, %s', async (_, as, shown) => {
  const page = await openScannedPacket()
  loseAnswer(/createRedPack/)
  exchange.trouble({ as, method: 'getInvitations', milliseconds: 30_000 })
  const sent = page.send()
  await vi.waitFor(() => expect(QVNavigator.stack.at(-1)?.options.name).toBe('CommonSecurityValidation'))
  fakePauses()
  await prove('123456', '222222')
  await vi.waitFor(() => expect(spent()).toEqual(['3']))
  await vi.advanceTimersByTimeAsync(10_000)
  await sent
  expect(QVNavigator.stack.at(-1)?.options.name).toBe(shown)
  const [{ id } = { id: '' }] = exchange.world.redPackets.all
  const { invitationCode } = exchange.world.people.get(me) ?? {}
  expect(page.last?.rpId).toBe(as === 'wait' ? undefined : `${id}&recommendCode=${invitationCode}`)
})

test.each([
  ['put into a chat for', openChatPacket, /"actionId":"7"/],
  ['shown to', openScannedPacket, /createRedPack/],
])('what one user has paid for is not %s the next one', async (_, open, payment) => {
  const page = await open()
  const { fetch } = globalThis
  vi.stubGlobal('fetch', async (path: string, init?: RequestInit) => {
    const reply = await fetch(path, init)
    if (payment.test(`${path} ${init?.body}`)) await signIn(exchange, 'shop2')
    return reply
  })
  const sent = page.send()
  await prove('123456', '222222')
  await sent
  expect([spent().length, addRedPacketMessage.mock.calls]).toEqual([1, []])
  expect(QVNavigator.stack.at(-1)?.options.name).not.toBe('CommonShareDialog')
})

async function openCoupon(): Promise<CouponRedPacketSendState> {
  const place = CouponPlace({ chaterId: partner, redPacketType: '3', receiveKUserId: partner, senderUid: me })
  const page = openPage(new CouponRedPacketSendState(place))
  await vi.waitFor(() => expect(page.coupon?.name).toBe('USDT'))
  return page
}

test('a coupon whose answer is lost is found, reaches its chat, and is not given twice', async () => {
  const page = await openCoupon()
  page.amount.text = '20'
  loseAnswer(/sendCoupon/)
  const sent = page.send()
  await vi.waitFor(() => expect(QVNavigator.stack.at(-1)?.options.name).toBe('CommonSecurityValidation'))
  // The packets sent can't be known either at first, nor at the next tap, which then leads to no further payment.
  loseAnswer(/"actionId":"10"/)
  await prove('123456', '222222')
  await sent
  QVNavigator.pop()
  loseAnswer(/"actionId":"10"/)
  await page.send()
  QVNavigator.pop()
  expect(addRedPacketMessage).not.toHaveBeenCalled()
  await page.send()
  expect(spent()).toEqual(['20'])
  const [{ id } = {}] = exchange.world.redPackets.all
  expect(addRedPacketMessage).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({ redEnvelopeId: id, redPacketType: '3', selfGrabAmount: '20' }),
  )
})

test('a coupon whose answer is lost, and which is nowhere, is not given again without a question', async () => {
  const page = await openCoupon()
  page.amount.text = '20'
  loseAnswer(/sendCoupon/, { isDone: false })
  const sent = page.send()
  await prove('123456', '222222')
  await sent
  QVNavigator.pop()
  const again = page.send()
  await vi.waitFor(() => expect(QVNavigator.stack.at(-1)?.options.name).toBe('QVCommonHintDialog'))
  QVNavigator.pop()
  await again
  expect([QVNavigator.stack.at(-1)?.options.name, spent()]).toEqual(['The page under test', []])

  // It was only late, and is there when the question is answered.
  const another = page.send()
  await vi.waitFor(() => expect(QVNavigator.stack.at(-1)?.options.name).toBe('QVCommonHintDialog'))
  const usdt = exchange.world.coins.get('USDT')
  if (usdt) exchange.world.redPackets.send(usdt, { ...gift, kind: 'bonus', total: decimal(20) })
  QVNavigator.pop(true)
  await another
  expect([addRedPacketMessage.mock.calls.length, spent()]).toEqual([1, ['20']])
})

test('a coupon is given once, although its chat hears of it only at the second tap', async () => {
  const page = await openCoupon()
  const before = balance(me, 'coupons bonus', 'USDT')
  page.amount.text = '1000'
  await page.send()
  expect(overlay.content.text).toBe('Not enough balance')
  page.amount.text = '20'
  loseAnswer(/"actionId":"13"/)
  const sent = page.send()
  await prove('123456', '222222')
  await sent
  expect(addRedPacketMessage).not.toHaveBeenCalled()
  // What is typed meanwhile belongs to no packet.
  page.amount.text = '30'
  await page.send()
  expect(balance(me, 'coupons bonus', 'USDT')).toBe(before - 20)
  expect(addRedPacketMessage).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({ selfGrabAmount: '20', redPacketType: '3', toUserUid: partner }),
  )

  page.unmount()
  await signIn(exchange, 'shop2')
  const order = { orderId: exchange.world.redPackets.all[0]?.id, senderUid: me }
  expect(await RedPacketManager.getCouponByOrder(order)).toMatchObject({ code: '1000', name: 'USDT', amount: '20' })
  expect(balance(partner, 'coupons bonus', 'USDT')).toBe(20)
})
