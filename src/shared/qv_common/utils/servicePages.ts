import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { Localized } from 'qv_localizable/Localized'
import { commonLocalized } from '../common/commonLocalized'
import { stillHere } from '../navigator/QVNavigator'
import { InitConfigInterface } from '../network/InitConfigInterface'
import { withLoading } from '../network/withLoading'
import { CommonToast } from '../widgets/CommonToast'
import { pushWebPage } from '../widgets/pushWebPage'

type ServicePage =
  | 'onlineServiceUrl'
  | 'helpUrl'
  | 'appDownloadUrl'
  | 'verifierUrl'
  | 'agreementUrl'
  /** Where invitations lead. */
  | 'shareBaseDomainApp'
  /** The exchange's own site. */
  | 'visitBaseDomainApp'
  /** Its domain alone. */
  | 'visitBaseDomain'

/** The address of a page that the exchange's configuration names; without one, the user is told. */
export async function findServicePage(key: ServicePage): Promise<string> {
  const find = () => defaultQVCacheManager.getData(key)
  // The start was offline, or the cache has been cleared since.
  if (!find()) await withLoading(true, InitConfigInterface.requestSysConfig)
  if (!find()) CommonToast.show(commonLocalized('network_connect_fail'))
  return find()
}

/** Shows customer service, the help centre or the like. */
export async function openServicePage(key: ServicePage, title: string): Promise<void> {
  const isHere = stillHere()
  const url = await findServicePage(key)
  if (url && isHere()) void pushWebPage(`${url}?lan=${Localized.lanShortNameService}`, { title })
}
