import { NotFound } from 'qv_module_service/NotFound'
import { QVFeatureModule } from 'qv_module_service/QVFeatureModule'

export class QVRedPacket extends QVFeatureModule {
  readonly moduleName = 'qv_red_packet'
  /** Opens a further native screen; start-up sets it. */
  static openRoute?: (route: string, params: string) => void

  override readonly interfaces = {
    moduleCallNewFeatureActivity: (route: string, params: string): void => QVRedPacket.openRoute?.(route, params),
    showRedPacketSend: () => <NotFound name="qv_red_packet.RedPacketSend" />,
    showRedPacketDetail: () => <NotFound name="qv_red_packet.RedPacketDetail" />,
    showCouponRedPacketSend: () => <NotFound name="qv_red_packet.CouponRedPacketSend" />,
  }
}
