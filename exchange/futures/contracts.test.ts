import { listOf, type Read, record, text, whole } from 'platform/read'
import { DiffGeneral } from 'qv_common/network/DiffGeneral'
import { DiffNetworkTool } from 'qv_common/network/DiffNetworkTool'
import { EncryptUtils } from 'qv_common/network/EncryptUtils'
import { FuturesGeneral } from 'qv_common/network/FuturesGeneral'
import { FuturesNetworkTool } from 'qv_common/network/FuturesNetworkTool'
import { General } from 'qv_common/network/General'
import { NumUtil } from 'qv_common/utils/NumUtil'
import { AlgosEntrustFuturesModel } from 'qv_futures/model/AlgosEntrustFuturesModel'
import { FuturesBillModel, MarginHistoryModel } from 'qv_futures/model/bills'
import { TradeHistoryModel } from 'qv_futures/model/TradeHistoryModel'
import { FuturesAssetsModel } from 'qv_trade_base/model/FuturesAssetsModel'
import { FuturesEntrustModel } from 'qv_trade_base/model/FuturesEntrustModel'
import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../exchange'
import { signIn, testExchange } from '../forTests'

let exchange: Exchange

beforeEach(() => {
  vi.spyOn(console, 'log').mockImplementation(() => {})
  exchange = testExchange()
  exchange.world.clock.stop()
})

type Params = Record<string, unknown>

/** A call of the futures API, such as trade/order. */
function futures<T>(path: string, params: Params, type: 'GET' | 'POST', read?: Read<T>, area = 'usdt/') {
  const [module, method = ''] = path.split('/')
  const options = { params, type, read }
  return FuturesGeneral.doFuturesRequest('https://gw.example.org/', method, `${area}Server/app/v1/${module}/`, options)
}
const ask = async <T>(path: string, read: Read<T>, params: Params = {}) =>
  (await futures(path, params, 'GET', read)).data as T
/** What the exchange says; its code where that means more. */
async function act(path: string, params: Params = {}, area?: string): Promise<string> {
  const { code, message } = await futures(path, params, 'POST', undefined, area)
  return code.startsWith('143') ? code : message
}
const second = <T>(method: string, read: Read<T>, params: Params = {}) =>
  DiffGeneral.ask(DiffNetworkTool.contractHostDomain(), method, read, { type: 'POST', params })

const [eth, account] = [{ symbol: 'ETH_USDT' }, { futuresAccountType: '1' }]
const assets = () => ask('fund/balance', listOf(FuturesAssetsModel.fromJson), account)
const positions = () => ask('positions/getPositions', listOf(FuturesPositions.fromJson), { ...account, ...eth })
const usdt = async () => (await assets()).find(({ currencyName }) => currencyName === 'USDT')?.amount ?? ''

test.each<[string, Read<{ createTime: string }>, Params, string?]>([
  ['trade/getUndoneOrders', FuturesEntrustModel.fromJson, { symbol: 'BTC_USDT' }],
  ['trade/getOrderAlgos', AlgosEntrustFuturesModel.fromJson, { symbol: 'BTC_USDT', orderType: '1' }],
  ['trade/getOrderAlgos', AlgosEntrustFuturesModel.fromJson, { symbol: 'BTC_USDT', orderType: '2' }],
  ['trade/getHistoryOrders', FuturesEntrustModel.fromJson, eth, 'dateRange'],
  ['trade/tradeHistory', TradeHistoryModel.fromJson, eth, 'dateRange'],
  ['fund/marginHistory', MarginHistoryModel, eth],
  ['fund/getBill', FuturesBillModel.fromJson, account, 'isHistory'],
])('%s gives every record once, page by page', async (path, row, params, range) => {
  await signIn(exchange)
  const page = record({ pageNum: whole, pageSize: whole, list: listOf(row) })
  const seen: string[] = []
  for (const part of range ? [0, 1] : [undefined])
    for (let pageNum = 1, count = 20; count === 20; pageNum++) {
      const { list } = await ask(path, page, { ...params, ...(range && { [range]: part }), pageNum, pageSize: 20 })
      seen.push(...list.map((one) => JSON.stringify(one)))
      count = list.length
    }
  expect(seen.length).toBeGreaterThan(40)
  expect(new Set(seen).size).toBe(seen.length)
})

test.each<[string, Read<{ createTime: string }>, Params]>([
  ['entrust_history', FuturesEntrustModel.fromJson, { ...eth, mode: 'crossed' }],
  ['order_history', TradeHistoryModel.fromJson, { ...eth, mode: 'crossed' }],
  ['wallet_history', FuturesBillModel.fromJson, { currency: 'USDT' }],
])('the second contract’s %s goes back to the first record', async (method, row, params) => {
  await signIn(exchange)
  const times: string[] = []
  for (let prev_ts: string | undefined, more = true; more; prev_ts = times.at(-1)) {
    const rows = (await second(method, listOf(row), { ...params, prev_ts })) ?? []
    times.push(...rows.map(({ createTime }) => createTime))
    more = rows.length > 0
  }
  expect(times.length).toBeGreaterThan(40)
  expect(times).toEqual(times.toSorted().reverse())
})

test('a position from its first order to the last, with bills that add up', async () => {
  await signIn(exchange, 'white')
  const before = await usdt()
  const setting = { ...account, marketId: '101' }
  expect(await act('setting/setLeverage', { ...setting, leverage: '101' })).toBe('There is no such leverage')
  expect(await act('setting/setLeverage', { ...setting, leverage: '10' })).toBe('Leverage changed')
  const order = { ...eth, side: '1', action: '2', amount: '1', entrustType: '1' }
  expect(await act('trade/order', { ...order, side: '5' })).toContain('position mode has changed')
  expect(await act('trade/order', { ...order, amount: '1.2345' })).toContain('3 decimals at most')
  expect(await act('trade/order', order)).toBe('Order placed')
  expect(await act('setting/setMarginMode', { ...setting, marginMode: '2' })).toContain('Not while')
  const [position] = await positions()
  expect(position).toMatchObject({ side: '1', amount: '1', leverage: '10', marginMode: '1' })

  const change = { ...account, positionsId: position?.id, type: 1, amount: '50' }
  expect(await act('positions/updateMargin', change)).toBe('Margin adjusted')
  const limits = record({ liquidatePrice: text, maxAdd: text, maxSub: text })
  expect(Number((await ask('positions/marginInfo', limits, change)).maxSub)).toBeCloseTo(50, 0)
  const stop = { ...eth, orderType: '2', side: '3', action: '2', triggerPrice: '1900', bizType: '2', priceType: '1' }
  expect(await act('trade/orderAlgo', stop)).toBe('Order placed')
  expect(await act('trade/order', { ...order, side: '3', amount: '0.4' })).toBe('Order placed')
  const market = exchange.world.contractMarkets.get('ETH_USDT')
  market?.set(1890)
  if (market) exchange.world.followContract(market)
  expect(await positions()).toEqual([])
  expect(await act('trade/orderAlgo', stop)).toBe('There is no position to close')

  const bills = record({ list: listOf(FuturesBillModel.fromJson) })
  const { list } = await ask('fund/getBill', bills, { ...account, isHistory: 0, pageNum: 1, pageSize: 20 })
  const [last, ...earlier] = list.filter(({ unit }) => unit === 'USDT')
  expect(earlier.length).toBeGreaterThan(2)
  const after = NumUtil.addDecStr(last?.beforeAmount ?? '', FuturesBillModel.changeAmount1(last as FuturesBillModel))
  expect(`${after}`).toBe(await usdt())
  expect(Number(await usdt())).toBeCloseTo(Number(before) - 0.6 * 110 - 2, 0)
})

test('the second contract has prices of its own, the same wherever it tells them', async () => {
  await signIn(exchange)
  const { world } = exchange
  world.contractMarkets.get('ETH_USDT')?.set(2100)
  const rows = await second('order_list', listOf(record({ tag_price: text, symbol: text })), { mode: 'isolated' })
  const row = rows?.find(({ symbol }) => symbol === 'ETH_USDT')
  const market = world.secondMarkets.get('ETH_USDT')
  expect([market?.last, Number(row?.tag_price)]).toEqual([2108.4, market?.mark])
  expect((await positions())[0]?.marketName).toBe('ETH_USDT')
  const order = { ...eth, mode: 'isolated', type: 'market', offset: 'open', direction: 'rise', quantity: '0.1' }
  await second('order', () => true, order)
  expect(world.second.ordersOf('10001')[0]?.fills[0]?.price.toNumber()).toBe(2108.4)
  expect(world.contractMarkets.get('ETH_USDT')?.last).toBe(2100)

  const bars: Record<string, number> = {}
  const line = exchange.connect('/usdt/ws/public/v1', (text) => {
    const { channel, data } = JSON.parse(String(text))
    bars[channel] = data[0][3]
  })
  for (const code of ['1M', 'm1'])
    line.receive(JSON.stringify({ action: 'subscribe', channel: `ETH_USDT.KLine_${code}`, size: 1000 }))
  expect(bars).toEqual({ 'ETH_USDT.KLine_1M': 2100, 'ETH_USDT.KLine_m1': 2108.4 })

  world.contractMarkets.get('ETH_USDT')?.set(500)
  world.followContract(world.contractMarkets.get('ETH_USDT') as never)
  const closed = await second('entrust_history', listOf(record({ typ: text })), { ...eth, mode: 'isolated' })
  expect(closed?.[0]?.typ).toBe('3')
})

test('the private socket tells of each change in its own account, and of no other', async () => {
  const { world } = exchange
  await signIn(exchange, 'contest')
  const login = await FuturesNetworkTool.getWsRequestData()
  const { competitionKey, competitionSalt } = exchange.keys.settings
  const message = `${login.timestamp}${competitionSalt}${login.token}login`
  const sign = EncryptUtils.sha256Base64(competitionKey, message)
  const heard = [login, { ...login, sign, subAccount: { periodId: 1 } }].map((login) => {
    const frames: string[] = []
    const line = exchange.connect('/usdt/ws/private/app/v1', (text) => {
      const { channel = '', data } = JSON.parse(String(text))
      frames.push([channel, data.amount, data.showStatus].filter(Boolean).join(' '))
    })
    line.receive(JSON.stringify({ action: 'login', ...login }))
    for (const channel of ['Positions.change', 'Trade.orderChange'])
      line.receive(JSON.stringify({ action: 'subscribe', channel, ...account, ...eth }))
    frames.length = 0
    return frames
  })
  const order = { ...eth, side: '1', action: '2', amount: '0.5' }
  expect(await act('trade/order', order)).toBe('Order placed')
  expect(heard).toEqual([['Trade.orderChange 0.5 3', 'Positions.change 0.5'], []])
  heard[0]?.splice(0)
  expect(await act('trade/order', { ...order, action: '1', price: '1500' }, '')).toBe('Order placed')
  expect(heard).toEqual([[], ['Trade.orderChange 0.5 1']])
  expect(world.futures.ordersOf('10020')).toHaveLength(1)
})

test('who has no contract account gets one, and sees no market that is not for everyone', async () => {
  await signIn(exchange, 'new')
  const agreed = () => futures('user/hasAgreeProtocol', {}, 'GET', (data) => data)
  expect((await agreed()).code).toBe('10006')
  await General.doRequest('vipContract', 'syncUser2Contract', {}, () => true)
  expect((await agreed()).data).toBe(false)
  expect(await act('user/agreeProtocol', { hasAgreeProtocol: true })).toContain('accepted')
  expect((await agreed()).data).toBe(true)
  expect((await assets()).map(({ currencyName, amount }) => currencyName + amount)).toEqual([
    'USDT0',
    'BTC0',
    'KUSD10000',
  ])
  const order = { symbol: 'QV_USDT', side: '1', action: '2', amount: '100' }
  expect(await act('trade/order', order)).toBe('There is no market QV_USDT')
  expect(await act('trade/order', { ...order, ...eth, amount: '1' })).toBe('There is not enough USDT available')
  expect(await act('trade/order', { ...order, symbol: 'KETH_KUSD', amount: '1' })).toBe('Order placed')
})

test('the competition takes orders between its beginning and its end, from those with a ticket', async () => {
  const { world } = exchange
  const hour = 3600_000
  const order = () => act('trade/order', { ...eth, side: '1', action: '2', amount: '0.5' }, '')
  await signIn(exchange, 'white')
  expect(await order()).toBe('14312')
  expect(await act('activity/buyTicket', {}, '')).toBe('You are in')
  world.contest.set(world.now() + hour, world.now() + 2 * hour)
  expect(await order()).toBe('14309')
  exchange.tick(hour)
  expect(await order()).toBe('Order placed')
  expect(await positions()).toEqual([])
  exchange.tick(hour)
  expect(await order()).toBe('14310')
  expect(`${world.ledger.balance('10018', 'futures competition', 'USDT').available}`).toBe('0')
})

test('only what no crossed position needs can leave an account', async () => {
  await signIn(exchange)
  const move = (host: 'contractAssets' | 'contract2Assets', amount: string, type: string) =>
    General.doRequest(
      host,
      host === 'contractAssets' ? 'assetTransfer' : 'transfer',
      { currency: 'USDT', amount, type },
      () => true,
    )
  const free = async () => (await assets())[0]?.allowTransferOutAmount ?? ''
  const before = Number(await free())
  exchange.world.contractMarkets.get('BTC_USDT')?.set(20000)
  expect(Number(await free())).toBeCloseTo(before - 2000, -1)
  await expect(move('contractAssets', String(before), '0')).rejects.toThrow('can not be moved')
  await move('contractAssets', await free(), '0')
  expect(await free()).toBe('0')
  await move('contractAssets', '100.0', '1')
  expect(await free()).toBe('100')
  const balance = await second('balance', text)
  await move('contract2Assets', '10', '1')
  expect(Number(await second('balance', text))).toBe(Number(balance) - 10)
})
