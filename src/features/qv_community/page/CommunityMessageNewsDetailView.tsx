import { PageState, page } from 'platform/PageState'
import { or, record, text, whole } from 'platform/read'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { General } from 'qv_common/network/General'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { HtmlView } from 'qv_common/webview/HtmlView'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'

/** What the link in a chat says of the article. */
const NewsItem = record({
  newsId: or(text, ''),
  title: or(text, ''),
  contentSub: or(text, ''),
  createTime: or(whole, 0),
})
const NewsDetail = record({ title: text, contentSub: text, createTime: whole, content: text })
type NewsDetail = ReturnType<typeof NewsDetail>
const Reply = record({ news: NewsDetail })

async function requestNewsDetail(newsId: string): Promise<NewsDetail | undefined> {
  const key = `news${newsId}`
  const cached = defaultQVCacheManager.getData(key, '')
  if (cached) return NewsDetail(JSON.parse(cached))
  const reply = await General.ask('news', 'getNewsContent', { newsId }, Reply)
  if (reply) defaultQVCacheManager.saveData(key, JSON.stringify(reply.news))
  return reply?.news
}

class NewsDetailState extends PageState {
  detail: NewsDetail

  constructor(private readonly item: ReturnType<typeof NewsItem>) {
    super()
    this.detail = { ...item, content: '' }
  }

  override initState(): void {
    void requestNewsDetail(this.item.newsId).then((detail) => {
      this.detail = detail ?? this.detail
    })
  }
}

/** An article that somebody has sent into a chat. */
export const CommunityMessageNewsDetailView = page(
  ({ item }: { item: unknown }) => new NewsDetailState(NewsItem(item)),
  ({ detail: { title, createTime, contentSub, content } }) => (
    <main className="flex h-full flex-col bg-dark02">
      <CommonAppBar useLargeTitle={false} />
      <article className="min-h-0 grow overflow-y-auto px-20 pb-24">
        <h1 className="font-bold text-26 text-white01 leading-[1.25]">{title}</h1>
        <time className="my-10 block text-12 text-white02">{QVDateUtils.formatTimestamp(createTime)}</time>
        {contentSub && (
          <p className="my-16 rounded-4 border-red border-l-4 bg-dark04 px-10 py-20 text-16 text-white02">
            {contentSub}
          </p>
        )}
        {content && (
          <div className="text-18 text-white01">
            <HtmlView html={content} title={title} />
          </div>
        )}
      </article>
    </main>
  ),
)
