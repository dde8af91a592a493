import { PageState, page } from 'platform/PageState'
import { every } from 'platform/timer'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { Localized } from 'qv_localizable/Localized'
import { images } from '../assets/images'
import { localized } from '../common/localized'
import type { NoticeItem } from '../model/home'
import { openNewsPage, openNoticeDetailPage } from '../page/openPages'

const Sound = images['icon_notice.png']
const Announcement = images['icon_announcement.png']

/** Where the exchange's site shows its announcements. */
function noticeAddress(): string {
  const site = defaultQVCacheManager.getData('visitBaseDomainApp', '')
  return site && `${site}/${Localized.language === 'zh' ? 'cn' : 'en'}/message/notice`
}

class NoticeTickerState extends PageState {
  /** Counts on from 0; the line is what remains. */
  turns = -1

  override initState(): void {
    this.whileVisible(
      () => [],
      () => every(4000, () => void this.turns++),
    )
  }
}

interface Props {
  notices: readonly NoticeItem[]
}

/** One announcement at a time, and the way to all of them. */
export const NoticeTicker = page(
  (_: Props) => new NoticeTickerState(),
  ({ turns }, { notices }) => {
    const notice = notices[Math.max(0, turns) % (notices.length || 1)]
    const title = notice && ((Localized.language !== 'zh' && notice.englishTitle) || notice.title)
    return (
      <div className="flex h-44 items-center gap-8 px-15 text-12 text-white02">
        <Sound className="size-16 shrink-0 text-gray02" />
        <button
          key={turns}
          type="button"
          className={`h-44 min-w-0 grow truncate text-left ${turns > 0 ? 'transition duration-300 starting:translate-y-12 starting:opacity-0' : ''}`}
          onClick={() => notice?.jumpUrl && void openNoticeDetailPage({ id: notice.id })}
        >
          {title}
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
