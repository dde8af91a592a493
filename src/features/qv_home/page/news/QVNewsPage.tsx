import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonTabBarView } from 'qv_common/widgets/CommonTabBarView'
import { type Page, PagedList } from 'qv_common/widgets/PagedList'
import { PagedListView } from 'qv_common/widgets/PagedListView'
import { QVCommonTabBar } from 'qv_common/widgets/QVCommonTabBar'
import { TabController } from 'qv_common/widgets/TabController'
import { Localized } from 'qv_localizable/Localized'
import { images } from '../../assets/images'
import { localized } from '../../common/localized'
import { QVHomeRequest } from '../../common/QVHomeRequest'
import type { FlashItem, NoticeItem } from '../../model/home'
import { openNoticeDetailPage } from '../openPages'
import { titleOf } from './noticeDocument'
import { shareNews } from './ShareNewsView'

const Share = images['title_share_grey.png']

/** The next page begins before the last record of this one. */
function before<T>(list: readonly T[] | undefined, timeOf: (item: T) => number): Page<T> | undefined {
  const last = list?.at(-1)
  return list && Object.assign([...list], { perId: last && String(timeOf(last)) })
}

class QVNewsPageState extends PageState {
  readonly tabs = new TabController()
  readonly notices = new PagedList<NoticeItem>(async ({ perId }) =>
    before(await QVHomeRequest.fetchNotifyList(Number(perId ?? Date.now())), ({ publishTime }) => publishTime),
  )
  readonly flashes = new PagedList<FlashItem>(async ({ perId }) =>
    before(await QVHomeRequest.fetchFlashList(perId), ({ createTime }) => createTime),
  )
}

/** Announcements, and in Chinese the news of the day. */
export const QVNewsPage = page(
  (_: { jumpUrl?: string }) => new QVNewsPageState(),
  (page) => {
    const hasFlashes = Localized.language === 'zh'
    return (
      <main className="flex h-full flex-col bg-dark01">
        <CommonAppBar className="bg-dark01" useLargeTitle={false} backCallback={() => QVNavigator.popToRoot()} />
        <QVCommonTabBar
          tabs={page.tabs}
          data={hasFlashes ? [localized('公告'), localized('快讯')] : [localized('公告')]}
          className="shrink-0"
        />
        <CommonTabBarView tabs={page.tabs}>
          <PagedListView list={page.notices}>
            {(notice, index) => <Notice key={notice.id} notice={notice} isNew={index < 2} />}
          </PagedListView>
          {hasFlashes && (
            <PagedListView list={page.flashes}>{(flash) => <Flash key={flash.id} flash={flash} />}</PagedListView>
          )}
        </CommonTabBarView>
      </main>
    )
  },
)

const Notice = observer(({ notice, isNew }: { notice: NoticeItem; isNew: boolean }) => (
  <button
    type="button"
    className="block w-full border-dark04 border-b px-16 py-14 text-left active:bg-dark02 active:opacity-100"
    onClick={() => void openNoticeDetailPage({ notice })}
  >
    <span className="text-16 text-white01">{titleOf(notice)}</span>
    <span className="mt-8 flex items-center justify-between text-12 text-gray01">
      {QVDateUtils.formatTimestamp(notice.publishTime)}
      {isNew && <b className="rounded-3 bg-main px-4 font-normal text-10 text-label leading-16">{localized('New')}</b>}
    </span>
  </button>
))

const Flash = observer(({ flash: { title, content, createTime, source } }: { flash: FlashItem }) => (
  <article className="border-dark04 border-b px-16 py-14">
    <time className="text-12 text-gray01">{QVDateUtils.formatTimestamp(createTime)}</time>
    <h2 className="mt-6 text-16 text-white01">{title}</h2>
    <p className="mt-6 text-14 text-gray02">{content}</p>
    <footer className="flex items-center justify-between text-12 text-gray01">
      {localized('来源')}
      {source}
      <button
        type="button"
        className="-mr-12 ml-auto flex h-44 items-center gap-4 px-12"
        onClick={() => shareNews({ title, time: createTime, text: content })}
      >
        <Share className="size-18" />
        {localized('分享')}
      </button>
    </footer>
  </article>
))
