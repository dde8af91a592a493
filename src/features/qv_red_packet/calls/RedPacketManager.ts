import { asText, or, type Read, record, recordsOf, text, textOrEmpty } from 'platform/read'
import { General, type QVNetworkError } from 'qv_common/network/General'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { PLNetwork, type PLNetworkError } from './PLNetwork'

const Order = record({ orderId: text, senderUid: text, grabUid: textOrEmpty })
const Medal = record({ userQVUid: text, labelId: text })
const nothing = () => undefined
const Coupon: Read<Record<string, unknown>> = (value) => {
  const { amount, id } = record({ amount: or(asText, 'null'), id: or(asText, 'null') })(value)
  return { ...(value as object), amount, id }
}

/** What other modules ask for. Neither ever fails. */
export const RedPacketManager = {
  /** Puts on a medal, and tells whether that worked. */
  async requestSetMedal(medal: object): Promise<boolean> {
    return PLNetwork.post(35, 1, Medal(medal), nothing).then(
      () => true,
      (error: PLNetworkError) => {
        CommonToast.show(error.message)
        return false
      },
    )
  },

  /** The coupon in a packet, or why it can't be had. */
  async getCouponByOrder(order: object): Promise<Record<string, unknown>> {
    const { orderId } = Order(order)
    return General.doRequest('coupon', 'getCouponByOrder', { orderId }, recordsOf(Coupon)).then(
      ({ code, data: [coupon] }) => (coupon ? { ...coupon, code } : {}),
      ({ code, message }: QVNetworkError) => ({ code, message }),
    )
  },
}
