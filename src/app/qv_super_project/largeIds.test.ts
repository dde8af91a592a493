import { shown } from 'platform/forTests'
import { QVUserInfo } from 'qv_common/model/QVUserInfo'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { NetworkTool } from 'qv_common/network/NetworkTool'
import { requestMoneyRecords } from 'qv_finance/calls/moneyRecords'
import { QVHomeRequest } from 'qv_home/calls/QVHomeRequest'
import { QVNewsRequest } from 'qv_home/calls/QVNewsRequest'
import { QVNotice } from 'qv_notice/QVNotice'
import { inbox } from 'qv_notice/stores/Inbox'
import { getPublishedOffers, takeDownOffer } from 'qv_otc/calls/offers'
import { cancelOrder, getOrder } from 'qv_otc/calls/orders'
import { type QVOtcOrderDetail, sideOf } from 'qv_otc/model/QVOtcOrderDetail'
import { deleteReminder, requestAllReminders } from 'qv_transaction/calls/priceAlerts'
import { QVUserCenterDeviceListPageState } from 'qv_usercenter/pages/security/QVUserCenterDeviceListPage'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../exchange/exchange'
import { testExchange } from '../../../exchange/forTests'
import { take } from '../../../exchange/seed/otc'
import { status } from '../../../exchange/world/Otc'
import { testHost } from '../../../host/forTests'

// An exchange that has counted further than a number can: what it names is read, compared and sent back with all digits.

const large = (id: string) => `9${id.padStart(18, '0')}`
const small = (text: string) => text.replace(/\b90{6}\d{12}\b/g, (id) => String(Number(id.slice(1))))
const ids = /"(id|\w*[uU]serId|appealId)":("?)(\d+)\2/g

let exchange: Exchange
beforeEach(() => {
  exchange = testExchange()
  testHost()
  const { fetch } = globalThis
  vi.stubGlobal('fetch', async (url: string, init: RequestInit = {}) => {
    const { sign, ...values } = Object.fromEntries(new URLSearchParams(small(String(init.body))))
    const body = String(new URLSearchParams(sign ? NetworkTool.sign(values) : values))
    const reply = await fetch(url, init.body ? { ...init, body } : init)
    return new Response(
      (await reply.text()).replace(ids, (_, name, quote, id) => `"${name}":${quote}${large(id)}${quote}`),
    )
  })
})

async function signIn(name: string): Promise<void> {
  const { userInfo, token } = exchange.signIn(name)
  const user = { ...QVUserInfo.fromMap({ ...userInfo, userId: large(userInfo.userId ?? '') }), token }
  await QVUserInfoManager.sharedInstance.updateUserInfo(user, { isUpdate: false })
}

test('an alert is deleted', async () => {
  await signIn('full')
  const [first, ...others] = (await requestAllReminders()) ?? []
  expect(await deleteReminder(first?.id ?? 0)).toBe(true)
  expect(await requestAllReminders()).toEqual(others)
})

test('a notice stays read, and on the device, as long as its user does', async () => {
  new QVNotice().setupProvider()
  await signIn('full')
  await inbox().refresh()
  const [first, second] = inbox().notices ?? []
  if (!first || !second) throw new Error('There are no notices')
  await inbox().remove(first)
  await inbox().setRead(second)
  await signIn('full')
  await inbox().refresh()
  expect(inbox().notices?.[0]).toEqual({ ...second, read: 1 })
})

test('an order between people knows its sides, and is cancelled', async () => {
  const { otc } = exchange.world
  const ad = otc.ads.find(({ side }) => side === 'sell')
  if (!ad) throw new Error('Nobody sells')
  const placed = take(otc, ad, '10001')
  otc.accept(placed)
  const sideIn = async (order: Promise<QVOtcOrderDetail>) => sideOf(await order).isMerchant
  await signIn('shop2')
  expect(await sideIn(getOrder(large(`${placed.id}`)))).toBe(true)
  await signIn('full')
  const order = getOrder(large(`${placed.id}`))
  expect(await sideIn(order)).toBe(false)
  expect([await cancelOrder(await order, ''), placed.status]).toEqual([true, status.cancelled])
})

test('an offer is taken down', async () => {
  await signIn('shop2')
  const about = { type: '1', status: '1', pageIndex: '1', pageSize: '1' }
  const [offer] = (await getPublishedOffers(about)) ?? []
  expect(offer && (await takeDownOffer(offer))).toBe(true)
})

test('a device is signed out', async () => {
  await signIn('full')
  const page = shown(new QVUserCenterDeviceListPageState())
  await vi.waitFor(() => expect(page.devices.value).toHaveLength(3))
  if (page.devices.value?.[1]) await page.remove(page.devices.value[1])
  expect([page.devices.value?.length, exchange.world.people.get('10001')?.devices.length]).toEqual([2, 2])
})

test('records and announcements are found', async () => {
  await signIn('full')
  const deposits = await requestMoneyRecords('toUp', 'USDT', { pageIndex: '1', pageSize: '9' } as never)
  expect(deposits?.[0]?.id).toMatch(/^90{6}\d{12}$/)
  const [notice] = (await QVNewsRequest.requestCachesNotifyList()) ?? []
  expect(notice && (await QVHomeRequest.getNotifyDetail(notice.id))?.id).toBe(notice?.id)
})
