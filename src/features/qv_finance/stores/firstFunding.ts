import { settings } from 'platform/settings'
import { AppsflyerSdk } from 'qv_appsflyer/AppsflyerSdk'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { FinanceFilter } from '../model/FinanceFilter'
import type { Worth } from '../model/Worth'

const key = 'financeTotalAsset'
const reported = '-99'

/**
 * Tells those who brought the user here, once, that money has come to a device on which there was none. The total has to
 * be that of all accounts: one without them would look like a first deposit as soon as they are known.
 */
export function noteFirstFunding(total: Worth): void {
  const before = defaultQVCacheManager.getData(key)
  if (before === reported) return
  const isEmpty = StringUtil.isZero(before || '0') && StringUtil.isZero(FinanceFilter.convertAsFixed(total.BTC, 8))
  // The total itself is the user's, and would outlast their session.
  defaultQVCacheManager.saveData(key, isEmpty ? '0' : reported)
  if (isEmpty || !before || !StringUtil.isZero(before)) return
  const sdk = new AppsflyerSdk({ afDevKey: settings.attributionKey })
  void sdk.logEvent('af_purchase', { af_currency: FinanceFilter.convertAsFixed(total.USDT) })
}
