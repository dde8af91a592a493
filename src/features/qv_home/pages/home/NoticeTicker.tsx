import { page } from 'platform/PageState'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { TurningState } from 'qv_common/widgets/TurningState'
import { Localized } from 'qv_localizable/Localized'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import type { NoticeItem } from '../../model/home'
import { openNewsPage, openNoticeDetailPage } from '../../openPages'

const Sound = images['icon_notice.png']
const Announcement = images['icon_announcement.png']

/** Where the exchange's site shows its announcements. */
function noticeAddress(): string {
  const site = defaultQVCacheManager.getData('visitBaseDomainApp', '')
  return site && `${site}/${Localized.language === 'zh' ? 'cn' : 'en'}/message/notice`
}

class NoticeTickerState extends TurningState {
  /** The line is what remains of it. */
  turns = 0

  override turn(): void {
    this.turns++
  }
}

interface Props {
  notices: readonly NoticeItem[]
}

/** One announcement at a time, and the way to all of them. */
export const NoticeTicker = page(
  (_: Props) => new NoticeTickerState(),
  ({ turns, holds }, { notices }) => {
    const notice = notices[turns % (notices.length || 1)]
    const title = notice && ((Localized.language !== 'zh' && notice.englishTitle) || notice.title)
    return (
      <div className="flex h-44 items-center gap-8 px-15 text-12 text-white02">
        <Sound className="size-16 shrink-0 text-gray02" />
        <button
          type="button"
          className="h-44 min-w-0 grow text-left"
          {...holds}
          onClick={() => notice?.jumpUrl && void openNoticeDetailPage({ id: notice.id })}
        >
          <span
            key={turns}
            className={`block truncate ${turns > 0 ? 'transition duration-300 starting:translate-y-12 starting:opacity-0' : ''}`}
          >
            {title}
          </span>
        </button>
        <button
          type="button"
          aria-label={localized('公告')}
          className="-mr-12 grid size-44 shrink-0 place-items-center pressed:opacity-60"
          onClick={() => void openNewsPage({ jumpUrl: noticeAddress() })}
        >
          <Announcement className="size-18 text-gray02" />
        </button>
      </div>
    )
  },
)
