import { PageState, page } from 'platform/PageState'
import { or, record, text, textOrEmpty, whole } from 'platform/read'
import { untilDone } from 'platform/timer'
import { askOnce } from 'qv_common/network/askOnce'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { HtmlView } from 'qv_common/webview/HtmlView'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { LinkWarning } from 'qv_common/widgets/LinkWarning'

/** What the link in a chat says of the article. */
const NewsItem = record({
  newsId: textOrEmpty,
  title: textOrEmpty,
  contentSub: textOrEmpty,
  createTime: or(whole, 0),
})
const NewsDetail = record({ title: text, contentSub: textOrEmpty, createTime: whole, content: textOrEmpty })
type NewsDetail = ReturnType<typeof NewsDetail>
const Reply = record({ news: NewsDetail })

class NewsDetailState extends PageState {
  detail: NewsDetail
  /** The exchange has sent the article; until then its link says what it is about. */
  isKnown = false

  constructor(private readonly item: ReturnType<typeof NewsItem>) {
    super()
    this.detail = { ...item, content: '' }
  }

  override initState(): void {
    this.whileVisible(
      () => [],
      () => untilDone(5000, () => this.load()),
    )
  }

  private async load(): Promise<boolean> {
    const { newsId } = this.item
    const reply = await askOnce(`news${newsId}`, 'news', 'getNewsContent', { newsId }, Reply)
    if (!reply) return false
    this.detail = reply.news
    this.isKnown = true
    return true
  }
}

/** An article that somebody has sent into a chat. */
export const CommunityMessageNewsDetailView = page(
  ({ item }: { item: unknown }) => new NewsDetailState(NewsItem(item)),
  ({ isKnown, detail: { title, createTime, contentSub, content } }) => (
    <main className="flex h-full flex-col bg-dark02">
      <CommonAppBar useLargeTitle={false} />
      <article className="min-h-0 grow overflow-y-auto px-20 pb-24">
        {!isKnown && <LinkWarning />}
        <h1 className="font-bold text-26 text-white01 leading-[1.25]">{title}</h1>
        {createTime > 0 && (
          <time className="my-10 block text-12 text-white02">{QVDateUtils.formatTimestamp(createTime)}</time>
        )}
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
