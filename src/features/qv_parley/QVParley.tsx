import { channel, listenToHost } from 'platform/channels'
import { device } from 'platform/device'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { NotFound } from 'qv_module_service/NotFound'
import { fromLinks, QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import { ChatMethodChannelUtils } from './common/ChatMethodChannelUtils'

const chat = channel('qv_parley')

/** The chat, whose engine and windows are the native host's. */
export class QVParley extends QVFeatureModule {
  readonly moduleName = 'qv_parley'

  override readonly interfaces = {
    changeLaguage: ChatMethodChannelUtils.changeLaguage,
    getChatListUnReadCount: ChatMethodChannelUtils.getChatListUnReadCount,
    parleyLogout: (userId: string): void => chat.tell('parleyLogout', { userId }),
    enterChatWithType: fromLinks((chatInfo: Record<string, string>): void => chat.tell('enterChatWithType', chatInfo)),
    scanLoginParley: (scanContent: string): void => chat.tell('scanLoginParley', { scanContent }),
    scanQrCodeAddFriendOrGroup: (qrcodeUrl: string): void => chat.tell('scanQrCodeAddFriendOrGroup', { qrcodeUrl }),
    getRegisterDeviceToken: () => chat.invoke<string>('registerDeviceToken'),
    parleyShortLink: (originUrl: string) => chat.invoke<string>('parleyShortLink', { originUrl }),
    shareLinkToChat: (link: object): void => void (device.isIOS && chat.tell('shareLinkToChat', link)),
    shareImageToChat: (shareImagePath?: string, imageBytes?: Uint8Array) =>
      chat.invoke('shareImageToChat', device.isIOS ? { imageBytes } : { shareImagePath }),
    NetworkConfig: () => <NotFound name="qv_parley.NetworkConfig" />,
    updateHttpDNSConfig,
    getPhoneSystemNotifyState: () => chat.invoke<boolean>('getPhoneSystemNotifyState'),
    gotoSetPhoneSystemNotify: (): void => chat.tell('gotoSetPhoneSystemNotify'),
    chatMsgNofifyFlag: () => chat.invoke<boolean>('chatMsgNofifyFlag'),
    setChatNotifyFlag: ChatMethodChannelUtils.setChatNotifyFlag,
    updateKUserInfo: (realName: string, vipLevel: string, totalInRmb: string): void =>
      chat.tell('updateKUserInfo', { realName, vipLevel, totalInRmb }),
    updateKReferrerUserUid: (referrerUserUid = ''): void => chat.tell('updateKReferrerUserUid', { referrerUserUid }),
  }

  override async setup(): Promise<void> {
    await super.setup()
    listenToHost('qv_parley_handler', (event) => {
      const { newMessage, unReadChatCount } = JSON.parse(String(event))
      if (newMessage !== undefined) this.dispatchObserverEvent(unReadChatCount, 'unReadChatCount')
    })
  }
}

/** Tells the chat engine which lines to use. */
function updateHttpDNSConfig(): void {
  const line = (key: string) => defaultQVCacheManager.getForeverData(key, '')
  chat.tell('updateHttpDNSConfig', {
    domain: line('APP_DOMAIN_NAME'),
    httpURL: line('csshttps'),
    imUdpURL: line('cssudp'),
    audioUdpURL: line('cssvoice'),
  })
}
