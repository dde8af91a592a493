import { channel } from 'platform/channels'
import { device } from 'platform/device'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { Localized } from 'qv_localizable/Localized'
import { QVModuleService } from 'qv_module_service/QVModuleService'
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
    const isHuawei = device.isAndroid && (await QVModuleService.invoke('qv_push', 'isHuawei'))
    const deviceToken = isHuawei ? defaultQVCacheManager.getData('KEY_HUAWEI_PUSH_TOKEN', '') : user.deviceToken
    chat.tell('loginParley', { ...user, deviceToken, totalInRmb: '', androidOsType: '' })
    if (device.isAndroid)
      chat.tell('setVisitBaseDomain', { visitBaseDomain: defaultQVCacheManager.getData('visitBaseDomain', '') })
  },

  /** The unread messages of all conversations. */
  async getChatListUnReadCount(): Promise<number> {
    const list: { unreadMsgCount?: number }[] = JSON.parse((await chat.invoke<string>('getChatList')) || '[]')
    return list.reduce((sum, { unreadMsgCount = 0 }) => sum + unreadMsgCount, 0)
  },
}
