import { shown } from 'platform/forTests'
import { settings } from 'platform/settings'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { overlay } from 'qv_common/widgets/overlay'
import { Localized } from 'qv_localizable/Localized'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../exchange/exchange'
import { fakePauses, testExchange, testPages } from '../../../exchange/forTests'
import { QVHomeRequest } from './calls/QVHomeRequest'
import type { Launcher } from './model/home'
import { bannerLink, openBanner } from './pages/home/openBanner'
import { QVHomePageState } from './pages/home/QVHomePageState'
import { CacheHelper } from './stores/CacheHelper'

let exchange: Exchange
let page: QVHomePageState | undefined
beforeEach(() => {
  exchange = testExchange()
  Localized.changeLocale('en')
})
afterEach(() => {
  vi.unstubAllGlobals()
  page?.unmount()
  page = undefined
})

test('what cannot be loaded stays as it was, and after a new start the cards and announcements are there again', async () => {
  fakePauses()
  page = shown(new QVHomePageState())
  await vi.waitFor(() =>
    expect(page?.bannerDatas?.length && page.noticeDatas.length && page.defaultFuncList?.length).toBeGreaterThan(0),
  )
  const { bannerDatas, noticeDatas, defaultFuncList, firstActivityList } = page
  const fail = () => exchange.trouble({ as: 'status', status: 500, times: 9 })

  fail()
  expect(await page.onRefresh()).toBe(false)
  expect(page).toMatchObject({ bannerDatas, noticeDatas, defaultFuncList, firstActivityList })

  page.unmount()
  page = shown(new QVHomePageState())
  expect(page.firstActivityList).toEqual(firstActivityList)
  await vi.waitFor(() => expect(page?.noticeDatas).toEqual(noticeDatas))
  expect(page.bannerDatas).toEqual([])
  // The rest comes by itself when the exchange can be reached again.
  await vi.advanceTimersByTimeAsync(5000)
  await vi.waitFor(() => expect(page).toMatchObject({ bannerDatas, defaultFuncList }))
})

test('of what did not come only that is asked for again, and not what was refused', async () => {
  fakePauses()
  exchange.trouble({ as: 'refuse', method: 'getBanners' })
  exchange.trouble({ as: 'status', status: 500, method: 'getLastPublicNotice', times: 9 })
  const parts = ['requestBanner', 'requestNotice', 'requestLocalLauncher'] as const
  const asked = parts.map((part) => vi.spyOn(QVHomeRequest, part))
  page = shown(new QVHomePageState())
  await vi.waitFor(() => expect(page?.noticeDatas.length).toBeGreaterThan(0))
  await vi.advanceTimersByTimeAsync(60_000)
  expect(asked.map(({ mock }) => mock.calls.length)).toEqual([1, expect.toSatisfy((times) => times > 1), 1])
})

test('banners are seen before they are copied', async () => {
  fakePauses()
  const copy = vi.spyOn(CacheHelper, 'cachedToFile').mockResolvedValue()
  page = shown(new QVHomePageState())
  await vi.waitFor(() => expect(page?.bannerDatas?.length).toBeGreaterThan(0))
  expect(copy).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(5000)
  expect(copy).toHaveBeenCalledTimes(page.bannerDatas?.length ?? 0)
})

test('an answer in the former language is dropped', async () => {
  page = shown(new QVHomePageState())
  Localized.changeLocale('zh')
  await vi.waitFor(() => expect(page?.defaultFuncList).toBeDefined())
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(page.defaultFuncList?.[0]?.name).toBe('现货交易')
})

test('a banner leads to the present site, whatever name the site had, or to an announcement', async () => {
  defaultQVCacheManager.saveData('visitBaseDomainApp', 'https://www.example.org')
  settings.oldSites = 'https://old.example https://first.example'
  for (const [link, expected] of [
    ['/cn/Activity/1', 'https://www.example.org/cn/activity/1'],
    ['https://OLD.example/cn/a', 'https://www.example.org/cn/a'],
    ['https://first.example/b?to=https://first.example', 'https://www.example.org/b?to=https://first.example'],
    ['https://elsewhere.example/C', 'https://elsewhere.example/c'],
  ] as const)
    expect(bannerLink(link)).toBe(expected)

  const opened = vi.spyOn(QVModuleService, 'invokeByUrl').mockImplementation(() => {})
  const close = testPages()
  const notice = {
    title: '',
    srcUrl: '',
    whiteModeSrcUrl: '',
    jumpUrl: 'flutter://a/b?{"detailId":2001,"page":"NoticeDetail"}',
  }
  exchange.trouble({ as: 'refuse', message: 'It is gone' })
  await openBanner(notice)
  expect([overlay.content.text, QVNavigator.stack.length]).toEqual(['It is gone', 1])
  void openBanner(notice)
  await close('QVNoticeDetailPage')
  await openBanner({ ...notice, jumpUrl: 'flutter://a/b?{"page":"NoticeDetail"}' })
  expect(opened).not.toHaveBeenCalled()
})

test('"more" without an answer of use loads the page anew, and shows the functions of the last time', async () => {
  page = shown(new QVHomePageState())
  await vi.waitFor(() => expect(page?.defaultFuncList).toBeDefined())
  const close = testPages()
  const refresh = vi.spyOn(page, 'load')
  vi.spyOn(QVHomeRequest, 'requestLocalLauncher').mockResolvedValueOnce({} as Launcher)
  await page.openFunctions()
  expect(refresh).toHaveBeenCalledOnce()
  await close('QVFuncListPage')
})
