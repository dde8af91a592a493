import { PageState, page } from 'platform/PageState'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonTabBarView } from 'qv_common/widgets/CommonTabBarView'
import { QVCommonTabBar } from 'qv_common/widgets/QVCommonTabBar'
import { TabController } from 'qv_common/widgets/TabController'
import { localized } from '../../common/localized'
import type { RecordSource } from './ContractRecords'
import { QVEntrustAlgoPage, QVEntrustUndonePage } from './OpenOrders'
import { QVBillPage, QVEntrustHistoryPage, QVEntrustMarginPage, QVTradeHistoryPage } from './PastRecords'

class EntrustFuturesState extends PageState {
  readonly tabs: TabController

  constructor(index: number) {
    super()
    this.tabs = new TabController(index)
  }
}

const titles = {
  futures: ['当前委托', '历史委托', '历史成交', '计划委托1', '止盈止损', '资金流水', '调整保证金记录'],
  second: ['历史仓位', '历史委托', '资金流水'],
} as const

/** All that the user has done in the contracts of one back end. */
export const QVEntrustFuturesPage = page(
  ({ tabIndex }: RecordSource & { tabIndex: number }) => new EntrustFuturesState(tabIndex),
  ({ tabs }, { tabIndex: _, ...source }) => (
    <main className="flex h-full flex-col bg-dark02">
      <CommonAppBar title={localized('合约历史')} useLargeTitle={false} centerTitle />
      <QVCommonTabBar
        tabs={tabs}
        data={titles[source.type === 1 ? 'futures' : 'second'].map((title) => localized(title))}
        className="shrink-0 border-dark04 border-b"
      />
      {source.type === 1 ? (
        <CommonTabBarView tabs={tabs}>
          <QVEntrustUndonePage {...source} />
          <QVEntrustHistoryPage {...source} />
          <QVTradeHistoryPage {...source} />
          <QVEntrustAlgoPage {...source} isPlanOrder />
          <QVEntrustAlgoPage {...source} isPlanOrder={false} />
          <QVBillPage {...source} />
          <QVEntrustMarginPage {...source} />
        </CommonTabBarView>
      ) : (
        <CommonTabBarView tabs={tabs}>
          <QVTradeHistoryPage {...source} />
          <QVEntrustHistoryPage {...source} />
          <QVBillPage {...source} />
        </CommonTabBarView>
      )}
    </main>
  ),
)
