import { text } from 'platform/read'
import type { QVCommon } from 'qv_common/QVCommon'
import type { QVKApp } from 'qv_kapp/QVKApp'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { QVRedPacket } from 'qv_red_packet/QVRedPacket'
import type { QvShare } from 'qv_share/QvShare'
import type { QVTransaction } from 'qv_transaction/QVTransaction'
import { ChatInterfaceUtils } from '../calls/ChatInterfaceUtils'
import { balanceOf } from './enterChat'
import { ModuleJumpUtils } from './ModuleJumpUtils'

type Values = Record<string, unknown>

const common = () => QVModuleService.use<QVCommon>('qv_common')

/** A further native screen with a page of the red packets; it gets all that the engine gives. */
const openRoute = (route: string) => (values: Values) =>
  QVModuleService.use<QVRedPacket>('qv_red_packet')?.moduleCallNewFeatureActivity(route, JSON.stringify(values))

/** What the windows of the chat ask of the client. */
const calls: Record<string, (values: Values) => unknown> = {
  statisticsPageStart: ({ viewName }) => common()?.statisticsPageStart(text(viewName)),
  statisticsPageEnd: ({ viewName }) => common()?.statisticsPageEnd(text(viewName)),
  gotoTradePage: ({ currency }) =>
    void QVModuleService.pages<QVTransaction>('qv_transaction')?.TradePage({ currency: text(currency) }),
  callPluginJump: ({ jumpUrl }) => ModuleJumpUtils.open(text(jumpUrl)),
  showQVShare: (values) => QVModuleService.use<QvShare>('qv_share')?.showQVShare(values),
  gotoRedPacketSend: openRoute('RedPacketSend'),
  gotoRedPacketDetail: openRoute('RedPacketDetail'),
  gotoCouponRedPacketSend: openRoute('CouponRedPacketSend'),
  getKappList: () => QVModuleService.use<QVKApp>('qv_kapp')?.getKappList(),
  checkCouponRedPacketStatus: ({ orderId }) => ChatInterfaceUtils.getCouponStatus(text(orderId)),
  openCouponRedPacket: (values) => QVModuleService.invoke('qv_red_packet', 'getCouponByOrder', values),
  getUserAsset: ({ currencyId }) => balanceOf(text(currencyId)),
  getFdUserInfo: ({ fdUserId }) => ChatInterfaceUtils.getFdUserInfo(text(fdUserId)),
  getUserHistory30d: ({ fdUserId }) => ChatInterfaceUtils.getUserHistory30d(text(fdUserId)),
}

export const answerEngine = (values: Values, method: string): unknown => calls[method]?.(values)
