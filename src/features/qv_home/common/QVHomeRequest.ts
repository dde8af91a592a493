import { at, listOf, or, record } from 'platform/read'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { askOnce } from 'qv_common/network/askOnce'
import { General } from 'qv_common/network/General'
import { Localized } from 'qv_localizable/Localized'
import { BannerItem, Launcher, NoticeItem } from '../model/home'

const pId = () => QVUserInfoManager.sharedInstance.user.pId ?? ''

const Latest = record({ list: at('publicNotice.notifyList', or(listOf(NoticeItem), undefined)) })
const Detail = record({ notifyDetail: NoticeItem })

/** What the exchange shows on the home page. Each gives nothing when it fails. */
export const QVHomeRequest = {
  requestBanner: () => General.ask('vip', 'getBanners', { appId: '1', pId: pId() }, or(listOf(BannerItem), undefined)),

  requestNotice: async () => (await General.ask('vip', 'getLastPublicNotice', {}, Latest))?.list,

  requestLocalLauncher: () =>
    General.ask('vip', 'getAppHomePageCms', { lan: String(Localized.symbol) }, or(Launcher, undefined)),

  async getNotifyDetail(id: number): Promise<NoticeItem | undefined> {
    const params = { detailId: String(id), notifyId: '0', type: '2001', isRead: 'true' }
    const reply = await askOnce(`getCacheKeyNotices${id}`, 'vip', 'getNotifyDetail', params, Detail)
    return reply?.notifyDetail
  },

  /** Tells the exchange which device this is. */
  setDeviceMacAddr: (macAddr: string) => General.ask('vip', 'recordMacAddr', { macAddr }, () => undefined),
}
