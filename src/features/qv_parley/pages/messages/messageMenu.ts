import { wait } from 'platform/timer'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { QVMenuDialog, type QVMenuItem } from 'qv_common/dialog/QVMenuDialog'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import { withLoading } from 'qv_common/network/withLoading'
import { scan } from 'qv_common/utils/scan'
import { openLogin } from 'qv_common/utils/signedIn'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { openAddFriendPage, openChoosePage, openMyIdCard, openSelectPage } from '../../contactPages'
import { EnumTypeUtils } from '../../model/EnumTypeUtils'
import { openNetworkConfigPage } from '../../openPages'
import { conversations } from '../../stores/Conversations'
import type { ContractSelectFunction } from '../choose/ContactChoice'

/** A tap may come before the engine has told what the user may do. Tells whether they still wait for what it opens. */
async function waitForRights(): Promise<boolean> {
  const { knowsRights, askRights } = conversations()
  if (knowsRights) return true
  const isHere = stillHere()
  // An engine that says nothing keeps nobody from the rest of the menu.
  await withLoading(true, () => Promise.race([askRights(), wait(5000)]))
  return isHere()
}

async function beginChat(selectFunction: ContractSelectFunction, ...levels: string[]): Promise<void> {
  if (!(await waitForRights())) return
  const { whitelistLevel, userType } = conversations()
  if (whitelistLevel === undefined) return CommonToast.show(commonLocalized('network_connect_fail'))
  if (!levels.includes(whitelistLevel)) return CommonToast.show(localized('敬请期待'))
  // Who serves customers may choose them, too.
  const servesCustomers = EnumTypeUtils.checkShiftOperation(userType, 5)
  void (servesCustomers ? openChoosePage : openSelectPage)({ selectFunction })
}

/** What can be begun from the messages, in the menu's order. */
const options = {
  AddGroup: ['发起群聊', 'icon_user_creat_group_chat.png', () => beginChat('createGroup', '1', '2')],
  AddHotGroup: ['发起热聊', 'icon_user_creat_hot_chat.png', () => beginChat('createHot', '1')],
  AddFriend: ['添加好友', 'icon_user_add_friend.png', openAddFriendPage],
  ScanQCode: ['扫一扫', 'icon_user_scan.png', scan],
  ShareIDCard: ['分享名片', 'icon_user_share_idcard.png', openMyIdCard],
  CheckNetworkConfig: ['线路诊断', 'icon_user_network_line.png', openNetworkConfigPage],
} as const
type Option = keyof typeof options

export async function showMenu(button: Element): Promise<void> {
  const { isLogin } = QVUserInfoManager.sharedInstance
  if (isLogin && !(await waitForRights())) return
  const checksLine = isLogin && conversations().whitelistLevel === '1'
  const items = Object.entries(options)
    .filter(([option]) => option !== 'CheckNetworkConfig' || checksLine)
    .map(([identify, [title, icon]]): QVMenuItem => ({ identify, title: localized(title), icon: images[icon] }))
  const chosen = await QVMenuDialog.show(items, button)
  if (!chosen) return
  // What was chosen waits above the log-in page.
  if (!QVUserInfoManager.sharedInstance.isLogin) void openLogin()
  void options[chosen.identify as Option][2]()
}
