import { PageState, page } from 'platform/PageState'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonTabBarView } from 'qv_common/widgets/CommonTabBarView'
import { QVCommonTabBar } from 'qv_common/widgets/QVCommonTabBar'
import { TabController } from 'qv_common/widgets/TabController'
import { localized } from '../../common/localized'
import { QVEntrustHistoryPage, QVEntrustHistoryPageState } from './child_view/QVEntrustHistoryPage'
import { QVEntrustLimitPage, QVEntrustLimitPageState } from './child_view/QVEntrustLimitPage'
import { QVEntrustPlanPage, QVEntrustPlanPageState } from './child_view/QVEntrustPlanPage'
import { FilterButton } from './FilterButton'

interface Props {
  /** The market that the user comes from. */
  currency: string
  exchange: string
  openOnPlan?: boolean
  /** The lists begin with that market's orders alone. */
  useCustomConfig?: boolean
}

class QVEntrustSpotPageState extends PageState {
  readonly tabs: TabController
  readonly limit: QVEntrustLimitPageState
  readonly history = new QVEntrustHistoryPageState('spot')
  readonly plan: QVEntrustPlanPageState

  constructor({ openOnPlan, useCustomConfig, ...pair }: Props) {
    super()
    this.tabs = new TabController(openOnPlan ? 2 : 0)
    this.limit = new QVEntrustLimitPageState('spot', pair, { useCustomConfig })
    this.plan = new QVEntrustPlanPageState('spot', pair, { useCustomConfig })
  }

  /** The records of the chosen tab, if a sheet filters them. */
  get filtered(): QVEntrustHistoryPageState | QVEntrustPlanPageState | undefined {
    return [undefined, this.history, this.plan][this.tabs.index]
  }
}

/** The user's spot orders: open, past and planned ones. */
export const QVEntrustSpotPage = page(
  (props: Props) => new QVEntrustSpotPageState(props),
  (page) => (
    <main className="flex h-full flex-col bg-dark02">
      <CommonAppBar
        title={localized('现货')}
        useLargeTitle={false}
        centerTitle
        actions={<FilterButton records={page.filtered} />}
      />
      <QVCommonTabBar
        tabs={page.tabs}
        data={[localized('当前委托'), localized('历史委托'), localized('计划委托')]}
        fixed
        className="shrink-0 border-dark04 border-b"
      />
      <CommonTabBarView tabs={page.tabs}>
        <QVEntrustLimitPage state={page.limit} />
        <QVEntrustHistoryPage state={page.history} />
        <QVEntrustPlanPage state={page.plan} />
      </CommonTabBarView>
    </main>
  ),
)
