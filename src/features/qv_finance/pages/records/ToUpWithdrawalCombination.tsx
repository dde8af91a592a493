import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { usePassedFocus } from 'platform/passFocus'
import { moveMoney } from 'qv_common/network/moveMoney'
import { Attempt } from 'qv_common/utils/Attempt'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { PagedList } from 'qv_common/widgets/PagedList'
import { PagedListView } from 'qv_common/widgets/PagedListView'
import { QVSegmentView } from 'qv_common/widgets/QVSegmentView'
import { TabController } from 'qv_common/widgets/TabController'
import { useRef } from 'react'
import { localized } from '../../assets/localized'
import {
  type MoneyRecord,
  requestMoneyRecords,
  type ToUpWithdrawalType,
  toUpWithdrawalText,
} from '../../calls/moneyRecords'
import { openMoneyDetails } from '../../openPages'
import { BillRow } from '../../widgets/BillRow'
import { statusColour } from './statusColour'

interface Props {
  coin: string
  type: ToUpWithdrawalType
}
const types: ToUpWithdrawalType[] = ['toUp', 'withdrawal']

export class MoneyRecordsState extends PageState {
  readonly list: PagedList<MoneyRecord>
  readonly attempt = new Attempt()

  constructor({ type, coin }: Props) {
    super()
    this.list = new PagedList((page) => requestMoneyRecords(type, coin, page), {
      idOf: ({ id }) => (id === '--' ? undefined : id),
    })
  }

  /** Whatever the answer was, the list says what became of the withdrawal. */
  readonly cancel = ({ id, coin }: MoneyRecord) =>
    this.attempt.run(async () => {
      await moveMoney('coin', 'doCoinCancel', { did: id, coinName: coin })
      await this.list.settled()
    })
}

interface RowProps {
  record: MoneyRecord
  page: MoneyRecordsState
}

/** It stays active while it runs, or it would lose the focus. */
const Cancel = observer(function Cancel({ record, page }: RowProps) {
  const button = useRef<HTMLButtonElement>(null)
  usePassedFocus(button)
  return (
    <CommonButton
      ref={button}
      buttonSize="SMALLER"
      look="gray"
      aria-label={`${localized('取消')} ${record.amount} ${QVDateUtils.formatTimestamp(record.time)}`}
      className="relative z-1 mt-4 w-auto px-12"
      onClick={() => void page.cancel(record)}
    >
      {localized('取消')}
    </CommonButton>
  )
})

const Row = observer(({ record, page }: RowProps) => (
  <BillRow
    title={record.coin}
    time={QVDateUtils.formatTimestamp(record.time)}
    change={record.amount}
    balance={
      record.canCancel ? (
        <Cancel record={record} page={page} />
      ) : (
        <span className={`text-14 ${statusColour(record)}`}>{record.status}</span>
      )
    }
    onTap={() => void openMoneyDetails({ record })}
  />
))

const Records = page(
  (props: Props) => new MoneyRecordsState(props),
  (page) => (
    <PagedListView list={page.list}>{(record) => <Row key={record.id} record={record} page={page} />}</PagedListView>
  ),
)

class CombinationState extends PageState {
  readonly tabs: TabController

  constructor({ type }: Props) {
    super()
    this.tabs = new TabController(types.indexOf(type))
  }
}

/** What came in of a coin, and what went out. */
export const ToUpWithdrawalCombination = page(
  (props: Props) => new CombinationState(props),
  ({ tabs }, { coin }) => (
    <main className="flex h-full flex-col bg-dark02 text-white01">
      <CommonAppBar
        title={localized('财务记录')}
        useLargeTitle={false}
        centerTitle
        titleView={<QVSegmentView tabs={tabs} data={types.map(toUpWithdrawalText)} className="h-32" />}
        actions={<span className="w-48" />}
      />
      <div className="min-h-0 flex-1">
        <Records key={tabs.index} coin={coin} type={types[tabs.index] ?? 'toUp'} />
      </div>
    </main>
  ),
)
