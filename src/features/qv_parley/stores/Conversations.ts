import { now } from 'platform/now'
import { observed } from 'platform/PageState'
import { number, or, record, textOrEmpty } from 'platform/read'
import { ofSession } from 'qv_common/model/ofSession'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { Newest } from 'qv_common/utils/Newest'
import { Localized } from 'qv_localizable/Localized'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { localized } from '../assets/localized'
import { ChatMethodChannelUtils } from '../calls/ChatMethodChannelUtils'
import { CommunityMessageMsgItem, officialChat } from '../model/CommunityMessageMsgItem'
import type { MedalModel } from '../model/MedalModel'

/** The newest notice stands among the chats, though the chat engine knows nothing of it. */
export const noticeType = '1000'

const Notice = record({ content: textOrEmpty, englishContent: textOrEmpty, createTime: or(number, undefined) })

/** What the chat engine tells of one user. */
class Conversations {
  private chats?: readonly CommunityMessageMsgItem[] = undefined
  readonly #newest = new Newest()
  private notice?: { text: Record<'zh' | 'en', string>; time: number } = undefined
  /** Until then the newest notice may still come, and has its place. */
  isNoticeKnown = false
  failed = false
  medals: readonly MedalModel[] = []
  /** Raised at every refresh, so that pictures come anew. */
  refreshCount = 0
  /** "1" and "2" may found groups. Missing, as the user's roles are, until the engine has told it. */
  whitelistLevel?: string = undefined
  userType?: string = undefined

  readonly medalOf = (index: string): MedalModel | undefined =>
    this.medals.findLast(({ userTypeIndex }) => userTypeIndex === index)

  /** What is asked once for a user. */
  async ask(): Promise<void> {
    await Promise.allSettled([this.askMedals(), this.askRights()])
  }
  private async askMedals(): Promise<void> {
    this.medals = await ChatMethodChannelUtils.getMedalListJson()
  }
  private async askLevel(): Promise<void> {
    this.whitelistLevel = (await ChatMethodChannelUtils.getWhitelistLevel()) ?? ''
  }
  private async askType(): Promise<void> {
    this.userType = (await ChatMethodChannelUtils.getUserType()) ?? ''
  }
  readonly askRights = () => Promise.allSettled([this.askLevel(), this.askType()])

  get knowsRights(): boolean {
    return this.whitelistLevel !== undefined && this.userType !== undefined
  }

  readonly reload = async (): Promise<boolean> => {
    if (!QVUserInfoManager.sharedInstance.isLogin) return true
    void this.askNotice()
    const ask = () =>
      ChatMethodChannelUtils.getChatList().catch((error) => {
        console.warn(`The chats are not known. ${error}`)
        return undefined
      })
    const take = (chats: readonly CommunityMessageMsgItem[]) => {
      this.chats = chats
    }
    this.failed = !(await this.#newest.load(ask, take))
    return !this.failed
  }

  async askNotice(): Promise<void> {
    try {
      this.takeNotice(await QVModuleService.invoke('qv_notice', 'fetchNewestNotice'))
    } catch (error) {
      console.warn(`The newest notice is not known. ${error}`)
    }
    this.isNoticeKnown = true
  }

  takeNotice(newest: unknown): void {
    if (!newest) return
    const { content, englishContent, createTime = Date.now() } = Notice(newest)
    this.notice = { text: { zh: content, en: englishContent }, time: createTime }
  }

  /** What stands above the list. */
  get noticeItem(): CommunityMessageMsgItem | undefined {
    if (!this.notice) return undefined
    const { text, time } = this.notice
    const message = text[Localized.language === 'zh' ? 'zh' : 'en']
    const chatName = localized('title_notification_system')
    return CommunityMessageMsgItem({ chatType: noticeType, chatName, message, time })
  }

  /** The official chat comes first, whatever the engine says. */
  get rows(): readonly CommunityMessageMsgItem[] | undefined {
    const official = CommunityMessageMsgItem({
      chatId: officialChat,
      chatType: '4',
      chatName: localized('official_hot_chat'),
      message: localized('official_hot_chat_introduce'),
      time: now(60_000),
    })
    return this.chats && [official, ...this.chats.filter(({ chatId }) => chatId !== officialChat)]
  }

  /** As long as the engine says nothing else. */
  setRead({ chatId }: CommunityMessageMsgItem): void {
    this.chats = this.chats?.map((one) => (one.chatId === chatId ? { ...one, unreadMsgCount: 0 } : one))
  }

  remove({ chatId }: CommunityMessageMsgItem): void {
    this.chats = this.chats?.filter((one) => one.chatId !== chatId)
  }
}

export const conversations = ofSession(() => observed(new Conversations()))
