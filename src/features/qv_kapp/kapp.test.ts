import { strToU8, unzipSync, zipSync } from 'fflate'
import { files } from 'platform/files'
import { shown } from 'platform/forTests'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { pushPage, QVNavigator } from 'qv_common/navigator/QVNavigator'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { Localized } from 'qv_localizable/Localized'
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { setupClient, signIn, testExchange, testPages } from '../../../exchange/forTests'
import { packageOf, signPackage } from '../../../exchange/web/miniApps'
import { testHost } from '../../../host/forTests'
import * as qv_files from '../../../host/qv_files'
import { KAppManager } from './actions/KAppManager'
import type { KAppDetail } from './model/KAppDetail'
import { QVAppExchangeMallState } from './pages/mall/KAppExchangeMall'
import { PropsExchangeState } from './pages/mall/KAppPropsExchangeDialog'

let exchange: ReturnType<typeof testExchange>
const toast = vi.spyOn(CommonToast, 'show').mockReturnValue(undefined)
let host: ReturnType<typeof testHost>
const opened = () => host.calls.filter(([, method]) => method === 'serve').length
const installedVersion = async () => (await files.open(`${KAppManager.kappDirPath('8')}/version.js`))?.text()

beforeAll(() => Localized.init())
beforeEach(async () => {
  exchange = testExchange()
  await signIn(exchange, 'white')
  testPages()
  host = testHost({ qv_files: { ...qv_files, serve: () => 'http://kapp-8.device.localhost' } })
  await files.remove(KAppManager.kappRootPath)
  defaultQVCacheManager.saveData('kappId_8_versionNo', 0)
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  toast.mockClear()
})

test('another version is installed, and an open that needs none downloads nothing', async () => {
  const requests = vi.spyOn(globalThis, 'fetch')
  const downloads = () => requests.mock.calls.filter(([url]) => String(url).endsWith('.zip')).length
  await KAppManager.openKAppById('8')
  await KAppManager.openKAppById('8')
  expect([downloads(), opened()]).toEqual([1, 2])
  for (const version of [2, 1]) {
    exchange.world.miniApps.versions.set(8, version)
    await KAppManager.openKAppById('8')
    expect(await installedVersion()).toContain(version)
  }
  expect([downloads(), opened()]).toEqual([3, 4])
})

test('who has signed out while it was installed sees nothing of it', async () => {
  const real = globalThis.fetch
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (url, init) => {
    if (String(url).endsWith('.zip')) await QVUserInfoManager.sharedInstance.logout()
    return real(url, init)
  })
  await KAppManager.openKAppById('8')
  vi.mocked(fetch).mockRestore()
  expect([await KAppManager.isKAppAvailable('8'), opened()]).toEqual([true, 0])
})

test('who has gone on while its files are served sees nothing of it', async () => {
  const serve = () => {
    void pushPage('Elsewhere', () => null)
    return 'http://kapp-8.device.localhost'
  }
  testHost({ qv_files: { ...qv_files, serve } })
  await KAppManager.openKAppById('8')
  expect(QVNavigator.stack.at(-1)?.options.name).toBe('Elsewhere')
})

test('a package that is not sound is never run, and what is installed stays', async () => {
  await KAppManager.openKAppById('8')
  const detail = (await KAppManager.getKAppDetail('8')) as KAppDetail
  const good = packageOf(8, 2)
  if (!good) throw new Error('There is no package')
  const { 'index.html': _, ...others } = unzipSync(good.archive)
  const spoilt = strToU8('no archive')
  const noPage = zipSync(others)
  const real = globalThis.fetch
  for (const [archive, signature] of [
    [good.archive, ''],
    [good.archive, signPackage(40, 2, good.archive)],
    [good.archive, signPackage(8, 1, good.archive)],
    [spoilt, signPackage(8, 2, spoilt)],
    [noPage, signPackage(8, 2, noPage)],
  ] as const) {
    vi.stubGlobal('fetch', async (url: string, init?: RequestInit) =>
      url.endsWith('.zip') ? new Response(new Uint8Array(archive)) : real(url, init),
    )
    toast.mockClear()
    await KAppManager.openKApp({ ...detail, lastVersionNo: 2, signature })
    expect(toast.mock.calls).toEqual([['It could not be installed']])
  }
  expect(opened()).toBe(1)
  expect(await installedVersion()).toContain(1)
  expect(await files.open(`${KAppManager.kappDirPath('8')}/kapp.zip`)).toBeUndefined()
})

test('props are paid for at the price shown, as many as the balance allows, and can be sold again', async () => {
  await setupClient()
  const mall = shown(new QVAppExchangeMallState(8))
  await vi.waitFor(() => expect(mall.goods).toHaveLength(2))
  const userId = QVUserInfoManager.sharedInstance.userId ?? ''
  const money = () => exchange.world.ledger.balance(userId, 'spot', 'USDT').available.toNumber()
  const before = money()
  const deal = async (type: 'Buy' | 'Sell', amount: string, price = 2.5) => {
    const [good] = mall.goods
    if (!good) throw new Error('There is nothing')
    const sheet = shown(new PropsExchangeState({ type, good: { ...good, price }, reload: mall.load, close: () => {} }))
    if (type === 'Buy') await vi.waitFor(() => expect(sheet.balance.value).toBeDefined())
    sheet.amount.write(amount)
    const written = sheet.amount.text
    await sheet.submit()
    return written
  }
  await deal('Buy', '3')
  expect([mall.goods[0]?.available, before - money()]).toEqual([3, 7.5])
  await deal('Buy', '1', 2)
  expect(toast).toHaveBeenLastCalledWith('The price has changed. Please try again', { duration: undefined })
  expect(await deal('Sell', '9')).toBe('3')
  expect([mall.goods[0]?.available, money()]).toEqual([0, before])
})
