import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { images as commonImages } from 'qv_common/assets/images'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { plainText } from 'qv_common/webview/plainText'
import { AppBarButton, CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonStateView } from 'qv_common/widgets/CommonStateView'
import { WindowedRows } from 'qv_common/widgets/PagedListView'
import { QVESmartRefresher } from 'qv_common/widgets/QVESmartRefresher'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { openContactsPage } from '../../contactPages'
import type { CommunityMessageMsgItem } from '../../model/CommunityMessageMsgItem'
import { SearchButton } from '../../widgets/SearchButton'
import { CommunityMessageViewState } from './CommunityMessageViewState'
import { Conversation } from './Conversation'
import { showMenu } from './messageMenu'
import { SwipeRow } from './SwipeRow'

const Back = commonImages['appbar_back.png']
const Contacts = images['icon_title_user.png']
const Add = images['icon_title_add.png']

interface Props {
  /** Given where it is a page of its own, not a tab. */
  close?: () => void
}

/** The user's conversations. Their windows are the native host's. */
export const CommunityMessageView = page(
  (_: Props) => new CommunityMessageViewState(),
  (page, { close }) => (
    <div className="flex h-full flex-col bg-dark02">
      <CommonAppBar
        title={localized('title_message')}
        centerTitle
        useLargeTitle={false}
        leading={
          <>
            {close && (
              <AppBarButton aria-label={commonLocalized('back')} onClick={() => close()}>
                <Back className="size-24" />
              </AppBarButton>
            )}
            <AppBarButton aria-label={localized('联系人')} onClick={() => void openContactsPage()}>
              <Contacts className="size-24" />
            </AppBarButton>
          </>
        }
        actions={
          <AppBarButton aria-label={localized('更多')} onClick={({ currentTarget }) => void showMenu(currentTarget)}>
            <Add className="size-24" />
          </AppBarButton>
        }
      />
      <CommonStateView data={page.mine.rows} failed={page.mine.failed} onRetry={page.onRefresh} signedOut="noLogin">
        {(rows) => <Rows page={page} rows={rows} />}
      </CommonStateView>
    </div>
  ),
)

interface RowsProps {
  page: CommunityMessageViewState
  rows: readonly CommunityMessageMsgItem[]
}

/** The newest notice of the exchange. */
const Notice = observer(({ page }: Pick<RowsProps, 'page'>) => {
  const { noticeItem, isNoticeKnown } = page.mine
  if (!noticeItem && isNoticeKnown) return null
  return (
    <div className="min-h-78 shrink-0 border-dark01 border-b-5">
      {noticeItem && <Conversation item={{ ...noticeItem, message: plainText(noticeItem.message) }} page={page} />}
    </div>
  )
})

const Rows = observer(({ page, rows }: RowsProps) => (
  <>
    <SearchButton />
    <Notice page={page} />
    <QVESmartRefresher onRefresh={page.onRefresh} className="min-h-0 flex-1">
      <WindowedRows data={rows}>{(item) => <Row key={item.chatId} item={item} page={page} />}</WindowedRows>
    </QVESmartRefresher>
  </>
))

const Row = observer(({ item, page }: { item: CommunityMessageMsgItem; page: CommunityMessageViewState }) => (
  <SwipeRow
    name={item.chatName}
    actions={[
      {
        title: localized(item.alwaysTop ? '取消置顶' : '置顶'),
        icon: images['icon_chat_pinned.png'],
        className: 'bg-[#a8506c]',
        onTap: () => void page.pin(item),
      },
      {
        title: localized(item.unreadMsgCount > 0 ? '设为已读' : '设为未读'),
        icon: images['icon_chat_unread.png'],
        className: 'bg-[#bd3b5e]',
        onTap: () => void page.mark(item),
      },
      {
        title: localized('删除'),
        icon: images['icon_chat_delete.png'],
        className: 'bg-main',
        onTap: () => page.remove(item),
      },
    ]}
  >
    <Conversation item={item} page={page} />
  </SwipeRow>
))
