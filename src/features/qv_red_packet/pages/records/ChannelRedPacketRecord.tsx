import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonTabBarView } from 'qv_common/widgets/CommonTabBarView'
import { PagedList } from 'qv_common/widgets/PagedList'
import { PagedListView } from 'qv_common/widgets/PagedListView'
import { QVSegmentView } from 'qv_common/widgets/QVSegmentView'
import { TabController } from 'qv_common/widgets/TabController'
import type { ReactNode } from 'react'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { requestChannelPackets } from '../../calls/channelPackets'
import type { WXRedPacketRecordInfo } from '../../model/records'
import { Row } from './Row'

const ByChance = images['icon_ping.png']

const packetsOf = (method: 'userRecords' | 'redpacklist') =>
  new PagedList((page) => requestChannelPackets(method, page, { showErrorToast: true }), {
    idOf: ({ id }) => id || undefined,
  })

interface Props {
  /** Begins with the packets that the user has sent. */
  isSent?: boolean
}

class ChannelRedPacketRecordState extends PageState {
  readonly tabs: TabController
  readonly received = packetsOf('userRecords')
  readonly sent = packetsOf('redpacklist')

  constructor({ isSent }: Props) {
    super()
    this.tabs = new TabController(Number(isSent ?? false))
  }
}

/** The red packets that were taken by their codes: what the user has got, and what others got from them. */
export const ChannelRedPacketRecord = page(
  (props: Props) => new ChannelRedPacketRecordState(props),
  ({ tabs, received, sent }) => (
    <main className="flex h-full flex-col bg-dark02">
      <CommonAppBar
        title={localized('redpacket_record')}
        useLargeTitle={false}
        centerTitle
        titleView={<QVSegmentView tabs={tabs} data={[localized('my_received'), localized('my_sent')]} />}
      />
      <CommonTabBarView tabs={tabs} className="mt-8 min-h-0 flex-1">
        <PagedListView list={received}>
          {(share) => (
            <PacketRow key={share.id} packet={share} note={noteOf(share)}>
              {share.nickName}
              <ByChance className="size-18 shrink-0 text-red" />
            </PacketRow>
          )}
        </PagedListView>
        <PagedListView list={sent}>
          {(packet) => (
            <PacketRow
              key={packet.id}
              packet={packet}
              note={`${localized('record_grabbed_count_tips')} ${packet.receivedNum}/${packet.num}`}
            >
              {packet.type === '2' && localized('normal_redpacket2')}
              {packet.type === '1' && localized('ping_redpacket2')}
            </PacketRow>
          )}
        </PagedListView>
      </CommonTabBarView>
    </main>
  ),
)

function noteOf({ status }: WXRedPacketRecordInfo): string {
  if (status === '0') return localized('wxrecord_recive_distribution_tips')
  return localized(status === '2' ? 'wxrecord_recive_overTime_tips' : 'wxrecord_recive_success_tips')
}

interface RowProps {
  packet: WXRedPacketRecordInfo
  note: string
  children: ReactNode
}

const PacketRow = observer(({ packet: { amount, currencyName, createTime }, note, children }: RowProps) => (
  <Row
    name={children}
    amount={`${amount} ${currencyName}`}
    time={QVDateUtils.formatTimestamp(createTime ? Number(createTime) : Number.NaN)}
    note={note}
  />
))
