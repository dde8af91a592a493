import { QVMenuDialog, type QVMenuItem } from 'qv_common/dialog/QVMenuDialog'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { scan } from 'qv_common/utils/scan'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { images } from '../assets/images'
import { localized } from '../common/localized'
import { EnumTypeUtils } from '../utils/EnumTypeUtils'
import { conversations } from './Conversations'
import type { ContractSelectFunction } from './choose/ContactChoice'
import { openAddFriendPage, openChoosePage, openMyIdCard, openSelectPage } from './contactPages'
import { openNetworkConfigPage } from './openPages'

const soon = () => CommonToast.show(localized('敬请期待'))

/** Who serves customers may choose them, too. */
function beginChat(selectFunction: ContractSelectFunction): void {
  const servesCustomers = EnumTypeUtils.checkShiftOperation(conversations().userType, 5)
  void (servesCustomers ? openChoosePage : openSelectPage)({ selectFunction })
}
const mayBegin = (...levels: string[]) => levels.includes(conversations().whitelistLevel)

/** What can be begun from the messages, in the menu's order. */
const options = {
  AddGroup: [
    '发起群聊',
    'icon_user_creat_group_chat.png',
    () => (mayBegin('1', '2') ? beginChat('createGroup') : soon()),
  ],
  AddHotGroup: ['发起热聊', 'icon_user_creat_hot_chat.png', () => (mayBegin('1') ? beginChat('createHot') : soon())],
  AddFriend: ['添加好友', 'icon_user_add_friend.png', openAddFriendPage],
  ScanQCode: ['扫一扫', 'icon_user_scan.png', scan],
  ShareIDCard: ['分享名片', 'icon_user_share_idcard.png', openMyIdCard],
  CheckNetworkConfig: ['线路诊断', 'icon_user_network_line.png', openNetworkConfigPage],
} as const
type Option = keyof typeof options

export async function showMenu(button: Element): Promise<void> {
  const { isLogin } = QVUserInfoManager.sharedInstance
  const items = Object.entries(options)
    .filter(([option]) => option !== 'CheckNetworkConfig' || (isLogin && mayBegin('1')))
    .map(([identify, [title, icon]]): QVMenuItem => ({ identify, title: localized(title), icon: images[icon] }))
  const chosen = await QVMenuDialog.show(items, button)
  if (!chosen) return
  // What was chosen waits above the log-in page.
  if (!QVUserInfoManager.sharedInstance.isLogin) void QVModuleService.pushPage('qv_login', 'LoginPage')
  void options[chosen.identify as Option][2]()
}
