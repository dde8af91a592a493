import { reaction } from 'mobx'
import { PageState, page } from 'platform/PageState'
import { withLoading } from 'qv_common/network/withLoading'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonTabBarView } from 'qv_common/widgets/CommonTabBarView'
import { QVCommonTabBar } from 'qv_common/widgets/QVCommonTabBar'
import { QVSegmentView } from 'qv_common/widgets/QVSegmentView'
import { TabController } from 'qv_common/widgets/TabController'
import { type LeverType, leverTypeText } from '../../common/constant'
import { localized } from '../../common/localized'
import { QVEntrustBorrowPage, QVEntrustBorrowPageState } from './child_view/QVEntrustBorrowPage'
import { QVEntrustHistoryPage, QVEntrustHistoryPageState } from './child_view/QVEntrustHistoryPage'
import { QVEntrustLimitPage, QVEntrustLimitPageState } from './child_view/QVEntrustLimitPage'
import { QVEntrustPlanPage, QVEntrustPlanPageState } from './child_view/QVEntrustPlanPage'
import { QVEntrustRepayPage, QVEntrustRepayPageState } from './child_view/QVEntrustRepayPage'
import { FilterButton } from './FilterButton'

const titles = {
  current: '当前委托',
  history: '历史委托',
  plan: '计划委托',
  borrow: '借款历史',
  repay: '还款历史',
} as const
export type QVEntrustLeverPageCategory = keyof typeof titles
const categories = Object.keys(titles) as QVEntrustLeverPageCategory[]
const leverTypes: readonly LeverType[] = ['cross', 'isolated']

interface Props {
  /** The market that the user comes from. */
  currency: string
  exchange: string
  category: QVEntrustLeverPageCategory
  leverType: LeverType
  /** Opens on that category and kind of margin, and its order lists begin with that market's orders alone. */
  useCustomConfig?: boolean
}

/** The records of one kind of margin. They keep their filters while the other kind is shown. */
function recordsOf(leverType: LeverType, { currency, exchange, useCustomConfig }: Props) {
  const category = leverType === 'cross' ? 'crossLever' : 'lever'
  const pair = { currency, exchange }
  return {
    current: new QVEntrustLimitPageState(category, pair, { useCustomConfig }),
    history: new QVEntrustHistoryPageState(category),
    plan: new QVEntrustPlanPageState(category, pair, { useCustomConfig }),
    borrow: new QVEntrustBorrowPageState(category),
    repay: new QVEntrustRepayPageState(category),
  }
}

export class QVEntrustLeverPageState extends PageState {
  readonly tabs: TabController
  readonly segments: TabController
  private readonly kinds: readonly ReturnType<typeof recordsOf>[]

  constructor(props: Props) {
    super()
    const { useCustomConfig, category, leverType } = props
    this.tabs = new TabController(useCustomConfig ? categories.indexOf(category) : 0)
    this.segments = new TabController(leverTypes.indexOf(useCustomConfig ? leverType : 'isolated'))
    this.kinds = leverTypes.map((type) => recordsOf(type, props))
  }

  override initState(): void {
    this.own(
      reaction(
        () => this.segments.index,
        () => this.reloadShown(),
      ),
    )
  }

  get records(): ReturnType<typeof recordsOf> {
    return this.kinds[this.segments.index] as ReturnType<typeof recordsOf>
  }

  private get category(): QVEntrustLeverPageCategory {
    return categories[this.tabs.index] ?? 'current'
  }

  /** The records of the chosen tab, if a sheet filters them. */
  get filtered() {
    return this.category === 'current' ? undefined : this.records[this.category]
  }

  /** A list that has never been shown loads by itself. */
  private reloadShown(): void {
    const { list } = this.records[this.category]
    if (list.recordList) void withLoading(true, list.onRefresh)
  }
}

/** The user's margin orders, loans and repayments. */
export const QVEntrustLeverPage = page(
  (props: Props) => new QVEntrustLeverPageState(props),
  ({ tabs, segments, records, filtered }) => (
    <main className="flex h-full flex-col bg-dark02 text-white01">
      <CommonAppBar
        titleView={<QVSegmentView tabs={segments} data={leverTypes.map(leverTypeText)} className="h-32" />}
        useLargeTitle={false}
        centerTitle
        actions={<FilterButton records={filtered} />}
      />
      <QVCommonTabBar
        tabs={tabs}
        data={categories.map((category) => localized(titles[category]))}
        className="shrink-0 border-dark04 border-b px-6"
      />
      <CommonTabBarView tabs={tabs}>
        <QVEntrustLimitPage state={records.current} />
        <QVEntrustHistoryPage state={records.history} />
        <QVEntrustPlanPage state={records.plan} />
        <QVEntrustBorrowPage state={records.borrow} />
        <QVEntrustRepayPage state={records.repay} />
      </CommonTabBarView>
    </main>
  ),
)
