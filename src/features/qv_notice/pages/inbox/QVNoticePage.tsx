import { observer } from 'mobx-react-lite'
import { useLongPress } from 'platform/longPress'
import { PageState, page } from 'platform/PageState'
import { untilDone } from 'platform/timer'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { plainText } from 'qv_common/webview/plainText'
import { AppBarButton } from 'qv_common/widgets/CommonAppBar'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonStateView } from 'qv_common/widgets/CommonStateView'
import { WindowedRows } from 'qv_common/widgets/PagedListView'
import { QVESmartRefresher } from 'qv_common/widgets/QVESmartRefresher'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import type { QVNoticeItem } from '../../model/QVNoticeItem'
import { openNoticeDetailPage } from '../../openPages'
import { inbox } from '../../stores/Inbox'
import { getTitleFromType, iconOf, isChinese } from './kinds'
import { showNoticeActions } from './QVNoticeActionDialog'

export class QVNoticePageState extends PageState {
  get isLogin(): boolean {
    return QVUserInfoManager.sharedInstance.isLogin
  }

  /** Of who is signed in. */
  get inbox() {
    return inbox()
  }

  override initState(): void {
    this.whileVisible(
      () => [this.isLogin ? this.inbox : undefined],
      (own) => own && untilDone(10_000, own.refresh),
    )
  }

  async open(notice: QVNoticeItem): Promise<void> {
    await this.inbox.setRead(notice)
    void openNoticeDetailPage({ notice })
  }

  async askToDelete(notice: QVNoticeItem): Promise<void> {
    const own = this.inbox
    if (await QVCommonHintDialog.ask({ title: localized('删除'), content: localized('是否删除本条记录') }))
      await own.remove(notice)
  }
}

const Edit = images['icon_notice_edit.png']

/** What the exchange has told the user personally. */
export const QVNoticePage = page(
  (_: object) => new QVNoticePageState(),
  (page) => (
    <CommonPage
      title={localized('通知')}
      className="p-0"
      actions={
        page.isLogin && (
          <AppBarButton aria-label={localized('更多')} onClick={() => void showNoticeActions(page.inbox)}>
            <Edit className="size-24" strokeWidth={1.5} />
          </AppBarButton>
        )
      }
    >
      {page.isLogin && page.inbox.notices ? (
        <QVESmartRefresher
          className="min-h-0 flex-1 shrink"
          onRefresh={page.inbox.refresh}
          onLoading={page.inbox.loadMore}
          hasMore={page.inbox.notices.length ? page.inbox.hasMore : undefined}
        >
          <Notices page={page} />
        </QVESmartRefresher>
      ) : (
        <Notices page={page} />
      )}
    </CommonPage>
  ),
)

const Notices = observer(({ page }: { page: QVNoticePageState }) => (
  <CommonStateView
    data={page.inbox.notices}
    failed={page.inbox.failed}
    onRetry={page.inbox.refresh}
    signedOut="noLogin"
  >
    {(notices) => (
      <WindowedRows data={notices}>{(notice) => <Notice key={notice.id} notice={notice} page={page} />}</WindowedRows>
    )}
  </CommonStateView>
))

const Notice = observer(({ notice, page }: { notice: QVNoticeItem; page: QVNoticePageState }) => {
  const longPress = useLongPress(() => void page.askToDelete(notice))
  const Icon = iconOf(notice)
  return (
    <button
      type="button"
      className="flex w-full gap-12 px-16 text-left pressed:bg-dark03"
      {...longPress}
      onClick={() => void page.open(notice)}
    >
      <Icon className="mt-14 size-24 shrink-0 text-gray02" strokeWidth={1.5} />
      <span className="flex min-w-0 flex-1 flex-col gap-4 border-dark04 border-b py-14">
        <span className="flex items-center gap-6 font-medium text-16 text-white01">
          {notice.read !== 1 && (
            <span role="img" aria-label={localized('未读')} className="size-7 shrink-0 rounded-full bg-red" />
          )}
          {getTitleFromType(notice)}
        </span>{' '}
        <span data-cut className="line-clamp-2 break-words text-14 text-white02">
          {plainText(isChinese() ? notice.content : notice.englishContent)}
        </span>{' '}
        <time className="text-12 text-gray02">{QVDateUtils.formatTimestamp(notice.createTime)}</time>
      </span>
    </button>
  )
})
