import { NumUtil } from 'qv_common/utils/NumUtil'
import { amountFormat } from 'qv_common/widgets/textFormats'
import { localized } from '../assets/localized'
import { type CoinInfo, decimalsOf, minUnitString } from './CoinInfo'

export interface PacketInfo {
  /** `random` shares the amount among `count` people. */
  type: 'random' | 'fixed'
  /** As typed. */
  amount: string
  count: string
}
type Coin = Pick<CoinInfo, 'name' | 'available' | 'unitDecimal'>

const most = 200
/** What is no number counts as 0. */
export const numberOf = (text: string): string => (Number(text) ? text : '0')
export const countOf = (text: string): number => (/^\d+$/.test(text) ? Number(text) : 0)

const fits = (packet: PacketInfo, coin: Coin) => amountFormat(decimalsOf(coin))(packet.amount) !== undefined
/** The least that all shares need together. */
const least = ({ type, count }: PacketInfo, coin: Coin) =>
  NumUtil.multiplyDecStr(minUnitString(coin), type === 'random' ? countOf(count) : 1).toString()
const isEnough = (packet: PacketInfo, coin: Coin) =>
  NumUtil.greaterOrEqualDecStr(numberOf(packet.amount), least(packet, coin))
const isCovered = ({ amount }: PacketInfo, { available }: Coin) =>
  !NumUtil.greaterThanDecStr(numberOf(amount), numberOf(available))

/** What stands in the way of a red packet, in words; '' for nothing. */
export const RedPacketRule = {
  tipsValidateRedPacketBalance(packet: PacketInfo, coin: Coin): string {
    if (!isCovered(packet, coin)) return localized('send_balance_hint')
    if (fits(packet, coin)) return ''
    return localized('send_price_unit_hint', {
      '${coinName}': coin.name.toUpperCase(),
      '${minUnitString}': minUnitString(coin),
    })
  },

  /** For a packet that is shared by chance. */
  tipsValidateRedPacketAmount(packet: PacketInfo, coin: Coin): string {
    const count = countOf(packet.count)
    if (count <= 0) return localized('send_amount_min_hint')
    if (count > most) return localized('send_amount_max_hint', { '${maxAmount}': String(most) })
    return isEnough(packet, coin) ? '' : localized('send_price_min_hint', { '${minUnitString}': minUnitString(coin) })
  },

  tipsValidateRedPacketMutiple: (multiple: string): string => (multiple ? '' : localized('send_multiple_empty_hint')),

  validatePacket(packet: PacketInfo, coin: Coin): boolean {
    const count = countOf(packet.count)
    if (packet.type === 'random' && (count <= 0 || count > most)) return false
    return fits(packet, coin) && isEnough(packet, coin) && isCovered(packet, coin)
  },
}
