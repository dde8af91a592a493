import { reaction } from 'mobx'
import { channel } from 'platform/channels'
import { fromLinks, QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import { QVTransactionConfig } from 'qv_trade_base/utils/QVTransactionConfig'
import { ChatMethodChannelUtils } from './calls/ChatMethodChannelUtils'
import { openMessagePage } from './openPages'
import { ChatBinding } from './stores/ChatBinding'

const { chatNotifyFlag, ...calls } = ChatMethodChannelUtils

/** The chat, whose engine and windows are the native host's. */
export class QVParley extends QVFeatureModule {
  readonly moduleName = 'qv_parley'

  override readonly interfaces = {
    enterOrderChatWithOrderInfo: calls.enterOrderChatWithOrderInfo,
    doVoiceCall: calls.doVoiceCall,
    /** Mini-apps call somebody by a link. */
    doVoiceCallForKapp: fromLinks(
      async (params: unknown) => (await import('./actions/callFromLink')).callFromLink(params),
      'params',
    ),
    getUnreadMsgCount: calls.getUnreadMsgCount,
    changeLaguage: calls.changeLaguage,
    changeTheme: calls.changeTheme,
    parleyLogout: calls.parleyLogout,
    getCurrencyHotChatId: calls.getCurrencyHotChatId,
    enterChatWithType: fromLinks(calls.enterChatWithType),
    getChatListUnReadCount: calls.getChatListUnReadCount,
    gotoSetPhoneSystemNotify: calls.gotoSetPhoneSystemNotify,
    getPhoneSystemNotifyState: calls.getPhoneSystemNotifyState,
    chatMsgNofifyFlag: chatNotifyFlag,
    setChatNotifyFlag: calls.setChatNotifyFlag,
    getRegisterDeviceToken: calls.getRegisterDeviceToken,
    scanLoginParley: calls.scanLoginParley,
    scanQrCodeAddFriendOrGroup: calls.scanQrCodeAddFriendOrGroup,
    shareImageToChat: calls.shareImageToChat,
    shareLinkToChat: calls.shareLinkToChat,
    parleyShortLink: calls.parleyShortLink,
    /** A card that somebody has shared as a picture. */
    openChatLink: async (link: string) => (await import('./actions/ModuleJumpUtils')).ModuleJumpUtils.open(link),
    updateKUserInfo: calls.updateKUserInfo,
    updateHttpDNSConfig: calls.updateHttpDNSConfig,
    updateKReferrerUserUid: calls.updateKReferrerUserUid,

    /** The messages tab. */
    renderMessages: async () => {
      const { CommunityMessageView } = await import('./pages/messages/CommunityMessageView')
      return <CommunityMessageView />
    },
    /** The screen with which a further window starts. */
    NetworkConfig: async () => {
      const { NetworkConfigPage } = await import('./pages/network/NetworkConfigPage')
      return <NetworkConfigPage />
    },
  }

  override readonly pages = {
    ChatCommunity: fromLinks(() => openMessagePage()),
  }

  override async setup(): Promise<void> {
    await super.setup()
    ChatBinding.listen()
    // A link or a notification opens a window of the chat before the client has begun.
    channel('qv_parley').handle('*', async (values, method) =>
      (await import('./actions/engineCalls')).answerEngine(values, method),
    )
    reaction(() => QVTransactionConfig.shareInstance.colorTrendType, ChatMethodChannelUtils.changeKLineTheme)
  }
}
