import { settings } from 'platform/settings'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'

export const WorldIpTool = {
  /** The exchange's current domain, without a scheme. It can change at any time, so ask anew for every call. */
  getDomain: (): string => defaultQVCacheManager.getForeverData('APP_DOMAIN_NAME', settings.domain),
}
