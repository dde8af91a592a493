import { at, listOf, or, type Read, record } from 'platform/read'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { General } from 'qv_common/network/General'
import { Localized } from 'qv_localizable/Localized'
import { BannerItem, FlashItem, Launcher, NoticeItem } from '../model/home'

const pId = () => QVUserInfoManager.sharedInstance.user.pId ?? ''

/** Signed-in users get each notice in a cover of its own. */
const covered: Read<NoticeItem> = (value) => {
  const { publicNotice } = value as { publicNotice?: unknown }
  return NoticeItem(publicNotice ?? value)
}
const Notices = record({ list: at('notifyMap.notifyList', or(listOf(covered), [])) })
const Latest = record({ list: at('publicNotice.notifyList', or(listOf(NoticeItem), undefined)) })
const Detail = record({ notifyDetail: NoticeItem })

/** What the exchange shows on the home page. Each gives nothing when it fails. */
export const QVHomeRequest = {
  requestBanner: () => General.ask('vip', 'getBanners', { appId: '1', pId: pId() }, or(listOf(BannerItem), undefined)),

  requestNotice: async () => (await General.ask('vip', 'getLastPublicNotice', {}, Latest))?.list,

  requestLocalLauncher: () =>
    General.ask('vip', 'getAppHomePageCms', { lan: String(Localized.symbol) }, or(Launcher, undefined)),

  async getNotifyDetail(id: number): Promise<NoticeItem | undefined> {
    const key = `getCacheKeyNotices${id}`
    const cached = defaultQVCacheManager.getData(key, '')
    if (cached) return Detail(JSON.parse(cached)).notifyDetail
    const params = { detailId: String(id), notifyId: '0', type: '2001', isRead: 'true' }
    const reply = await General.ask('vip', 'getNotifyDetail', params, Detail)
    if (reply) defaultQVCacheManager.saveData(key, JSON.stringify(reply))
    return reply?.notifyDetail
  },

  /** Tells the exchange which device this is. */
  setDeviceMacAddr: (macAddr: string) => General.ask('vip', 'recordMacAddr', { macAddr }, () => undefined),

  /** A page of announcements that are older than a time, in milliseconds. */
  fetchNotifyList: async (time: number) => {
    const params = { modeType: '0', pageSize: '10', time: String(time), type: '2001', pId: pId() }
    return (await General.ask('vip', 'getNotifyNew', params, Notices))?.list
  },

  /** The newest flashes, or those before a time. */
  fetchFlashList: async (time = '') => {
    const params = { direction: time ? 'down' : 'up', source: '', time, size: '20' }
    const reply = await General.ask('news', 'getNewsFlashByTime', params, record({ newsFlashs: listOf(FlashItem) }))
    return reply?.newsFlashs
  },
}
