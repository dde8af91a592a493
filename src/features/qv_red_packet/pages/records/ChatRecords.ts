import { observed } from 'platform/PageState'
import { PagedList } from 'qv_common/widgets/PagedList'
import { requestRedPacketRecord } from '../../calls/sentPackets'
import type { RedPacketRecordInfo } from '../../model/records'

/** The packets that the user has got or sent in chats, with what they come to. */
export class ChatRecords {
  totalAmount = '--.-'
  totalCount = '--'
  readonly list: PagedList<RedPacketRecordInfo>

  constructor(readonly kind: 'received' | 'sent') {
    const load = async ({ pageIndex }: { pageIndex: string }) => {
      const reply = await requestRedPacketRecord(kind, pageIndex)
      this.totalAmount = reply.totalAmount
      this.totalCount = reply.totalCount
      return reply.redEnvelopeRecordList
    }
    this.list = new PagedList(load, { idOf: ({ redEnvelopeId }) => redEnvelopeId })
    observed(this)
  }
}
