import { PageState, page } from 'platform/PageState'
import type { Id } from 'platform/read'
import { Loaded } from 'qv_common/utils/Loaded'
import { DocumentFrame } from 'qv_common/webview/DocumentFrame'
import { LoadedView } from 'qv_common/widgets/CommonStateView'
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
  readonly notice: Loaded<NoticeItem>
  /** It stays in the language in which it was opened. */
  readonly isChinese = Localized.language === 'zh'

  constructor({ notice, id = 0 }: Props) {
    super()
    this.notice = new Loaded(() => QVHomeRequest.getNotifyDetail(id), notice)
  }

  override initState(): void {
    if (!this.notice.value) void this.notice.load()
  }

  readonly share = (): void => {
    const { isChinese } = this
    const { value: notice } = this.notice
    if (notice) shareNews({ title: titleOf(notice, isChinese), time: notice.createTime })
  }
}

/** One announcement. */
export const QVNoticeDetailPage = page(
  (props: Props) => new QVNoticeDetailPageState(props),
  ({ notice, isChinese, share }) => (
    <DetailPage onShare={share}>
      {(follow) => (
        <LoadedView of={notice}>
          {(notice) => {
            const html = noticeDocument(notice, isChinese)
            return html && <DocumentFrame html={html} title={titleOf(notice, isChinese)} onLink={follow} />
          }}
        </LoadedView>
      )}
    </DetailPage>
  ),
)
