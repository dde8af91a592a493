import { or, record, truth } from 'platform/read'
import { settings } from 'platform/settings'
import type { QvLogin } from 'qv_login/QvLogin'
import { hotChat } from 'qv_module_service/links'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { QVParley } from 'qv_parley/QVParley'
import { commonLocalized } from '../common/commonLocalized'
import { QVUserInfoManager } from '../model/QVUserInfoManager'
import { WorldIpTool } from '../network/WorldIpTool'
import { CommonToast } from '../widgets/CommonToast'

const parley = () => QVModuleService.use<QVParley>('qv_parley')

const asWritten = (value: unknown) => (value === undefined ? '' : String(value))

/** What a chat link carries. Only the chat's id, `gid`, is used. */
const ScanJumpModel = record({ isNeedLogin: or(truth, false), gid: asWritten, scheme: asWritten })

/** The part after the first question mark, or all of a text that has none. */
const query = (text: string) => text.slice(text.indexOf('?') + 1)

function openChatLink(link: string): void {
  const inner = decodeURIComponent(query(link))
  // What has been shared from a chat, such as a mini-app, and no chat itself.
  if (inner.startsWith('flutter://Community/')) return void parley()?.openChatLink(inner)
  const { gid } = ScanJumpModel(JSON.parse(query(inner)))
  parley()?.enterChatWithType(hotChat(gid))
}

const isChatLink = (text: string) => {
  const [, host] = /^https?:\/\/([^\s/?#]+)\S/.exec(text) ?? []
  return host === settings.chatLinkHost
}

/** The page that gives whoever opens it a share of a red packet, by the code of its poster. */
export const redPacketPage = (code: string): string => `https://www.${WorldIpTool.getDomain()}/redpacket?rpId=${code}`

export const ScanUtils = {
  /** Hands the text of a scanned code, or the link that opened the client, to the feature that it is meant for. */
  analysis(text: string): void {
    const download = `${settings.chatDownloadPage}?qrcode=`
    if (!QVUserInfoManager.sharedInstance.isLogin) CommonToast.show(commonLocalized('please_sign_in'))
    else if (text.includes(`${download}h5_login`)) parley()?.scanLoginParley(text)
    else if (text.includes('/mobile/app?m=login&qrcode=')) {
      const qrcode = new URLSearchParams(query(text.replace(/#.*/s, ''))).get('qrcode') ?? undefined
      void QVModuleService.pages<QvLogin>('qv_login')?.QVScanLogin({ qrcode })
    } else if (isChatLink(text)) openChatLink(text)
    else if (text.includes(download)) parley()?.scanQrCodeAddFriendOrGroup(text)
    else
      try {
        QVModuleService.invokeByUrl(/^\d+&recommendCode=\w+$/.test(text) ? redPacketPage(text) : text)
      } catch {
        // Not the text itself: a link could make it look like the client's own words.
        CommonToast.show(commonLocalized('link_unknown'))
      }
  },
}
