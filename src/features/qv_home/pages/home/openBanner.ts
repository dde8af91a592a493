import { readJson } from 'platform/json'
import { type Id, record, wholeId } from 'platform/read'
import { settings } from 'platform/settings'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import { withErrors } from 'qv_common/network/withLoading'
import { openLink } from '../../actions/openLink'
import { QVHomeRequest } from '../../calls/QVHomeRequest'
import type { BannerItem } from '../../model/home'
import { openNoticeDetailPage } from '../../openPages'

const Link = record({ detailId: wholeId })

/** The id of the announcement that a link names. */
function noticeIn(link: string): Id | undefined {
  try {
    return Link(readJson(link.slice(link.indexOf('?') + 1))).detailId
  } catch {}
}

/** What a banner's link means now: pages of the exchange's site, under its old names too, are those of the present one. */
export function bannerLink(jumpUrl: string): string {
  const site = defaultQVCacheManager.getData('visitBaseDomainApp', '')
  const link = jumpUrl.startsWith('/') ? site + jumpUrl : jumpUrl
  const oldSites = settings.oldSites.toLowerCase().split(' ').filter(Boolean)
  return oldSites.reduce((link, old) => link.toLowerCase().replace(old, () => site), link.toLowerCase())
}

export async function openBanner({ jumpUrl }: BannerItem): Promise<void> {
  if (jumpUrl.includes('NoticeDetail')) {
    const isHere = stillHere()
    const id = noticeIn(jumpUrl)
    const notice = id === undefined ? undefined : await QVHomeRequest.getNotifyDetail(id, withErrors)
    if (notice && isHere()) void openNoticeDetailPage({ notice })
  } else if (jumpUrl) openLink(bannerLink(jumpUrl))
}
