import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonImage } from 'qv_common/widgets/CommonImage'
import { CommonTabBarView } from 'qv_common/widgets/CommonTabBarView'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { PagedListView } from 'qv_common/widgets/PagedListView'
import { TabController } from 'qv_common/widgets/TabController'
import { moveByKeys, titleProps, useTitles } from 'qv_common/widgets/tabStrip'
import { useRef } from 'react'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { PLNetwork } from '../../calls/PLNetwork'
import { RedPacketDetail } from '../../model/RedPacketDetail'
import type { RedPacketRecordInfo } from '../../model/records'
import { openDetail } from '../../openPages'
import { ChatRecords } from './ChatRecords'
import { Row } from './Row'

const [ByChance, Person] = [images['icon_ping.png'], images['icon_user_head_local.png']]

interface Props {
  /** Begins with the packets that the user has sent. */
  isSent?: boolean
}

class RedPacketRecordState extends PageState {
  readonly tabs: TabController
  readonly received = new ChatRecords('received')
  readonly sent = new ChatRecords('sent')

  constructor({ isSent }: Props) {
    super()
    this.tabs = new TabController(Number(isSent ?? false))
  }
}

/** The red packets that the user has got and sent in chats. */
export const RedPacketRecordPage = page(
  (props: Props) => new RedPacketRecordState(props),
  ({ tabs, received, sent }) => (
    <main className="flex h-full flex-col bg-dark02">
      <header className="shrink-0 bg-[#c41635] text-[#fadeae]">
        <CommonAppBar useLargeTitle={false} className="bg-transparent text-[#fadeae]!" />
        <Titles tabs={tabs} />
      </header>
      <CommonTabBarView tabs={tabs}>
        <Records records={received} />
        <Records records={sent} />
      </CommonTabBarView>
    </main>
  ),
)

const Titles = observer(function Titles({ tabs }: { tabs: TabController }) {
  const strip = useRef<HTMLDivElement>(null)
  const titles = [localized('my_received'), localized('my_sent')]
  useTitles(strip, tabs, titles)
  return (
    <div ref={strip} role="tablist" className="flex h-46 items-end gap-20 px-16 pb-6" onKeyDown={moveByKeys(tabs)}>
      {titles.map((title, index) => (
        <button
          key={title}
          {...titleProps(tabs, index)}
          className={`min-h-40 font-semibold leading-[1.2] ${index === tabs.index ? 'text-28' : 'text-18'}`}
        >
          {title}
        </button>
      ))}
    </div>
  )
})

async function showDetail({ redEnvelopeId }: RedPacketRecordInfo): Promise<void> {
  const isHere = stillHere()
  try {
    const detail = await PLNetwork.post(8, 12, { redEnvelopeId }, RedPacketDetail)
    if (isHere()) void openDetail({ detail })
  } catch (error) {
    CommonToast.show((error as Error).message)
  }
}

const names: Record<string, Parameters<typeof localized>[0]> = {
  '0': 'normal_redpacket2',
  '1': 'ping_redpacket2',
  '3': 'with_gold_redpacket',
  '4': 'deduction_redpacket',
}

const Records = observer(({ records }: { records: ChatRecords }) => {
  const isSent = records.kind === 'sent'
  const nameOf = ({ type, ownerName }: RedPacketRecordInfo) => {
    if (isSent) return names[type] && localized(names[type])
    return (
      <>
        {ownerName}
        {type === '1' && <ByChance className="size-18 shrink-0 text-red" />}
      </>
    )
  }
  return (
    <PagedListView list={records.list} header={records.list.recordList?.length ? <Summary records={records} /> : null}>
      {(packet) => (
        <Row
          key={packet.redEnvelopeId}
          name={nameOf(packet)}
          amount={`${packet.amount} ${packet.currency}`}
          time={packet.sendTime}
          note={isSent && `${localized('record_grabbed_count_tips')} ${packet.grabCount}/${packet.count}`}
          onTap={() => void showDetail(packet)}
        />
      )}
    </PagedListView>
  )
})

/** Who it is, and what all packets come to. */
const Summary = observer(({ records: { kind, totalAmount, totalCount } }: { records: ChatRecords }) => {
  const { nickName = '', headUrl } = QVUserInfoManager.sharedInstance.user
  const isSent = kind === 'sent'
  return (
    <div className="flex flex-col items-center gap-12 border-dark04 border-b-[5px] px-16 py-20 text-center text-14 text-white01">
      <CommonImage
        src={headUrl}
        className="size-60 rounded-4 object-cover"
        placeholder={
          <span className="grid size-60 place-items-center rounded-4 bg-dark04 text-gray02">
            <Person className="size-30" strokeWidth={1.5} />
          </span>
        }
      />
      <p>
        {nickName}
        {localized(isSent ? 'total_send' : 'total_received')}
      </p>
      <p>
        {localized('convert_into')} <b className="text-35">{totalAmount}</b> BTC
      </p>
      <p>
        {localized(isSent ? 'sent_redpacket' : 'received_redpacket')}
        {totalCount}
        {localized('redpacket_unit')}
      </p>
    </div>
  )
})
