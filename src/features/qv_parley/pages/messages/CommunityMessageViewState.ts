import { reaction } from 'mobx'
import { gathered } from 'platform/timer'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { BasePageState } from 'qv_common/navigator/BasePageState'
import { Localized } from 'qv_localizable/Localized'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { enterChat } from '../../actions/enterChat'
import { ChatMethodChannelUtils } from '../../calls/ChatMethodChannelUtils'
import type { CommunityMessageMsgItem } from '../../model/CommunityMessageMsgItem'
import { ChatBinding } from '../../stores/ChatBinding'
import { conversations, noticeType } from '../../stores/Conversations'
import { closeSwipe } from './SwipeRow'

export class CommunityMessageViewState extends BasePageState {
  readonly routeName = 'CommunityMessageView'

  /** What belongs to who is signed in. */
  get mine() {
    return conversations()
  }

  override initState(): void {
    // In a lively group many come at once.
    const reload = gathered(1000, () => void this.mine.reload())
    this.own(ChatBinding.addObserver({ didReceiveNewMessage: reload, didChatLogin: () => this.begin() }))
    this.own(
      reaction(
        () => [QVUserInfoManager.sharedInstance.session, Localized.language],
        () => this.begin(),
        { fireImmediately: true },
      ),
    )
    // The inbox fetches notices, too.
    const takeNotice = (newest: unknown) => this.mine.takeNotice(newest)
    QVModuleService.addObserverHandle('fetchNewestNotice', takeNotice, 'qv_notice')
    this.own(() => QVModuleService.removeObserverHandle('fetchNewestNotice', takeNotice, 'qv_notice'))
    this.whileVisible(
      () => [],
      () => {
        // One that was left open.
        closeSwipe('instant')
        const { isNoticeKnown, noticeItem } = this.mine
        if (isNoticeKnown && !noticeItem) void this.mine.askNotice()
      },
    )
  }

  private begin(): void {
    void this.mine.ask()
    void this.mine.reload()
  }

  readonly onRefresh = (): Promise<boolean> => {
    this.mine.refreshCount++
    return this.mine.reload()
  }

  readonly enter = async (item: CommunityMessageMsgItem): Promise<void> => {
    const { chatId, chatType, chatName, avatar } = item
    if (chatType === noticeType) return void QVModuleService.pushPage('qv_notice', 'QVNoticePage')
    this.mine.setRead(item)
    if (chatType === '3') return
    await enterChat({ chatId, chatType, chatName, avatar })
  }

  readonly pin = async (item: CommunityMessageMsgItem): Promise<void> => {
    if (await ChatMethodChannelUtils.stickyOnTop(item, !item.alwaysTop)) await this.onRefresh()
  }
  readonly mark = async (item: CommunityMessageMsgItem): Promise<void> => {
    if (await ChatMethodChannelUtils.markAsReadOrUnread(item, item.unreadMsgCount > 0)) await this.onRefresh()
  }
  readonly remove = (item: CommunityMessageMsgItem): void => {
    ChatMethodChannelUtils.deleteChat(item)
    this.mine.remove(item)
  }
}
