import { asTextOrEmpty, record, recordsOf } from 'platform/read'
import { isSame } from 'qv_common/utils/isSame'
import { RedPacketRecordInfo } from '../model/records'
import { PLNetwork } from './PLNetwork'

const Records = record({
  /** All of them together, in BTC. */
  totalAmount: asTextOrEmpty,
  totalCount: asTextOrEmpty,
  redEnvelopeRecordList: recordsOf(RedPacketRecordInfo),
})

/** A page of the red packets of chats, the newest first. */
export const requestRedPacketRecord = (kind: 'received' | 'sent', currentPage = '1') =>
  PLNetwork.post(10, 12, { queryType: kind === 'sent' ? '1' : '0', currentPage, pageSize: '20' }, Records, {
    showLoading: false,
  })

/** The packets that the user has sent last; nothing when they can't be known. */
const sentLately = () =>
  requestRedPacketRecord('sent').then(
    ({ redEnvelopeRecordList }) => redEnvelopeRecordList,
    () => undefined,
  )

/** By their ids, what the user has sent last; nothing when that can't be known. */
export async function idsOfSent(): Promise<ReadonlySet<string> | undefined> {
  const packets = await sentLately()
  return packets && new Set(packets.map(({ redEnvelopeId }) => redEnvelopeId))
}

const couponTypes = ['3', '4']

/** A packet that is paid for: its amount and coin, its greeting, and which packets there were before it. */
export interface Sending {
  amount: string
  coin: string
  greeting: string
  before: ReadonlySet<string>
  /** That of a coupon, as the records tell it; money has other types. */
  type?: string
}

/** The packet that was made although its answer is lost; null without one, and nothing when that can't be known. */
export async function findSent({
  amount,
  coin,
  before,
  type,
}: Sending): Promise<RedPacketRecordInfo | null | undefined> {
  const packets = await sentLately()
  const isIt = (packet: RedPacketRecordInfo) =>
    !before.has(packet.redEnvelopeId) &&
    Number(packet.amount) === Number(amount) &&
    isSame(packet.currency, coin) &&
    (type ? packet.type === type : !couponTypes.includes(packet.type))
  return packets && (packets.find(isIt) ?? null)
}
