import { PageState } from 'platform/PageState'
import type { Read } from 'platform/read'
import { untilDone } from 'platform/timer'
import { PagedList } from 'qv_common/widgets/PagedList'
import { TabController } from 'qv_common/widgets/TabController'
import { Localized } from 'qv_localizable/Localized'
import { QVNewsRequest } from '../../calls/QVNewsRequest'
import { NoticeItem } from '../../model/home'
import { ActivityItemModel, CommunityMessageFlashItem, CommunityMessageNewsItem } from '../../model/news'
import { readList, saveList } from '../../stores/CacheHelper'

/** In the order of their tabs. */
const activityTypes = ['notice', 'activity', 'news', 'flash'] as const
export type ActivityType = (typeof activityTypes)[number]

/** The exchange shows its activities and articles elsewhere, and writes flashes only in Chinese. */
const isShowModule: Record<ActivityType, () => boolean> = {
  notice: () => true,
  activity: () => false,
  news: () => false,
  flash: () => Localized.language === 'zh',
}

interface Source<T> {
  /** Under which the newest ones are kept for a start without a network. */
  key: string
  item: Read<T>
  idOf: (item: T) => unknown
  newest: () => Promise<T[] | undefined>
  /** What comes after those shown. */
  older: (shown: readonly T[]) => Promise<T[] | undefined>
}

interface NewsList<T> extends PagedList<T> {
  /** Not while it shows what was kept, or nothing. */
  isNewest?: boolean
}

function newsList<T extends object>({ key, item, idOf, newest, older }: Source<T>): NewsList<T> {
  const first = async () => {
    const page = await newest()
    list.isNewest = !!page
    if (page) saveList(key, page)
    return page ?? readList(key, item)
  }
  const list: NewsList<T> = new PagedList(
    ({ pageIndex }) => (pageIndex === '1' ? first() : older(list.recordList ?? [])),
    { idOf },
  )
  return list
}

export class QVNewsPageState extends PageState {
  readonly tabs = new TabController()

  readonly notice = newsList({
    key: 'getCacheKeyNotices',
    item: NoticeItem,
    idOf: ({ id }) => id,
    newest: QVNewsRequest.requestCachesNotifyList,
    older: (shown) => QVNewsRequest.fetchNotifyList(shown.at(-1)?.publishTime || Date.now()),
  })

  /** They come all at once. */
  readonly activity = newsList({
    key: 'getCacheKeyActivities',
    item: ActivityItemModel,
    idOf: ({ id }) => id,
    newest: QVNewsRequest.requestActivityList,
    older: async () => [],
  })

  /** Only the newest ones can be had, so the next ones come with those that are shown already. */
  readonly news = newsList({
    key: 'getCacheKeyNews',
    item: CommunityMessageNewsItem,
    idOf: ({ newsId }) => newsId,
    newest: QVNewsRequest.requestNewsList,
    older: async (shown) => {
      const known = new Set(shown.map(({ newsId }) => newsId))
      const list = await QVNewsRequest.fetchNewsList(shown.length + 10)
      return list?.filter(({ newsId }) => !known.has(newsId))
    },
  })

  readonly flash = newsList({
    key: 'getCacheKeyFlashes',
    item: CommunityMessageFlashItem,
    idOf: ({ id }) => id,
    newest: QVNewsRequest.requestFlashList,
    older: (shown) => QVNewsRequest.fetchFlashList(String(shown.at(-1)?.createTime ?? '')),
  })

  get tabBarData(): ActivityType[] {
    return activityTypes.filter((type) => isShowModule[type]())
  }

  override initState(): void {
    // A list without anything says that it is on its way, and a kept one may be old.
    this.whileVisible(
      () => [],
      () => untilDone(5000, () => this.load()),
    )
  }

  private async load(): Promise<boolean> {
    const lists = activityTypes.map((type) => this[type])
    for (const list of lists) if (!list.isNewest) await list.onRefresh()
    return lists.every(({ isNewest }) => isNewest)
  }
}
