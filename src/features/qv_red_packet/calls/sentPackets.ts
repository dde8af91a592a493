import { asTextOrEmpty, record, recordsOf } from 'platform/read'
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

/** The ids of the packets that the user has sent last; nothing when they can't be known. */
export const sentLately = () =>
  requestRedPacketRecord('sent').then(
    ({ redEnvelopeRecordList }) => redEnvelopeRecordList,
    () => undefined,
  )
