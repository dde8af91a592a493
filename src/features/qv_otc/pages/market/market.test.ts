import { shown } from 'platform/forTests'
import { Route } from 'platform/Route'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { setupClient, signIn, testExchange } from '../../../../../exchange/forTests'
import { checkOTCTradeConditionPass } from '../../actions/QVECheckingUtils'
import { QVOtcAdItem } from '../../model/QVOtcAdItem'
import { otcFilter } from '../../stores/QVOtcHomeFilterItem'
import { otcSession } from '../../stores/session'
import type { ExpressCard } from './ExpressCard'
import { OTCHomePageState } from './OTCHomePage'
import { otcEventBus, SwitchTradingAreaEvent } from './SwitchTradingAreaEvent'
import { problemOf } from './tradeExpress'

/** What the alerts say, and what the user answers. */
const told: string[] = []
const answer = false
vi.mock('../../actions/alerts', () => ({
  notice: async (text: string) => void told.push(text),
  ask: async (text: unknown) => {
    told.push(typeof text === 'string' ? text : 'price protection')
    return answer
  },
}))

let exchange: Exchange
let home: OTCHomePageState
const open = async () => {
  home = shown(new OTCHomePageState({}))
  await vi.waitFor(() => expect(home.sides).toBeDefined())
}
beforeEach(async () => {
  vi.stubGlobal('document', {})
  vi.stubGlobal('HTMLElement', class {})
  vi.stubGlobal('history', { pushState() {}, back() {} })
  told.length = 0
  exchange = testExchange()
  await setupClient()
  await signIn(exchange)
  await open()
})
afterEach(() => home.unmount())

test('a market opened anew begins with a clean filter, and turns to what others ask for', async () => {
  const [, usd] = home.fiats
  otcFilter.chooseCurrency(usd)
  otcFilter.payWay = 4
  home.unmount()
  await open()
  expect([otcFilter.currency?.showName, otcFilter.payWay]).toEqual(['CNY', undefined])
  otcEventBus.fire(new SwitchTradingAreaEvent('p2p', 'buy', 'dq'))
  await vi.waitFor(() => expect([home.area, home.side]).toEqual(['p2p', 'buy']))
  expect(home.sides?.buy.coins[home.sides.buy.tabs.index]?.coin).toBe('DQ')
})

test('the switch for certified merchants goes back when their offers do not come, and off with another fiat', async () => {
  const [ads] = home.sides?.buy.coins ?? []
  if (!ads) throw new Error('There is no coin')
  await ads.all.onRefresh()
  exchange.trouble({ as: 'refuse', method: 'getOnlineAdList', code: '9' })
  await ads.showCertified(true)
  expect([ads.onlyCertified, ads.list.recordList?.length]).toEqual([false, 3])
  await ads.showCertified(true)
  expect(ads.list.recordList?.map(({ nickName }) => nickName)).toEqual(['shop3', 'shop4'])
  otcFilter.amount = '600'
  expect(ads.onlyCertified).toBe(true)
  otcFilter.chooseCurrency(home.fiats[1])
  expect(ads.onlyCertified).toBe(false)
})

test('what a late list says of a user is not held against the next one', async () => {
  const coming = home.sides?.buy.coins[0]?.all.onRefresh()
  await signIn(exchange, 'new')
  expect(await coming).toBe(true)
  expect(otcSession().registerDays).toBeUndefined()
  await home.sides?.buy.coins[0]?.all.onRefresh()
  expect(otcSession().registerDays).toBe(400)
})

test.each([
  ['buy', true, '', 'Buy: enter the money'],
  ['buy', true, '99.99', 'at least 100'],
  ['buy', true, '100', ''],
  ['buy', false, '0.5', ''],
  ['sell', false, '99999999', 'You have only'],
  ['sell', true, '99999999', ''],
] as const)('express %s (money: %s) of "%s": %s', async (side, isMoney, text, problem) => {
  const card = home.express?.find((one) => one.side === side)?.cards[0] as ExpressCard
  await otcSession().getUserAssets()
  card.isMoney = isMoney
  card.amount.text = text
  expect(problemOf(card)).toContain(problem)
})

const offer = (more: object) =>
  QVOtcAdItem({ id: 1, userId: 10020, online: true, authLevel: 11, type: 2, amountUnit: 'USDT', ...more })

test.each([
  ['new', {}, false, 'nickname'],
  ['busy3', {}, false, '3 unfinished'],
  ['busy1', {}, true, '1 unfinished'],
  ['full', { type: 1, minAmount: '99999999' }, false, 'Not enough coins'],
  ['full', { type: 1, minAmount: '1' }, true, undefined],
  ['full', { last30dBuyTradeTimesLimit: 1 }, false, '1'],
  ['full', { registerDays: 99999 }, false, undefined],
  ['full', { userId: 10001 }, false, undefined],
  ['review', { authLevel: 2 }, true, undefined],
  ['refused', { authLevel: 2 }, false, 'This merchant asks for: Identity'],
  ['refused', { authLevel: 11 }, true, undefined],
] as const)('%s on %j: %s', async (name, ad, passes, words) => {
  await signIn(exchange, name)
  expect(await checkOTCTradeConditionPass(offer(ad))).toBe(passes)
  if (words) expect(told.join()).toContain(words)
  else expect(told).toEqual([])
})

test('who leaves the market while the checks run is not led on', async () => {
  for (const name of ['Home', 'OTCHomePage']) void QVNavigator.push(new Route('', { name }))
  const passes = checkOTCTradeConditionPass(offer({ type: 1, minAmount: '99999999' }))
  QVNavigator.popToRoot()
  expect([await passes, told]).toEqual([false, []])
})
