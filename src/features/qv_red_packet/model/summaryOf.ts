import { localized } from '../assets/localized'
import type { RedPacketDetail } from './RedPacketDetail'

const join = (...parts: (string | false)[]) => parts.filter(Boolean).join('，')

/** The line on a packet's state. Only its owner reads of all the money in it. */
export function summaryOf({ redEnvelopeInfo: packet }: RedPacketDetail, isOwner: boolean): string {
  if (!packet || (!packet.toGroupId && !isOwner)) return ''
  const line = (key: Parameters<typeof localized>[0]) =>
    localized(key, Object.fromEntries(Object.entries(packet).map(([name, value]) => [`\${${name}}`, value])))
  const money = line('detail_total_amount_tips')
  const all = line('detail_total_count_tips')
  const allMoney = line('detail_total_amount_tips2')
  const expired = line('detail_expired_tips')
  const states: Record<string, string> = packet.toGroupId
    ? {
        '1': join(line('detail_grab_count_tips'), isOwner && money),
        '0': join(all + (isOwner ? allMoney : ''), line('detail_grabbed_spend_time')),
        '2': join(expired, line('detail_grab_count_tips')) + (isOwner ? `\n${money}` : ''),
      }
    : {
        '1': join(line('detail_redpacket_total_amount'), line('waiting_for_grab')),
        '0': all + allMoney,
        '2': join(expired, line('detail_grabbed_count_tips'), money),
        '3': ['3', '4'].includes(packet.type) ? join(line('detail_redpacket_total_amount'), line('已被对方领取')) : '',
      }
  return states[packet.status] ?? ''
}
