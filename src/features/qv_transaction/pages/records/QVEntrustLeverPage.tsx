import { reaction } from 'mobx'
import { PageState, page } from 'platform/PageState'
import { withLoading } from 'qv_common/network/withLoading'
import { CommonTabsPage, type Tab, tabsOn } from 'qv_common/widgets/CommonTabsPage'
import { FilterButton } from 'qv_common/widgets/FilterButton'
import { QVSegmentView } from 'qv_common/widgets/QVSegmentView'
import { TabController } from 'qv_common/widgets/TabController'
import { localized } from '../../assets/localized'
import { type LeverType, leverTypeText } from '../../model/constant'
import { type OrderRecordsProps, orderRecords, orderTabs } from './orderTabs'
import { QVEntrustBorrowPage, QVEntrustBorrowPageState } from './QVEntrustBorrowPage'
import { QVEntrustRepayPage, QVEntrustRepayPageState } from './QVEntrustRepayPage'

const leverTypes: readonly LeverType[] = ['cross', 'isolated']

interface Props extends OrderRecordsProps {
  /** With `useCustomConfig` the page opens on that tab and that kind of margin. */
  category: QVEntrustLeverPageCategory
  leverType: LeverType
}

/** The records of one kind of margin. They keep their filters while the other kind is shown. */
function recordsOf(leverType: LeverType, props: OrderRecordsProps) {
  const category = leverType === 'cross' ? 'crossLever' : 'lever'
  return {
    ...orderRecords(category, props),
    borrow: new QVEntrustBorrowPageState(category),
    repay: new QVEntrustRepayPageState(category),
  }
}
type Records = ReturnType<typeof recordsOf>
export type QVEntrustLeverPageCategory = keyof Records

const tabsOf = (records: Records): readonly Tab<QVEntrustLeverPageCategory>[] => [
  ...orderTabs(records),
  {
    name: 'borrow',
    title: localized('借款历史'),
    page: <QVEntrustBorrowPage state={records.borrow} />,
    actions: <FilterButton records={records.borrow} />,
  },
  {
    name: 'repay',
    title: localized('还款历史'),
    page: <QVEntrustRepayPage state={records.repay} />,
    actions: <FilterButton records={records.repay} />,
  },
]

export class QVEntrustLeverPageState extends PageState {
  readonly segments: TabController
  readonly tabs: TabController
  private readonly kinds: readonly Records[]

  constructor({ category, leverType, ...props }: Props) {
    super()
    const { useCustomConfig } = props
    this.segments = new TabController(leverTypes.indexOf(useCustomConfig ? leverType : 'isolated'))
    this.kinds = leverTypes.map((type) => recordsOf(type, props))
    this.tabs = tabsOn(this.data, useCustomConfig ? category : 'current')
  }

  override initState(): void {
    this.own(
      reaction(
        () => this.segments.index,
        () => this.reloadShown(),
      ),
    )
  }

  private get records(): Records {
    return this.kinds[this.segments.index] as Records
  }
  get data(): ReturnType<typeof tabsOf> {
    return tabsOf(this.records)
  }

  /** A list that has never been shown loads by itself. */
  private reloadShown(): void {
    const { list } = this.records[this.data[this.tabs.index]?.name ?? 'current']
    if (list.recordList) void withLoading(true, list.onRefresh)
  }
}

/** The user's margin orders, loans and repayments. */
export const QVEntrustLeverPage = page(
  (props: Props) => new QVEntrustLeverPageState(props),
  ({ segments, tabs, data }) => (
    <CommonTabsPage
      title={localized('历史委托')}
      titleView={<QVSegmentView tabs={segments} data={leverTypes.map(leverTypeText)} className="h-32" />}
      tabs={tabs}
      data={data}
    />
  ),
)
