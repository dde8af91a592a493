import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { CommonTabsPage, type Tab } from 'qv_common/widgets/CommonTabsPage'
import { FilterButton } from 'qv_common/widgets/FilterButton'
import type { SheetFilteredList } from 'qv_common/widgets/FilteredList'
import { PagedListView } from 'qv_common/widgets/PagedListView'
import { QVSegmentView } from 'qv_common/widgets/QVSegmentView'
import { TabController } from 'qv_common/widgets/TabController'
import { localized } from '../../assets/localized'
import { BillRow } from '../../widgets/BillRow'
import {
  type LeverBill,
  type LeverRecordsType,
  leverRecords,
  leverRecordsText,
  leverRecordsTypes,
} from './leverRecords'

const Records = observer(({ records: { list } }: { records: SheetFilteredList<LeverBill> }) => (
  <PagedListView list={list}>
    {({ title, time, change, coin, balance }, index) => (
      <BillRow
        key={index}
        title={title}
        time={time}
        change={change === '--' ? change : change + coin}
        balance={`${localized('余额')} ${balance}`}
      />
    )}
  </PagedListView>
))

interface Props {
  isIsolated: boolean
  type: LeverRecordsType
}

class LeverRecordsState extends PageState {
  readonly segments: TabController
  readonly tabs: TabController
  /** Cross, then isolated. Each keeps its filters while the other is shown. */
  private readonly kinds = [false, true].map((isIsolated) =>
    leverRecordsTypes.map((type) => ({ type, records: leverRecords(isIsolated, type) })),
  )

  constructor({ isIsolated, type }: Props) {
    super()
    this.segments = new TabController(Number(isIsolated))
    this.tabs = new TabController(leverRecordsTypes.indexOf(type))
  }

  get data(): Tab[] {
    const { index } = this.segments
    return (this.kinds[index] ?? []).map(({ type, records }) => ({
      name: `${type} ${index}`,
      title: leverRecordsText(type),
      page: <Records records={records} />,
      actions: <FilterButton records={records} />,
    }))
  }
}

/** The statement of the margin accounts. */
export const LeverRecordsCombination = page(
  (props: Props) => new LeverRecordsState(props),
  ({ segments, tabs, data }) => (
    <CommonTabsPage
      title={localized('杠杆记录')}
      titleView={<QVSegmentView tabs={segments} data={[localized('全仓'), localized('逐仓')]} className="h-32" />}
      tabs={tabs}
      data={data}
      fixed
    />
  ),
)
