import { shown } from 'platform/forTests'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { General } from 'qv_common/network/General'
import { QVDatabase } from 'qv_database/QVDatabase'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../exchange/exchange'
import { signIn, testExchange } from '../../../exchange/forTests'
import { testHost } from '../../../host/forTests'
import { QVNoticeItem } from './model/QVNoticeItem'
import { readNotice } from './model/readNotice'
import { moreOf } from './pages/inbox/moreOf'
import { QVNoticePageState } from './pages/inbox/QVNoticePage'
import { QVNotice } from './QVNotice'
import { fetchNewestNotice, inbox } from './stores/Inbox'

let exchange: Exchange
const session = QVUserInfoManager.sharedInstance
const texts = () => inbox().notices?.map(({ englishContent }) => englishContent) ?? []

beforeEach(() => {
  exchange = testExchange()
  testHost()
})

test('what was read or deleted stays so, whatever comes later and however often the user is renewed', async () => {
  await signIn(exchange, 'white')
  const page = shown(new QVNoticePageState())
  await vi.waitFor(() => expect(page.inbox.notices?.length).toBeGreaterThan(5))
  const [newest, second] = page.inbox.notices ?? []
  if (!newest || !second) throw new Error('There are no notices')
  await page.inbox.remove(newest)
  await page.inbox.setRead(second)
  await session.requestUserInfo()
  expect(await page.inbox.refresh()).toBe(true)
  expect(page.inbox.notices?.[0]).toMatchObject({ id: second.id, read: 1 })

  await page.inbox.clearAllData()
  expect([await page.inbox.refresh(), await page.inbox.loadMore(), texts()]).toEqual([true, true, []])
  const coin = exchange.world.coins.get('USDT')
  const { deposits, ledger } = exchange.world
  if (!coin) throw new Error('There is no USDT')
  const amount = ledger.balance(session.userInfo?.userId ?? '', 'spot', 'USDT').available
  exchange.tick(1000)
  deposits.end(deposits.announce(session.userInfo?.userId ?? '', coin, amount), 2)
  expect(await fetchNewestNotice()).toMatchObject({ type: 100301, appParam: 'coin=USDT', read: 0 })
  expect(texts()).toEqual([expect.stringContaining('has arrived')])
  page.unmount()
})

test('another user sees nothing of the one before, also when an answer comes late', async () => {
  await signIn(exchange, 'full')
  const before = inbox()
  exchange.trouble({ as: 'wait', method: 'getNotifyNew', milliseconds: 100 })
  const late = before.refresh()
  await new Promise((resolve) => setTimeout(resolve, 30))
  await signIn(exchange, 'new')
  await late
  expect(inbox().notices).toBeUndefined()
  await fetchNewestNotice()
  expect(texts().join()).not.toContain('Your deposit')
  expect(new Set(inbox().notices?.map(({ userName }) => userName))).toEqual(new Set(['new@example.com']))
  await session.logout()
  expect(await fetchNewestNotice()).toBeUndefined()
})

test('notices go with their account, and stay for one that was only left', async () => {
  new QVNotice().setupProvider()
  const kept = async () => {
    const users = (await QVDatabase.sharedInstance.objects(QVNoticeItem)).map(({ userId }) => userId)
    return [10001, 10002].filter((userId) => users.includes(userId))
  }
  for (const name of ['full', 'new']) {
    await signIn(exchange, name)
    await fetchNewestNotice()
  }
  expect(await kept()).toEqual([10001, 10002])
  await session.logout()
  expect(await kept()).toEqual([10001])
})

test('all who ask while an answer is on its way share the next one', async () => {
  await signIn(exchange, 'white')
  const requests = vi.spyOn(General, 'doRequest')
  await Promise.all(Array.from({ length: 9 }, inbox().refresh))
  expect(requests.mock.calls.filter(([, method]) => method === 'getNotifyNew')).toHaveLength(2)
  requests.mockRestore()
})

test.each(['null', 'missing'] as const)(
  'an answer without anything in it (%s) tells of no new notice',
  async (absent) => {
    await signIn(exchange, 'full')
    await inbox().refresh()
    const known = texts()
    exchange.trouble({ as: 'sparse', absent, method: 'getNotifyNew' })
    expect([await inbox().refresh(), texts()]).toEqual([true, known])
  },
)

test('without a network the kept notices are there; without any, the page can try again', async () => {
  await signIn(exchange, 'sms')
  exchange.trouble({ as: 'status', method: 'getNotifyNew' })
  expect([await inbox().refresh(), inbox().notices, inbox().failed]).toEqual([false, undefined, true])
  await inbox().refresh()
  const known = texts()
  expect(known.length).toBeGreaterThan(5)
  exchange.trouble({ as: 'status', method: 'getNotifyNew' })
  expect([await inbox().refresh(), texts()]).toEqual([false, known])
})

test.each([
  [100301, 'coin=BTC', ['qv_finance', 'topUpPage', { currencyName: 'BTC' }]],
  [100302, 'coin=BTC', ['qv_finance', 'withdrawalAddress', { coinName: 'BTC' }]],
  [101303, 'orderId=9007199254740993', ['qv_otc', 'OTCOrderDetail', { orderId: '9007199254740993' }]],
  [101301, 'orderId=x', undefined],
  [100301, '', undefined],
  [1006, '', ['qv_usercenter', 'QVUserCertification', undefined]],
  [1001, 'coin=BTC', undefined],
])('a notice of type %i about "%s" leads on', (type, appParam, expected) => {
  const open = vi.spyOn(QVModuleService, 'pushPage').mockReset()
  moreOf(readNotice({ type, appParam }))?.()
  expect(open.mock.calls[0]).toEqual(expected)
  open.mockRestore()
})
