import { NumUtil } from 'qv_common/utils/NumUtil'
import { amountFormat } from 'qv_common/widgets/textFormats'
import { localized } from '../common/localized'
import { type CoinInfo, decimalsOf, minUnitString } from '../model/CoinInfo'

export interface Packet {
  type: 'random' | 'fixed'
  /** As typed. */
  amount: string
  count: string
}

const most = 200
const numberOf = (text: string) => (Number(text) ? text : '0')
const countOf = ({ count }: Packet) => (/^\d+$/.test(count) ? Number(count) : 0)
const isWhole = (packet: Packet, coin: CoinInfo) => amountFormat(decimalsOf(coin))(packet.amount) !== undefined
/** The least that all shares together need. */
const least = (packet: Packet, coin: CoinInfo) =>
  NumUtil.multiplyDecStr(minUnitString(coin), packet.type === 'random' ? countOf(packet) : 1).toString()

/** What stands in the way of a red packet, in words; '' for nothing. */
export const RedPacketRule = {
  balance(packet: Packet, coin: CoinInfo): string {
    if (NumUtil.greaterThanDecStr(numberOf(packet.amount), coin.available)) return localized('send_balance_hint')
    if (isWhole(packet, coin)) return ''
    return localized('send_price_unit_hint', {
      '${coinName}': coin.name.toUpperCase(),
      '${minUnitString}': minUnitString(coin),
    })
  },

  count(packet: Packet, coin: CoinInfo): string {
    if (packet.type === 'fixed') return ''
    if (countOf(packet) <= 0) return localized('send_amount_min_hint')
    if (countOf(packet) > most) return localized('send_amount_max_hint', { '${maxAmount}': String(most) })
    return NumUtil.lessThanDecStr(numberOf(packet.amount), least(packet, coin))
      ? localized('send_price_min_hint', { '${minUnitString}': minUnitString(coin) })
      : ''
  },

  validatePacket: (packet: Packet, coin: CoinInfo): boolean =>
    !RedPacketRule.balance(packet, coin) &&
    !RedPacketRule.count(packet, coin) &&
    NumUtil.greaterOrEqualDecStr(numberOf(packet.amount), least(packet, coin)),
}
