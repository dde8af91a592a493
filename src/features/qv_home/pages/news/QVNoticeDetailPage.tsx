import { PageState, page } from 'platform/PageState'
import type { Id } from 'platform/read'
import { DocumentFrame } from 'qv_common/webview/DocumentFrame'
import { CommonStateView } from 'qv_common/widgets/CommonStateView'
import { Localized } from 'qv_localizable/Localized'
import { QVHomeRequest } from '../../calls/QVHomeRequest'
import type { NoticeItem } from '../../model/home'
import { DetailPage } from './DetailPage'
import { noticeDocument, titleOf } from './newsDocument'
import { shareNews } from './ShareNewsView'

interface Props {
  notice?: NoticeItem
  /** Without the announcement itself. */
  id?: Id
}

class QVNoticeDetailPageState extends PageState {
  notice: NoticeItem | undefined
  failed = false
  /** It stays in the language in which it was opened. */
  readonly isChinese = Localized.language === 'zh'

  constructor(private readonly props: Props) {
    super()
    this.notice = props.notice
  }

  override initState(): void {
    if (!this.notice) void this.load()
  }

  readonly load = async (): Promise<void> => {
    this.failed = false
    this.notice = await QVHomeRequest.getNotifyDetail(this.props.id ?? 0)
    this.failed = !this.notice
  }

  readonly share = (): void => {
    const { notice, isChinese } = this
    if (notice) shareNews({ title: titleOf(notice, isChinese), time: notice.createTime })
  }
}

/** One announcement. */
export const QVNoticeDetailPage = page(
  (props: Props) => new QVNoticeDetailPageState(props),
  ({ notice, failed, isChinese, load, share }) => (
    <DetailPage onShare={share}>
      <CommonStateView data={notice} failed={failed} onRetry={load}>
        {(notice) => {
          const html = noticeDocument(notice, isChinese)
          return html && <DocumentFrame html={html} title={titleOf(notice, isChinese)} />
        }}
      </CommonStateView>
    </DetailPage>
  ),
)
