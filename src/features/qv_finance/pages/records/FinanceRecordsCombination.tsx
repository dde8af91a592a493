import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { CommonTabsPage, type Tab, tabsOn } from 'qv_common/widgets/CommonTabsPage'
import { FilterButton } from 'qv_common/widgets/FilterButton'
import type { SheetFilteredList } from 'qv_common/widgets/FilteredList'
import { PagedListView } from 'qv_common/widgets/PagedListView'
import type { TabController } from 'qv_common/widgets/TabController'
import { localized } from '../../assets/localized'
import { BillRow } from '../../widgets/BillRow'
import {
  auditText,
  type BillTab,
  billsOf,
  billText,
  type FinanceRecordsModel,
  financeBills,
  type SpotRecordsType,
  spotBills,
} from './spotBills'

interface RecordsProps {
  records: SheetFilteredList<FinanceRecordsModel>
  isAudit: boolean
}

const Records = observer(({ records: { list }, isAudit }: RecordsProps) => {
  const text = isAudit ? auditText : String
  return (
    <PagedListView list={list}>
      {({ typeDesc, showDate, changeAmount, balance }, index) => (
        <BillRow
          key={index}
          title={typeDesc}
          time={showDate}
          change={text(changeAmount)}
          balance={`${localized('余额')} ${text(balance)}`}
        />
      )}
    </PagedListView>
  )
})

interface Props {
  title: string
  kinds: readonly BillTab[]
  /** The tab that it opens on. */
  type?: BillTab
}

class BillsState extends PageState {
  readonly tabs: TabController
  private readonly records: readonly (readonly [BillTab, SheetFilteredList<FinanceRecordsModel>])[]

  constructor({ kinds, type }: Props) {
    super()
    this.records = kinds.map((kind) => [kind, billsOf(kind)] as const)
    this.tabs = tabsOn(this.data, type)
  }

  get data(): Tab<BillTab>[] {
    return this.records.map(([name, records]) => ({
      name,
      title: billText(name),
      page: <Records records={records} isAudit={name === 'audit'} />,
      actions: name !== 'audit' && <FilterButton records={records} />,
    }))
  }
}

const Bills = page(
  (props: Props) => new BillsState(props),
  ({ tabs, data }, { title }) => <CommonTabsPage title={title} tabs={tabs} data={data} />,
)

/** What came in and went out of the exchange. */
export const FinanceRecordsCombination = observer(() => <Bills title={localized('财务记录')} kinds={financeBills} />)

/** What happened in the spot account. */
export const SpotRecordsCombination = observer(({ type }: { type: SpotRecordsType }) => (
  <Bills title={localized('现货记录')} kinds={spotBills} type={type} />
))
