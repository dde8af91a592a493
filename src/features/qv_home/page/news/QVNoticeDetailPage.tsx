import { observer } from 'mobx-react-lite'
import { DocumentFrame } from 'qv_common/webview/DocumentFrame'
import { AppBarButton, CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { images } from '../../assets/images'
import { localized } from '../../common/localized'
import type { NoticeItem } from '../../model/home'
import { openNewsPage } from '../openPages'
import { noticeDocument, titleOf } from './noticeDocument'
import { shareNews } from './ShareNewsView'

const Share = images['title_share_grey.png']
const Announcement = images['home_announcement.png']

/** One announcement. */
export const QVNoticeDetailPage = observer(({ notice }: { notice: NoticeItem }) => {
  const html = noticeDocument(notice)
  const share = () => shareNews({ title: titleOf(notice), time: notice.createTime })
  return (
    <main className="flex h-full flex-col bg-dark01">
      <CommonAppBar
        className="bg-dark01"
        useLargeTitle={false}
        actions={
          <>
            <AppBarButton aria-label={localized('分享')} onClick={share}>
              <Share className="size-24" />
            </AppBarButton>
            <AppBarButton aria-label={localized('公告')} onClick={() => void openNewsPage()}>
              <Announcement className="size-24" />
            </AppBarButton>
          </>
        }
      />
      <div className="min-h-0 grow">{html && <DocumentFrame html={html} title={titleOf(notice)} />}</div>
    </main>
  )
})
