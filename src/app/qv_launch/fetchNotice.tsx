import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { showQVEDialog } from 'qv_common/navigator/QVNavigator'
import { General } from 'qv_common/network/General'
import { Localized } from 'qv_localizable/Localized'
import { launchDialog } from './checkUpdate'
import { currentNotice, NoticeReply } from './Notice'
import { QVLaunchNoticeDialog } from './QVLaunchNoticeDialog'

const days30 = 30 * 24 * 3600 * 1000

/**
 * Shows the picture of an activity that is on, until the user has seen enough of it. Who has gone on sees it at the next
 * start.
 */
export async function fetchNotice(isHere: () => boolean): Promise<void> {
  const now = Date.now()
  const params = { modeType: '1', pageSize: '0', time: String(now - days30), type: '3001' }
  const reply = await General.ask('vip', 'getNotifyNew', params, NoticeReply)
  const notice = currentNotice(reply?.notifyMap.notifyList ?? [], now)
  const seen = `notice_${notice?.id}`
  if (!isHere() || !notice || defaultQVCacheManager.getForeverData(seen, false)) return
  const chinese = Localized.language === 'zh'
  const picture = (!chinese && notice.enPopupPic) || notice.popupPic
  const link = (!chinese && notice.enDetailPageUrl) || notice.detailPageUrl
  const dontRemind = await showQVEDialog<boolean>(
    'QVLaunchNoticeDialog',
    (close) => <QVLaunchNoticeDialog picture={picture} link={notice.hasDetailPage ? link : ''} close={close} />,
    launchDialog,
  )
  if (dontRemind) defaultQVCacheManager.saveForeverData(seen, true)
}
