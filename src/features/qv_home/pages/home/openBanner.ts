import { settings } from 'platform/settings'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { openLink } from '../../actions/openLink'
import type { BannerItem } from '../../model/home'
import { openNoticeDetailPage } from '../../openPages'

/** The id of the announcement that a link names. */
function noticeIn(link: string): number | undefined {
  try {
    const { detailId } = JSON.parse(link.slice(link.indexOf('?') + 1))
    return Number.isInteger(detailId) ? detailId : undefined
  } catch {}
}

/** What a banner's link means now: pages of the exchange's site, under its old names too, are those of the present one. */
export function bannerLink(jumpUrl: string): string {
  const site = defaultQVCacheManager.getData('visitBaseDomainApp', '')
  const link = jumpUrl.startsWith('/') ? site + jumpUrl : jumpUrl
  const oldSites = settings.oldSites.toLowerCase().split(' ').filter(Boolean)
  return oldSites.reduce((link, old) => link.toLowerCase().replace(old, () => site), link.toLowerCase())
}

export function openBanner({ jumpUrl }: BannerItem): void {
  if (jumpUrl.includes('NoticeDetail')) {
    const id = noticeIn(jumpUrl)
    if (id !== undefined) void openNoticeDetailPage({ id })
  } else if (jumpUrl) openLink(bannerLink(jumpUrl))
}
