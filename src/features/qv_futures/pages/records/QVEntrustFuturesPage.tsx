import { PageState, page } from 'platform/PageState'
import { CommonTabsPage, type Tab } from 'qv_common/widgets/CommonTabsPage'
import { TabController } from 'qv_common/widgets/TabController'
import { localized } from '../../assets/localized'
import type { RecordSource } from './ContractRecords'
import { QVEntrustAlgoPage, QVEntrustUndonePage } from './OpenOrders'
import { QVEntrustHistoryPage, QVEntrustMarginPage, QVTradeHistoryPage } from './PastRecords'
import { QVBillPage } from './QVBillPage'

class QVEntrustFuturesPageState extends PageState {
  readonly tabs: TabController

  constructor(index: number) {
    super()
    this.tabs = new TabController(index)
  }
}

function tabsOf(source: RecordSource): Tab[] {
  const orders = { name: 'orders', title: localized('历史委托'), page: <QVEntrustHistoryPage {...source} /> }
  const trades = { name: 'trades', page: <QVTradeHistoryPage {...source} /> }
  const bills = { name: 'bills', title: localized('资金流水'), page: <QVBillPage {...source} /> }
  if (source.type !== 1) return [{ ...trades, title: localized('历史仓位') }, orders, bills]
  return [
    { name: 'open', title: localized('当前委托'), page: <QVEntrustUndonePage {...source} /> },
    orders,
    { ...trades, title: localized('历史成交') },
    { name: 'plans', title: localized('计划委托1'), page: <QVEntrustAlgoPage {...source} isPlanOrder /> },
    { name: 'stops', title: localized('止盈止损'), page: <QVEntrustAlgoPage {...source} isPlanOrder={false} /> },
    bills,
    { name: 'margin', title: localized('调整保证金记录'), page: <QVEntrustMarginPage {...source} /> },
  ]
}

/** All that the user has done in the contracts of one back end. */
export const QVEntrustFuturesPage = page(
  ({ tabIndex }: RecordSource & { tabIndex: number }) => new QVEntrustFuturesPageState(tabIndex),
  ({ tabs }, { tabIndex: _, ...source }) => (
    <CommonTabsPage title={localized('合约历史')} tabs={tabs} data={tabsOf(source)} />
  ),
)
