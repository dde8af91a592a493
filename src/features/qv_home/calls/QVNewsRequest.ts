import { at, type Read, record, recordsOf } from 'platform/read'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { askOnce } from 'qv_common/network/askOnce'
import { General } from 'qv_common/network/General'
import { NoticeItem } from '../model/home'
import {
  ActivityItemModel,
  CommunityMessageFlashItem,
  CommunityMessageNewsDetail,
  CommunityMessageNewsItem,
} from '../model/news'

/** Signed-in users get each one in a cover of its own. An empty one holds nothing. */
const covered =
  <T>(cover: string, item: Read<T>): Read<T[]> =>
  (value) => {
    const { isLogin } = QVUserInfoManager.sharedInstance
    const inside = (one: unknown) => (one as Record<string, unknown> | null)?.[cover] ?? (isLogin ? undefined : one)
    return recordsOf((one) => one)(value).flatMap((one) => (inside(one) ? [item(inside(one))] : []))
  }
const notifications = <T>(cover: string, item: Read<T>) =>
  record({ notifyMap: record({ list: at('notifyList', covered(cover, item)) }) })

const Notices = notifications('publicNotice', NoticeItem)
const Activities = notifications('activityCenter', ActivityItemModel)
const Newses = record({ newses: recordsOf(CommunityMessageNewsItem) })
const Flashes = record({ newsFlashs: recordsOf(CommunityMessageFlashItem) })
const Article = record({ news: CommunityMessageNewsDetail })

const month = 30 * 24 * 60 * 60 * 1000
const announcements = { modeType: '0', pageSize: '10', type: '2001' }

async function askNews(params: { time: string; size: string }) {
  const all = { direction: 'up', source: '', ...params }
  return (await General.ask('news', 'getNewsListByTime', all, Newses))?.newses
}

async function askFlashes(params: { direction: 'up' | 'down'; time: string }) {
  const all = { source: '', size: '20', ...params }
  return (await General.ask('news', 'getNewsFlashByTime', all, Flashes))?.newsFlashs
}

/** What the exchange has to tell. Each gives nothing when it fails. */
export const QVNewsRequest = {
  async requestCachesNotifyList(): Promise<NoticeItem[] | undefined> {
    const pId = QVUserInfoManager.sharedInstance.user.pId ?? ''
    const params = { ...announcements, time: String(Date.now()), pId }
    return (await General.ask('vip', 'getNotifyNew', params, Notices))?.notifyMap.list
  },

  /** Those before a time. */
  async fetchNotifyList(time: number): Promise<NoticeItem[] | undefined> {
    return (await General.ask('vip', 'getNotifyNew', { ...announcements, time: String(time) }, Notices))?.notifyMap.list
  },

  async requestActivityList(): Promise<ActivityItemModel[] | undefined> {
    const params = { pageSize: '100', time: String(Date.now()), type: '3001' }
    const reply = await General.ask('vip', 'getNotifyNew', params, Activities)
    return reply?.notifyMap.list.filter(({ showInMail }) => showInMail === 'true')
  },

  requestNewsList: () => askNews({ time: '', size: '20' }),
  /** The newest of the last thirty days. */
  fetchNewsList: (size: number) => askNews({ time: String(Date.now() - month), size: String(size) }),

  requestFlashList: () => askFlashes({ direction: 'up', time: '' }),
  /** Those before a time. */
  fetchFlashList: (time: string) => askFlashes({ direction: 'down', time }),

  async requestNewsDetail(newsId: string): Promise<CommunityMessageNewsDetail | undefined> {
    return (await askOnce(`getCacheKeyNews${newsId}`, 'news', 'getNewsContent', { newsId }, Article))?.news
  },
}
