import { reaction } from 'mobx'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { BasePageState } from 'qv_common/navigator/BasePageState'
import type { QVFinance } from 'qv_finance/QVFinance'
import { Localized } from 'qv_localizable/Localized'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { ChatBinding } from '../channel/ChatBinding'
import { ChatMethodChannelUtils } from '../common/ChatMethodChannelUtils'
import type { CommunityMessageMsgItem } from '../model/CommunityMessageMsgItem'
import { closeSwipe } from '../widget/SwipeRow'
import { conversations, noticeType } from './Conversations'

/** What the user has of the coin that a chat is about. */
async function balanceFor(chatId: string): Promise<string> {
  const coin = await ChatMethodChannelUtils.getCurrencyHotChatOfName(chatId)
  if (!coin) return '0'
  const balances = await QVModuleService.use<QVFinance>('qv_finance')?.getSpotCurrencyInfo([coin])
  return balances?.[coin]?.available ?? '0'
}

export class CommunityMessageViewState extends BasePageState {
  readonly routeName = 'CommunityMessageView'

  /** What belongs to who is signed in. */
  get mine() {
    return conversations()
  }

  override initState(): void {
    const reload = () => void this.mine.reload()
    this.own(ChatBinding.addObserver({ didReceiveNewMessage: reload, didChatLogin: () => this.begin() }))
    this.own(
      reaction(
        () => [QVUserInfoManager.sharedInstance.session, Localized.language],
        () => this.begin(),
        { fireImmediately: true },
      ),
    )
    this.whileVisible(
      () => [],
      () => closeSwipe,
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
    const currencyAmount = chatType === '5' ? await balanceFor(chatId) : ''
    ChatMethodChannelUtils.enterChatWithType({ chatId, chatType, chatName, avatar, currencyAmount })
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
