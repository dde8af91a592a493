import { NotFound } from 'qv_module_service/NotFound'
import { QVFeatureModule } from 'qv_module_service/QVFeatureModule'

export class QVRedPacket extends QVFeatureModule {
  readonly moduleName = 'qv_red_packet'
  /** Opens a further native screen; start-up sets it. */
  static openRoute?: (route: string, params: string) => void

  /** The "show" ones give a screen, with which a further window starts. */
  override readonly interfaces = {
    moduleCallNewFeatureActivity: (route: string, params: string): void => QVRedPacket.openRoute?.(route, params),
    showRedPacketSend: async (place: object) => {
      const { RedPacketSendScreen } = await import('./page/RedPacketSendScreen')
      return <RedPacketSendScreen {...place} />
    },
    showRedPacketDetail: async ({ detailInfo }: { detailInfo: unknown }) => {
      const { RedPacketDetailScreen } = await import('./page/RedPacketDetailScreen')
      return <RedPacketDetailScreen detail={detailInfo} />
    },
    showCouponRedPacketSend: () => <NotFound name="qv_red_packet.CouponRedPacketSend" />,
  }
}
