import { observer } from 'mobx-react-lite'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import { withLoading } from 'qv_common/network/withLoading'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { CommonImage } from 'qv_common/widgets/CommonImage'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import type { PagedList } from 'qv_common/widgets/PagedList'
import { QVNewsRequest } from '../../calls/QVNewsRequest'
import type { CommunityMessageNewsItem } from '../../model/news'
import { openNewsDetailPage } from '../../openPages'
import { NewsRows } from './NewsRows'

export const NewsHomeView = observer(({ list }: { list: PagedList<CommunityMessageNewsItem> }) => (
  <NewsRows list={list}>{(item) => <NewsItemView key={item.newsId} item={item} />}</NewsRows>
))

async function open(newsId: string): Promise<void> {
  const isHere = stillHere()
  const detail = await withLoading(true, () => QVNewsRequest.requestNewsDetail(newsId))
  if (!detail?.content) CommonToast.show(commonLocalized('network_connect_fail'))
  else if (isHere()) void openNewsDetailPage({ detail })
}

const NewsItemView = observer(
  ({ item: { newsId, title, titlePic, createTime } }: { item: CommunityMessageNewsItem }) => (
    <button
      type="button"
      className="flex w-full items-center gap-12 border-dark04 border-b px-16 py-14 text-left active:bg-dark02 active:opacity-100"
      onClick={() => void open(newsId)}
    >
      <span className="min-w-0 flex-[5]">
        <span className="text-16 text-white01 leading-[1.4]">{title}</span>{' '}
        <time className="mt-8 block text-12 text-gray01">{QVDateUtils.formatTimestamp(createTime)}</time>
      </span>
      <span className="min-w-0 flex-[2]">
        <CommonImage
          src={titlePic}
          className="aspect-4/3 w-full rounded-3 object-cover"
          placeholder={<span className="block aspect-4/3 w-full rounded-3 bg-dark03" />}
          broken={null}
        />
      </span>
    </button>
  ),
)
