import { files, supportDirectory } from 'platform/files'
import { listOf, type Read } from 'platform/read'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { General } from 'qv_common/network/General'
import { ActivityItem, type FuncItem, NoticeItem } from '../model/home'

/** An empty list leaves the one that is kept. */
export function saveList(key: string, list: readonly object[]): void {
  if (list.length > 0) defaultQVCacheManager.saveData(key, JSON.stringify(list))
}

export const readList = <T>(key: string, item: Read<T>) => defaultQVCacheManager.read(key, listOf(item))

const notices = 'noticeCacheList'
const functions = 'funcItemCacheList'
const firstGroup = 'activityItemItemCacheList'
const secondGroup = 'activitySecItemItemCacheList'
const bannerFiles = 'bannerImageCacheList'

/** What the home page showed last. */
export const CacheHelper = {
  saveNoticeToCache: (list: readonly NoticeItem[]) => saveList(notices, list),
  readNoticeDataFromCache: () => readList(notices, NoticeItem),
  saveFuncItemToCache: (list: readonly FuncItem[]) => saveList(functions, list),
  saveFirstActivityItemToCache: (list: readonly ActivityItem[]) => saveList(firstGroup, list),
  readFirstActivityItemFromCache: () => readList(firstGroup, ActivityItem),
  saveSecActivityItemToCache: (list: readonly ActivityItem[]) => saveList(secondGroup, list),
  readSecActivityItemFromCache: () => readList(secondGroup, ActivityItem),

  /** Keeps a banner's picture as a file, and a list of the last seven. */
  async cachedToFile(url: string): Promise<void> {
    const name = url.split('/').at(-1)
    // A name of dots would lead out of the folder.
    if (!name || /^\.+$/.test(name)) return
    const path = `${supportDirectory}/banners/${name}`
    // The page has loaded it already.
    if (!(await General.doDownload(url, path, { showError: false, showLoading: false, cache: 'force-cache' }))) {
      await files.remove(path)
      return
    }
    const paths = defaultQVCacheManager.getListData(bannerFiles)
    if (!paths.includes(path)) defaultQVCacheManager.saveListData(bannerFiles, [path, ...paths].slice(0, 7))
  },
}
