import { observer } from 'mobx-react-lite'
import { now } from 'platform/now'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import type { PagedList } from 'qv_common/widgets/PagedList'
import type { CommunityMessageFlashItem } from '../../model/news'
import { images } from './assets/images'
import { localized } from './assets/localized'
import { NewsRows } from './NewsRows'
import { shareNews } from './ShareNewsView'

const Share = images['title_share_grey.png']

/** News along a line of time, under today's leaf of the calendar. */
export const FlashHomeView = observer(({ list }: { list: PagedList<CommunityMessageFlashItem> }) => (
  <div className="flex h-full flex-col">
    <h2 className="flex shrink-0 items-center gap-12 p-15 text-16 text-white01">
      <span className="relative grid size-30 place-items-center rounded-5 border border-gray02 pt-4 leading-none">
        <i className="absolute top-3 h-2 w-10 rounded-1 bg-main" />
        {new Date(now(60_000)).getDate()}
      </span>
      {commonLocalized('today')}
    </h2>
    <div className="relative min-h-0 grow">
      <i className="absolute inset-y-0 left-30 border-gray01 border-l border-dotted" />
      <NewsRows list={list}>{(item) => <FlashItemView key={item.id} item={item} />}</NewsRows>
    </div>
  </div>
))

const FlashItemView = observer(({ item }: { item: CommunityMessageFlashItem }) => {
  const { title, content, createTime, source } = item
  return (
    <article className="relative pr-16 pb-8 pl-48">
      <i className="absolute top-5 left-26 size-9 rounded-5 border-2 border-dark01 bg-main" />
      <time className="text-12 text-gray01">{QVDateUtils.formatTimestamp(createTime)}</time>
      <h3 className="mt-6 text-16 text-white01 leading-[1.4]">{title}</h3>
      <p className="mt-6 text-14 text-gray02">{content}</p>
      <footer className="flex items-center justify-between text-12 text-gray01">
        <span>
          {localized('来源')}
          <span className="text-white02">{source}</span>
        </span>
        <button
          type="button"
          aria-label={`${localized('分享')} ${title}`}
          className="-mr-12 flex h-44 items-center gap-5 px-12"
          onClick={() => shareNews({ title, time: createTime, text: content })}
        >
          <Share className="size-18" />
          {localized('分享')}
        </button>
      </footer>
    </article>
  )
})
