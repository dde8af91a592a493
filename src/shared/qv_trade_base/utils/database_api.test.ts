import { listOf, record } from 'platform/read'
import { General } from 'qv_common/network/General'
import { beforeAll, expect, test } from 'vitest'
import { testExchange } from '../../../../exchange/forTests'
import { QVPlatformSetModel } from '../model/QVPlatformSetModel'
import { QVTickerDataModel } from '../model/QVTickerDataModel'
import { QVTransPairsModel } from '../model/QVTransPairsModel'
import { QVPlatformSetModelEx, QVTickerDataModelEx, QVTransPairsModelEx } from './database_api'

const { getTransPairs, getTransPairsByArea, getTransPairsBySearch, getAllTransPairs } = QVTransPairsModelEx
const names = async (pairs: Promise<QVTransPairsModel[]>) => (await pairs).map(({ marketName }) => marketName)

beforeAll(async () => {
  testExchange()
  const ask = <T>(...call: Parameters<typeof General.doRequest<T>>) =>
    General.doRequest(...call).then(({ data }) => data)
  const pairs = record({ transPairs: listOf(QVTransPairsModel.fromJson) })
  const sets = record({ platformSets: listOf(QVPlatformSetModel.fromJson) })
  const tickers = listOf(QVTickerDataModel.fromJson)
  await QVTransPairsModelEx.deleteAndUpdate(
    (await ask('vip', 'getNewAllPairsV3', { canSearchHidden: '1' }, pairs)).transPairs,
  )
  await QVPlatformSetModelEx.deleteAndUpdate((await ask('ticker', 'getPlatformSet', {}, sets)).platformSets)
  await QVTickerDataModelEx.update(await ask('ticker', 'getTickers', { market: 'tnxbtcusdt,qv_dq' }, tickers))
})

test('the markets of the exchange are found by coins, area, kind of account and word', async () => {
  expect(await getTransPairs('BTC', 'USDT')).toMatchObject({ symbol: 'tnxbtcusdt', isCross: 1, isHidden: 0 })
  expect(await getTransPairs('XRP', 'USDT', { category: 'lever' })).toBeUndefined()
  expect(await getTransPairs('BTC', 'USDT', { category: 'futures' })).toBeUndefined()
  expect(await names(getTransPairsByArea('USDT'))).toContain('LTC/USDT')
  expect(await names(getTransPairsByArea('USDT', { showHiddenMarket: false }))).not.toContain('LTC/USDT')
  expect(await names(getTransPairsBySearch('bt '))).toEqual(['BTC/DQ', 'BTC/USDT'])
  expect(await names(getTransPairsBySearch('xr', { category: 'crossLever' }))).toEqual([])
  expect(await names(getTransPairsBySearch("' or 1 --"))).toEqual([])
})

test('a market keeps its merge steps, in plain digits, and its launch', async () => {
  const [bitcoin, coin] = [await getTransPairs('BTC', 'USDT'), await getTransPairs('NEW', 'USDT')]
  expect(bitcoin && QVTransPairsModel.marketDepth(bitcoin)).toEqual(['0.01', '0.1', '1', '10'])
  expect([bitcoin, coin].map((pair) => pair && QVTransPairsModel.isRocketMarket(pair))).toEqual([false, true])
  const read = QVTransPairsModel.fromJson({ symbol: 'a', marketDepth: [1e-7, 1], isCross: true, isWhiteUser: 2 })
  expect(read).toMatchObject({ marketDepthString: '0.0000001,1', numberBixDian: 8, isCross: 1, isWhiteUser: 0 })
  expect(() => QVTransPairsModel.fromJson({ lever: '1' })).toThrow('lever')
})

test('changed markets are renewed, and a new list replaces them all', async () => {
  const all = await getAllTransPairs()
  await QVTransPairsModelEx.updatePairs([QVTransPairsModel.fromJson({ symbol: 'tnxbtcusdt', marketName: 'renewed' })])
  expect(await names(getAllTransPairs())).toHaveLength(all.length)
  expect(await names(getAllTransPairs())).toContain('renewed')
  await QVTransPairsModelEx.deleteAndUpdate(all.slice(0, 2))
  expect(await getAllTransPairs()).toEqual(all.slice(0, 2))
})

test('coins have names, and tickers their figures', async () => {
  expect(await QVPlatformSetModelEx.getPlatformSet('BTC')).toMatchObject({ currencyCName: '比特币', isVisible: '1' })
  expect(await QVPlatformSetModelEx.getPlatformSet('btc')).toBeUndefined()
  const [ticker] = await QVTickerDataModelEx.getAllTickerData()
  expect(ticker).toMatchObject({ symbol: 'tnxbtcusdt', last: '25000.00', lastRmb: '200000.00', exeByRate: 1 })
})
