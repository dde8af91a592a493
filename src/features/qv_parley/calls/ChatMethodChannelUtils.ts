import { channel } from 'platform/channels'
import { device } from 'platform/device'
import { listOf, number, or, type Read, record, text, truth, whole } from 'platform/read'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { General } from 'qv_common/network/General'
import { WorldIpTool } from 'qv_common/network/WorldIpTool'
import { HexColor } from 'qv_common/utils/HexColor'
import { Localized } from 'qv_localizable/Localized'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { jsonType } from 'qv_network/QVNetwork'
import type { QVPush } from 'qv_push/QVPush'
import { ThemeManager } from 'qv_theme/ThemeManager'
import { QVTransactionConfig } from 'qv_trade_base/utils/QVTransactionConfig'
import { CommunityContractGroupItem } from '../model/CommunityContractGroupItem'
import { CommunityContractUserItem } from '../model/CommunityContractUserItem'
import { CommunityMessageMsgItem } from '../model/CommunityMessageMsgItem'
import { MedalModel } from '../model/MedalModel'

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

type Chat = Pick<CommunityMessageMsgItem, 'chatId' | 'chatType'>
/** What opens a chat; the engine gets what it is given. */
export type ChatInfo = Chat & Partial<Record<'chatName' | 'avatar' | 'currencyAmount', string>>

const themeStyle = () => (ThemeManager.style === 'dark' ? 1 : 0)

/** The colours of the native chat windows: their own ones, and the client's. */
const ownColours =
  'RootColor BottomRootColor MenuItemBgColor EtInputBoxBgColor EtInputBoxTxtColor ChatTopOrderInfoColor ChatTitleColor ContentLayoutLeftColor ContentTxtLeftColor ContentTxtRightColor TextColor999999 UnreadBgSolidColor ChatTopLineColor ItemDividerColor ItemTitleColor SecondaryTitleColor InfoFrameBgColor'
const clientColours = 'dark01 dark02 dark03 dark04 dark05 dark06 white01 white02 green red yellow main gray01 gray02'
const colour = (key: string) => HexColor.toHex(ThemeManager.colors(key))
const drawable = (name: string) => `assets/images/${ThemeManager.style}/${name}`

/** A list comes as one text. */
const ask = async <T>(method: string, item: Read<T>): Promise<T[]> =>
  listOf(item)(JSON.parse(text(await chat.invoke(method))))

/** Every member stands there, as null if need be. */
const rosterText = (roster: readonly CommunityContractUserItem[]) => JSON.stringify(roster, (_, value) => value ?? null)

const myself = { isMyself: true, userId: '' }
const askOfMyself = async (method: string) => or(text, undefined)(await chat.invoke(method, myself))

/** What the client tells and asks the chat engine of the native host. */
export const ChatMethodChannelUtils = {
  initParley(languageIndex: number): void {
    chat.tell('initParley', { isPrdEnv: true, languageIndex, themeStyle: themeStyle() })
    ChatMethodChannelUtils.setParleySDKColor()
  },

  changeTheme: (): void => chat.tell('changeTheme', { themeStyle: themeStyle() }),

  setParleySDKColor(): void {
    ChatMethodChannelUtils.changeTheme()
    const own = ownColours.split(' ').map((name) => `liveness${name}`)
    chat.tell('setParleySDKColor', {
      livenessMoreInfoDrawable: drawable('pl_more_info.png'),
      livenessChatBackDrawable: drawable('title_back.png'),
      livenessShareDrawable: drawable('pl_menu_share.png'),
      ...Object.fromEntries(own.map((name) => [name, colour(`qv_parley.native_parley.${name}`)])),
      livenessUnreadBgLineColor: colour('qv_common.red'),
      livenessGotoNextPageBgColor: colour('qv_common.red'),
      ...Object.fromEntries(clientColours.split(' ').map((name) => [name, colour(`qv_common.${name}`)])),
    })
  },

  /** The colours of rising and falling prices. */
  changeKLineTheme(): void {
    const isRedUp = QVTransactionConfig.shareInstance.colorTrendType === 'redUpGreenDown'
    chat.tell('changeKLineTheme', {
      tickerThemeStyle: isRedUp ? 1 : 2,
      upColor: colour(isRedUp ? 'qv_common.red' : 'qv_common.green'),
      downColor: colour(isRedUp ? 'qv_common.green' : 'qv_common.red'),
    })
  },

  changeLaguage: (): void => chat.tell('changeLaguage', { languageIndex: Localized.symbol }),

  async loginParley(user: ChatUser): Promise<void> {
    const isHuawei = device.isAndroid && (await QVModuleService.use<QVPush>('qv_push')?.isHuawei())
    // The chat stays signed in until the next user: it must not be that of who has left meanwhile.
    if (QVUserInfoManager.sharedInstance.userId !== user.token) return
    const deviceToken = isHuawei ? defaultQVCacheManager.getData('KEY_HUAWEI_PUSH_TOKEN', '') : user.deviceToken
    chat.tell('loginParley', { ...user, deviceToken, totalInRmb: '', androidOsType: '' })
    if (device.isAndroid)
      chat.tell('setVisitBaseDomain', { visitBaseDomain: defaultQVCacheManager.getData('visitBaseDomain', '') })
  },
  parleyLogout: (userId: string): void => chat.tell('parleyLogout', { userId }),
  updateKUserInfo: (realName: string, vipLevel: string, totalInRmb: string): void =>
    chat.tell('updateKUserInfo', { realName, vipLevel, totalInRmb }),
  updateKReferrerUserUid: (referrerUserUid = ''): void => chat.tell('updateKReferrerUserUid', { referrerUserUid }),

  /** Tells the engine which lines to use. */
  updateHttpDNSConfig(): void {
    const line = (key: string) => defaultQVCacheManager.getForeverData(key, '')
    chat.tell('updateHttpDNSConfig', {
      domain: line('APP_DOMAIN_NAME'),
      httpURL: line('csshttps'),
      imUdpURL: line('cssudp'),
      audioUdpURL: line('cssvoice'),
    })
  },

  // Conversations

  getChatList: () => ask('getChatList', CommunityMessageMsgItem),
  /** The unread messages of all conversations. */
  async getChatListUnReadCount(): Promise<number> {
    const list: { unreadMsgCount?: number }[] = JSON.parse((await chat.invoke<string>('getChatList')) || '[]')
    return list.reduce((sum, { unreadMsgCount = 0 }) => sum + unreadMsgCount, 0)
  },
  deleteChat: ({ chatId, chatType }: Chat): void => chat.tell('deleteChat', { chatId, chatType }),
  markAsReadOrUnread: async ({ chatId, chatType }: Chat, hasRead: boolean) =>
    truth(await chat.invoke('markAsReadOrUnread', { chatId, hasRead, chatType })),
  stickyOnTop: async ({ chatId, chatType }: Chat, alwaysTop: boolean) =>
    truth(await chat.invoke('stickyOnTop', { chatId, alwaysTop, chatType })),
  enterChatWithType: (chatInfo: ChatInfo): void => chat.tell('enterChatWithType', chatInfo),
  enterOrderChatWithOrderInfo: (order: Record<string, unknown>): void =>
    chat.tell('enterOrderChatWithOrderInfo', order),
  getUnreadMsgCount: async (orderId: string) =>
    or(whole, undefined)(await chat.invoke('getUnreadMsgCount', { orderId })),
  getCurrencyHotChatId: async (currencyName: string) =>
    or(text, undefined)(await chat.invoke('getCurrencyHotChatId', { currencyName })),
  getCurrencyHotChatOfName: async (chatId: string) =>
    or(text, undefined)(await chat.invoke('getCurrencyHotChatOfName', { chatId })),
  gotoSearch: (): void => chat.tell('gotoSearch'),

  // Contacts

  getContractFriendsList: () => ask('getContractFriendsList', CommunityContractUserItem),
  getCustomerRosterList: () => ask('getCustomerRosterList', CommunityContractUserItem),
  getGroupList: () => ask('getGroupList', CommunityContractGroupItem),
  getTopicList: () => ask('getTopicList', CommunityContractGroupItem),
  /** 200 when it was created. */
  createGroupChat: async (roster: readonly CommunityContractUserItem[]) =>
    number(await chat.invoke('createGroupChat', { rosterList: rosterText(roster) })),
  createTopicChat: async (roster: readonly CommunityContractUserItem[]) =>
    number(await chat.invoke('createTopicChat', { rosterList: rosterText(roster) })),
  gotoFriendInfoView(
    userId: string,
    { friendSourceUserUid = '', friendUserAvatarName = '', friendUserNickname = '' } = {},
  ): void {
    chat.tell('gotoFriendInfoView', { userId, friendSourceUserUid, friendUserAvatarName, friendUserNickname })
  },

  // The user's own profile

  getUserType: () => askOfMyself('getUserType'),
  getUserQRUrl: () => askOfMyself('getUserQRUrl'),
  getWhitelistLevel: () => askOfMyself('getWhitelistLevel'),
  async getMedalListJson(): Promise<MedalModel[]> {
    const medals = await chat.invoke<string>('getMedalListJson')
    return medals ? listOf(MedalModel)(JSON.parse(medals)) : []
  },
  updateParleyUserTypeIndex: (userTypeIndex: string): void => chat.tell('updateParleyUserTypeIndex', { userTypeIndex }),

  // Calls, sharing and scanning

  doVoiceCall: (userId: string): void => chat.tell('doVoiceCall', { userId }),
  shareImageToChat(shareImagePath?: string, imageBytes?: Uint8Array): void {
    if (!(device.isIOS ? imageBytes : shareImagePath)) throw new Error('There is no picture to share')
    chat.tell('shareImageToChat', device.isIOS ? { imageBytes } : { shareImagePath })
  },
  shareLinkToChat: (link: object): void => void (device.isIOS && chat.tell('shareLinkToChat', link)),
  parleyShortLink: async (originUrl: string) => text(await chat.invoke('parleyShortLink', { originUrl })),
  scanQrCodeAddFriendOrGroup: (qrcodeUrl: string): void => chat.tell('scanQrCodeAddFriendOrGroup', { qrcodeUrl }),
  scanLoginParley: (scanContent: string): void => chat.tell('scanLoginParley', { scanContent }),

  // Notifications

  getRegisterDeviceToken: async () => text(await chat.invoke('registerDeviceToken')),
  chatNotifyFlag: async () => truth(await chat.invoke('chatMsgNofifyFlag')),
  getPhoneSystemNotifyState: async () => truth(await chat.invoke('getPhoneSystemNotifyState')),
  gotoSetPhoneSystemNotify: (): void => chat.tell('gotoSetPhoneSystemNotify'),

  /** Whether chat messages are announced to the signed-in user. Tells whether the chat server has taken the choice. */
  async setChatNotifyFlag(chatNotifyFlag: boolean): Promise<boolean> {
    const { userInfo } = QVUserInfoManager.sharedInstance
    if (!userInfo) return false
    const server = `https://css.${WorldIpTool.getDomain()}/parley/css/` as const
    const choice = { chatMsgNotifyFlag: chatNotifyFlag ? '1' : '0', qvUserUid: userInfo.userId }
    const reply = await General.ask(server, 'msgNotifySetting', choice, record({ code: text }), {
      contentType: jsonType,
    })
    if (reply?.code !== '000000') return false
    defaultQVCacheManager.saveData('KEY_CHAT_NOTIFY_FLAG', chatNotifyFlag)
    chat.tell('setChatMsgNotifyFlag', { chatNotifyFlag })
    return true
  },
}
