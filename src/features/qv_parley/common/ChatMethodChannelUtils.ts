import { channel } from 'platform/channels'
import { device } from 'platform/device'
import { record, text } from 'platform/read'
import { settings } from 'platform/settings'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { General } from 'qv_common/network/General'
import { Localized } from 'qv_localizable/Localized'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { jsonType } from 'qv_network/QVNetwork'
import type { QVPush } from 'qv_push/QVPush'
import { ThemeManager } from 'qv_theme/ThemeManager'

const chat = channel('qv_parley')

interface ChatUser {
  token: string
  nickname: string
  mobile: string
  userAvatarName: string
  deviceToken: string
  realName: string
  vipLevel: string
}

const themeStyle = () => (ThemeManager.style === 'dark' ? 1 : 0)

/** What the client tells the chat engine of the native host. */
export const ChatMethodChannelUtils = {
  initParley(languageIndex: number): void {
    chat.tell('initParley', { isPrdEnv: true, languageIndex, themeStyle: themeStyle() })
    ChatMethodChannelUtils.setParleySDKColor()
  },

  setParleySDKColor(): void {
    chat.tell('changeTheme', { themeStyle: themeStyle() })
  },

  changeLaguage(): void {
    chat.tell('changeLaguage', { languageIndex: Localized.symbol })
  },

  async loginParley(user: ChatUser): Promise<void> {
    const isHuawei = device.isAndroid && (await QVModuleService.use<QVPush>('qv_push')?.isHuawei())
    const deviceToken = isHuawei ? defaultQVCacheManager.getData('KEY_HUAWEI_PUSH_TOKEN', '') : user.deviceToken
    chat.tell('loginParley', { ...user, deviceToken, totalInRmb: '', androidOsType: '' })
    if (device.isAndroid)
      chat.tell('setVisitBaseDomain', { visitBaseDomain: defaultQVCacheManager.getData('visitBaseDomain', '') })
  },

  /** Whether chat messages are announced to the signed-in user. Tells whether the chat server has taken the choice. */
  async setChatNotifyFlag(chatNotifyFlag: boolean): Promise<boolean> {
    const { userInfo } = QVUserInfoManager.sharedInstance
    if (!userInfo) return false
    const server = `https://${defaultQVCacheManager.getForeverData('csshttps', settings.cssIp)}/parley/css/` as const
    const choice = { chatMsgNotifyFlag: chatNotifyFlag ? '1' : '0', qvUserUid: userInfo.userId }
    const reply = await General.ask(server, 'msgNotifySetting', choice, record({ code: text }), {
      contentType: jsonType,
    })
    if (reply?.code !== '000000') return false
    defaultQVCacheManager.saveData('KEY_CHAT_NOTIFY_FLAG', chatNotifyFlag)
    chat.tell('setChatMsgNotifyFlag', { chatNotifyFlag })
    return true
  },

  /** The unread messages of all conversations. */
  async getChatListUnReadCount(): Promise<number> {
    const list: { unreadMsgCount?: number }[] = JSON.parse((await chat.invoke<string>('getChatList')) || '[]')
    return list.reduce((sum, { unreadMsgCount = 0 }) => sum + unreadMsgCount, 0)
  },
}
