import { isToday } from 'date-fns'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { commonLocalized } from '../common/commonLocalized'
import { QVDateUtils } from '../utils/QVDateUtils'

const key = 'pull_refresh_time'

/** When any list was last refreshed. */
export const LastRefresh = {
  now: (): void => defaultQVCacheManager.saveData(key, Date.now()),

  text(): string {
    const time = defaultQVCacheManager.getData(key, 0)
    if (!time) return ''
    const text = isToday(time)
      ? `${commonLocalized('today')} ${QVDateUtils.formatTimestamp(time, { pattern: 'HH:mm' })}`
      : QVDateUtils.formatTimestamp(time)
    return commonLocalized('last_update') + text
  },
}
