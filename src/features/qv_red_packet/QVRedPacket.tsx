import { signedIn } from 'qv_common/utils/signedIn'
import { fromLinks, QVFeatureModule } from 'qv_module_service/QVFeatureModule'

const manager = async () => (await import('./calls/RedPacketManager')).RedPacketManager

export class QVRedPacket extends QVFeatureModule {
  readonly moduleName = 'qv_red_packet'
  /** Opens a further native screen; start-up sets it. */
  static newActivityHook?: (route: string, params: string) => void

  /** The "show" ones give a screen, with which a further window starts. */
  override readonly interfaces = {
    moduleCallNewFeatureActivity: (route: string, params: string): void => QVRedPacket.newActivityHook?.(route, params),
    showChannelRedPacketSend: async () => {
      const { ChannelRedPacketSend } = await import('./pages/send/ChannelRedPacketSend')
      return <ChannelRedPacketSend />
    },
    showRedPacketSend: async (place: object) => {
      const { RedPacketSendScreen } = await import('./pages/send/RedPacketSendScreen')
      return <RedPacketSendScreen {...place} />
    },
    showRedPacketDetail: async ({ detailInfo }: { detailInfo: unknown }) => {
      const { RedPacketDetailScreen } = await import('./pages/detail/RedPacketDetailScreen')
      return <RedPacketDetailScreen detail={detailInfo} />
    },
    showCouponRedPacketSend: async (place: object) => {
      const { CouponRedPacketSend } = await import('./pages/send/CouponRedPacketSend')
      return <CouponRedPacketSend {...place} />
    },
    getCouponByOrder: async (order: object) => (await manager()).getCouponByOrder(order),
    requestSetMedal: async (medal: object) => (await manager()).requestSetMedal(medal),
    /** The signed-in user as the native chat describes them. */
    getParleyUserInfo: async () => (await import('./calls/chatSdk')).UserInfoUtils.getUserInfo(),
  }

  override readonly pages = {
    /** The exchange's function list leads here. */
    channelRedPacketSend: fromLinks(signedIn(async () => (await import('./openPages')).openChannelRedPacketSend())),
  }
}
