import { openDatabase } from 'platform/database'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { QVDatabase } from 'qv_database/QVDatabase'
import { Localized } from 'qv_localizable/Localized'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../exchange/exchange'
import { signIn, testExchange } from '../../../../exchange/forTests'
import { QVMarketOptionalModel } from '../model/QVMarketOptionalModel'
import { QVTradeBase } from '../QVTradeBase'
import { favourites } from '../utils/Favourites'
import { QVMarketOptionalModelEx } from '../utils/QVMarketOptionalModelEx'
import { FuturesMarketRequest } from './FuturesMarketRequest'
import { FuturesOptionalRequest } from './FuturesOptionalRequest'
import { QVSpotOptionalRequest } from './QVSpotOptionalRequest'

const { getMarketOptionalList, isCollected, update } = QVMarketOptionalModelEx
const stored = async (kind = {}) => (await getMarketOptionalList(kind)).map(QVMarketOptionalModel.symbol)
const usdt = { currencyType: 'usdt' }
const quote = { exchange: 'usdt', isFutures: true }

let exchange: Exchange
const toasts: string[] = []

beforeEach(async () => {
  exchange = testExchange()
  Localized.changeLocale('en')
  vi.spyOn(CommonToast, 'show').mockImplementation((text) => void toasts.push(text))
  for (const log of ['log', 'warn'] as const) vi.spyOn(console, log).mockImplementation(() => {})
  toasts.length = 0
  await QVDatabase.sharedInstance.delete(QVMarketOptionalModel)
  await signIn(exchange)
  await QVSpotOptionalRequest.requestMarketOptionalList()
  await FuturesOptionalRequest.requestMarketOptionalList(usdt)
})

test('favourites come from the exchange, and a change is shown and stored', async () => {
  expect(await stored()).toEqual(['tnxbtcusdt', 'tnxqvdq', 'tnxethusdt'])
  expect(await stored({ isFutures: true })).toEqual(['BTC_USDT'])

  expect(await QVSpotOptionalRequest.doEditUserMarketOptional('BTC_USDT', '2')).toBe(true)
  expect(await FuturesOptionalRequest.doEditUserMarketOptional('ETH_USDT', '1', usdt)).toBe(true)
  expect(toasts).toEqual(['Removed from favourites', 'Added to favourites'])
  expect(await isCollected({ currency: 'btc', exchange: 'usdt' })).toBe(false)
  expect(await isCollected({ currency: 'eth', ...quote })).toBe(true)
  expect(exchange.world.favourites.of('10001', 'usdt')).toHaveLength(2)
})

test('a refused change stores nothing', async () => {
  expect(await QVSpotOptionalRequest.doEditUserMarketOptional('NO_USDT', '1')).toBe(false)
  expect(await FuturesOptionalRequest.doEditUserMarketOptional('NO_USDT', '1', usdt)).toBe(false)
  expect(toasts).toEqual(['There is no market NO_USDT', 'There is no market NO_USDT'])
  expect(await isCollected({ currency: 'no', ...quote })).toBe(false)
})

test("the exchange's list keeps the user's order; new favourites follow", async () => {
  await update({ list: (await getMarketOptionalList()).toReversed() })
  exchange.world.favourites.remove('10001', 'spot', 'QV_DQ')
  exchange.world.favourites.add('10001', 'spot', 'XRP_USDT')
  await QVSpotOptionalRequest.requestMarketOptionalList()
  expect(await stored()).toEqual(['tnxethusdt', 'tnxbtcusdt', 'tnxxrpusdt'])
})

test('an answer that leaves its list out leaves the favourites as they are', async () => {
  exchange.trouble({ as: 'sparse', absent: 'null', times: 2 })
  for (const name of ['BTC_USDT', 'QV_DQ', 'ETH_USDT'])
    for (const area of ['spot', 'usdt']) exchange.world.favourites.remove('10001', area, name)
  expect(await QVSpotOptionalRequest.requestMarketOptionalList()).toHaveLength(3)
  expect(await FuturesOptionalRequest.requestMarketOptionalList(usdt)).toHaveLength(1)
  expect(await stored()).toHaveLength(3)
})

test.each([
  ['a change', () => QVSpotOptionalRequest.doEditUserMarketOptional('XRP_USDT', '1')],
  [
    'a newer answer',
    () => {
      exchange.world.favourites.add('10001', 'spot', 'XRP_USDT')
      return QVSpotOptionalRequest.requestMarketOptionalList()
    },
  ],
])('an answer that is older than %s does not undo it', async (_, overtake) => {
  const { fetch } = globalThis
  let arrive = () => {}
  vi.stubGlobal('fetch', async (path: string, init?: RequestInit) => {
    const answer = await fetch(path, init)
    if (path.endsWith('getMarketList'))
      await new Promise<void>((resolve) => {
        arrive = resolve
      })
    return answer
  })
  const asked = QVSpotOptionalRequest.requestMarketOptionalList()
  await vi.waitFor(() => expect(arrive.length).toBe(1))
  vi.stubGlobal('fetch', fetch)
  await overtake()
  arrive()
  expect(await asked).toHaveLength(4)
  expect(await stored()).toContain('tnxxrpusdt')
})

test('nobody sees the favourites of another user of the device', async () => {
  const late = QVSpotOptionalRequest.requestMarketOptionalList()
  await QVUserInfoManager.sharedInstance.logout()
  expect([await late, await stored()]).toEqual([undefined, []])
  await signIn(exchange, 'sms')
  expect(await stored({ isFutures: true })).toEqual([])
  // The same market may be a favourite of both.
  await QVSpotOptionalRequest.doEditUserMarketOptional('BTC_USDT', '1')
  await QVSpotOptionalRequest.doEditUserMarketOptional('BTC_USDT', '2')
  await signIn(exchange)
  expect(await stored()).toEqual(['tnxbtcusdt', 'tnxqvdq', 'tnxethusdt'])
})

test('the list of one contract area leaves those of others alone', async () => {
  const dq = { currencyType: 'dq' }
  await FuturesOptionalRequest.doEditUserMarketOptional('BTC_DQ', '1', dq)
  await FuturesOptionalRequest.requestMarketOptionalList(usdt)
  await FuturesOptionalRequest.requestMarketOptionalList()
  expect(await stored({ isFutures: true })).toEqual(['BTC_USDT', 'BTC_DQ'])
  exchange.world.favourites.remove('10001', 'dq', 'BTC_DQ')
  await FuturesOptionalRequest.requestMarketOptionalList(dq)
  expect(await stored({ isFutures: true })).toEqual(['BTC_USDT'])
})

test('views follow the favourites, and never see those of the user before', async () => {
  await vi.waitFor(() => expect(favourites().has('btc', 'usdt', 'futures')).toBe(true))
  await QVSpotOptionalRequest.doEditUserMarketOptional('XRP_USDT', '1')
  await vi.waitFor(() => expect(favourites().has('XRP', 'USDT', 'spot')).toBe(true))
  const leaving = signIn(exchange, 'sms')
  await vi.waitFor(() => expect(QVUserInfoManager.sharedInstance.userId).toBe('10003'))
  expect(favourites().spot ?? []).toEqual([])
  await leaving
})

test('an older table keeps its favourites, their order and the users they belong to', async () => {
  const file = openDatabase('')
  const names = Object.keys(QVMarketOptionalModel.columns)
  const row = (marketName: string, userId: string) => ({ marketName, userId, marketTradeType: 'Futures' })
  const before = [row('ETH_DQ', 'a'), row('BTC_USDT', 'b')]
  await file(
    { sql: `create table QVMarketOptionalModel(${names}, primary key (marketName, marketTradeType))` },
    ...before.map((one) => ({
      sql: `insert into QVMarketOptionalModel(${Object.keys(one)}) values (?, ?, ?)`,
      bind: Object.values(one),
    })),
    { sql: 'pragma user_version = 8' },
  )
  const database = new QVDatabase(file)
  database.schemes.push(QVMarketOptionalModel)
  expect(await database.objects(QVMarketOptionalModel)).toMatchObject(
    before.map((one, index) => ({ ...one, platform: ['dq', 'usdt'][index] })),
  )
  await database.insert(QVMarketOptionalModel, { ...QVMarketOptionalModel.of('ETH_DQ'), ...row('ETH_DQ', 'b') })
  expect(await database.objects(QVMarketOptionalModel)).toHaveLength(3)
})

test('favourites follow the language', async () => {
  await new QVTradeBase().setup()
  Localized.changeLocale('zh')
  expect(await stored()).toHaveLength(3)
  expect(await stored({ isFutures: true })).toEqual(['BTC_USDT'])
})

test('the book of a contract is asked for in steps', async () => {
  const book = await FuturesMarketRequest.depth('usdt', '10', 'BTC_USDT')
  expect(book?.bids.slice(0, 2)).toMatchObject([{ price: 24990 }, { price: 24980 }])
  expect(await FuturesMarketRequest.depth('usdt', '', 'NO_USDT')).toBeUndefined()
})
