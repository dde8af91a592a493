import { at, type Id, listOf, or, record } from 'platform/read'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { askOnce } from 'qv_common/network/askOnce'
import { General } from 'qv_common/network/General'
import type { ShownOptions } from 'qv_common/network/withLoading'
import { Localized } from 'qv_localizable/Localized'
import { BannerItem, Launcher, NoticeItem } from '../model/home'

const pId = () => QVUserInfoManager.sharedInstance.user.pId ?? ''

const Latest = record({ list: at('publicNotice.notifyList', or(listOf(NoticeItem), null)) })
const Detail = record({ notifyDetail: NoticeItem })

const ask = async <T>(...request: Parameters<typeof General.doRequest<T>>): Promise<T> =>
  (await General.doRequest(...request)).data

/** What the exchange shows on the home page. Each part gives null for what it leaves out, and fails as `doRequest` does. */
export const QVHomeRequest = {
  requestBanner: () => ask('vip', 'getBanners', { appId: '1', pId: pId() }, or(listOf(BannerItem), null)),

  requestNotice: async () => (await ask('vip', 'getLastPublicNotice', {}, or(Latest, { list: null }))).list,

  requestLocalLauncher: (shown?: ShownOptions) =>
    ask('vip', 'getAppHomePageCms', { lan: String(Localized.symbol) }, or(Launcher, Launcher({})), shown),

  async getNotifyDetail(id: Id, shown?: ShownOptions): Promise<NoticeItem | undefined> {
    const params = { detailId: String(id), notifyId: '0', type: '2001', isRead: 'true' }
    const reply = await askOnce(`getCacheKeyNotices${id}`, 'vip', 'getNotifyDetail', params, Detail, shown)
    return reply?.notifyDetail
  },

  /** Tells the exchange which device this is. */
  setDeviceMacAddr: (macAddr: string) => General.ask('vip', 'recordMacAddr', { macAddr }, () => undefined),
}
