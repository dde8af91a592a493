import { readJson } from 'platform/json'
import { asText, record } from 'platform/read'
import type { QVCommunity } from 'qv_community/QVCommunity'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { QVRedPacket } from 'qv_red_packet/QVRedPacket'

const KApp = record({ appId: asText })
const community = () => QVModuleService.use<QVCommunity>('qv_community')
const pageLink = (module: string, pageName: string, pageParams: unknown) =>
  `flutter://${module}/navigateToPage?${JSON.stringify({ pageName, pageParams })}`

/** The chat's own forms of links. Each gives the module's link, or nothing where it has opened something itself. */
const forms: [start: string, open: (piece: string, link: string) => string | undefined][] = [
  ['native://tradeCurrency?', (piece) => pageLink('qv_transaction', 'TradePage', JSON.parse(piece))],
  ['flutter://Community/NewsDetail?', (piece) => community()?.showCommunityNewsDetail(piece) as undefined],
  ['flutter://Community/NetworkConfig', () => community()?.showNetworkConfig() as undefined],
  [
    'flutter://Community/NoticeDetail?',
    (piece) => pageLink('qv_notice', 'QVNoticeDetail', record({ item: (value) => value })(readJson(piece)).item),
  ],
  [
    'web://',
    (_, link) => {
      const page = JSON.stringify({ url: link.replaceAll('web://', '') })
      QVModuleService.use<QVRedPacket>('qv_red_packet')?.moduleCallNewFeatureActivity('ShowWebView', page)
      return undefined
    },
  ],
  [
    'flutter://Community/KAppDetail?',
    (piece) => `flutter://qv_kapp/openKApp?${JSON.stringify(KApp(JSON.parse(piece)))}`,
  ],
]

export const ModuleJumpUtils = {
  /** What the module service runs for a link from a chat. */
  transferUrl(link: string): string | undefined {
    const [, open] = forms.find(([start]) => link.startsWith(start)) ?? []
    // A title in it may hold further question marks.
    return open ? open(link.slice(link.indexOf('?') + 1), link) : link
  },

  /** Opens what a link from a chat leads to. */
  open(link: string): void {
    const found = ModuleJumpUtils.transferUrl(link)
    if (found) QVModuleService.invokeByUrl(found)
  },
}
