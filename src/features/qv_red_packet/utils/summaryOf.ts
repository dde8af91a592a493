import { localized } from '../common/localized'
import type { RedPacketDetail } from '../model/RedPacketDetail'

/** The line on a packet's state. Only its owner reads of all the money in it. */
export function summaryOf({ redEnvelopeInfo: packet }: RedPacketDetail, isOwner: boolean): string {
  if (!packet || (!packet.toGroupId && !isOwner)) return ''
  const line = (key: Parameters<typeof localized>[0]) =>
    localized(key, Object.fromEntries(Object.entries(packet).map(([name, value]) => [`\${${name}}`, value])))
  const join = (...parts: (string | false)[]) => parts.filter(Boolean).join('，')
  const taken = line('detail_grab_count_tips')
  const money = line('detail_total_amount_tips')
  const all = line('detail_total_count_tips')
  if (packet.toGroupId)
    return (
      {
        '1': join(taken, isOwner && money),
        '0': join(all + (isOwner ? line('detail_total_amount_tips2') : ''), line('detail_grabbed_spend_time')),
        '2': join(line('detail_expired_tips'), taken) + (isOwner ? `\n${money}` : ''),
      }[packet.status] ?? ''
    )
  return (
    {
      '1': join(line('detail_redpacket_total_amount'), line('waiting_for_grab')),
      '0': all + line('detail_total_amount_tips2'),
      '2': join(line('detail_expired_tips'), taken, money),
    }[packet.status] ?? ''
  )
}
