import { QVMenuDialog, type QVMenuItem } from 'qv_common/dialog/QVMenuDialog'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { ScanUtils } from 'qv_common/utils/ScanUtils'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { scanCode } from 'qv_common/widgets/scanCode'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { images } from '../assets/images'
import { localized } from '../common/localized'
import { conversations } from './Conversations'
import { openNetworkConfigPage } from './openPages'

const soon = () => CommonToast.show(localized('敬请期待'))

async function scan(): Promise<void> {
  const text = await scanCode()
  if (text) ScanUtils.analysis(text)
}

/** What can be begun from the messages, in the menu's order. */
const options = {
  AddGroup: ['发起群聊', 'icon_user_creat_group_chat.png', soon],
  AddHotGroup: ['发起热聊', 'icon_user_creat_hot_chat.png', soon],
  AddFriend: ['添加好友', 'icon_user_add_friend.png', soon],
  ScanQCode: ['扫一扫', 'icon_user_scan.png', scan],
  ShareIDCard: ['分享名片', 'icon_user_share_idcard.png', soon],
  CheckNetworkConfig: ['线路诊断', 'icon_user_network_line.png', openNetworkConfigPage],
} as const
type Option = keyof typeof options

export async function showMenu(button: Element): Promise<void> {
  const { whitelistLevel } = conversations()
  const items = Object.entries(options)
    .filter(([option]) => option !== 'CheckNetworkConfig' || whitelistLevel === '1')
    .map(([identify, [title, icon]]): QVMenuItem => ({ identify, title: localized(title), icon: images[icon] }))
  const chosen = await QVMenuDialog.show(items, button)
  if (!chosen) return
  // What was chosen waits above the log-in page.
  if (!QVUserInfoManager.sharedInstance.isLogin) void QVModuleService.pushPage('qv_login', 'LoginPage')
  void options[chosen.identify as Option][2]()
}
