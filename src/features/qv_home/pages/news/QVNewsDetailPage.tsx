import { observer } from 'mobx-react-lite'
import { DocumentFrame } from 'qv_common/webview/DocumentFrame'
import type { CommunityMessageNewsDetail } from '../../model/news'
import { DetailPage } from './DetailPage'
import { newsDocument } from './newsDocument'
import { shareNews } from './ShareNewsView'

/** One article. */
export const QVNewsDetailPage = observer(({ detail }: { detail: CommunityMessageNewsDetail }) => {
  const { title, createTime, contentSub } = detail
  const share = () => shareNews({ title, time: createTime, text: contentSub })
  return (
    <DetailPage onShare={share}>
      {(follow) => <DocumentFrame html={newsDocument(detail)} title={title} onLink={follow} />}
    </DetailPage>
  )
})
