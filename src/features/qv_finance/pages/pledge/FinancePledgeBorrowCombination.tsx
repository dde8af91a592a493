import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { CommonTabsPage, type Tab } from 'qv_common/widgets/CommonTabsPage'
import { PagedList } from 'qv_common/widgets/PagedList'
import { PagedListView } from 'qv_common/widgets/PagedListView'
import { TabController } from 'qv_common/widgets/TabController'
import { localized } from '../../assets/localized'
import { type EPledgeOrderRecord, type PledgeOrderModel, requestPledgeOrderList } from '../../calls/pledge'
import { openPledgeRecords } from '../../openPages'
import { RecordsButton } from '../../widgets/FinanceHeader'
import { FinancePledgeBorrow } from './FinancePledgeBorrow'
import { PledgeOrderItem } from './PledgeOrderItem'

const listOf = (kind: EPledgeOrderRecord) =>
  new PagedList<PledgeOrderModel>((page) => requestPledgeOrderList(kind, page, { showErrorToast: true }), {
    idOf: ({ orderNo }) => orderNo,
    mayShrink: true,
  })

class PledgeBorrowCombinationState extends PageState {
  readonly tabs: TabController
  readonly orders = { borrowing: listOf('borrowing'), completed: listOf('completed') }

  constructor(tabIndex = 0) {
    super()
    this.tabs = new TabController(tabIndex)
  }

  override initState(): void {
    // On the page that covered this one a loan may have been paid back.
    this.whileVisible(
      () => [],
      () => {
        for (const list of Object.values(this.orders)) if (list.recordList) void list.renew()
        return undefined
      },
    )
  }
}

const Orders = observer(({ list, kind }: { list: PagedList<PledgeOrderModel>; kind: EPledgeOrderRecord }) => (
  <PagedListView list={list}>
    {(order) => <PledgeOrderItem key={order.orderNo} order={order} kind={kind} />}
  </PagedListView>
))

/** Loans against a pledge: a new one, those that run, and those that are over. */
export const FinancePledgeBorrowCombination = page(
  ({ tabIndex }: { tabIndex?: number }) => new PledgeBorrowCombinationState(tabIndex),
  ({ tabs, orders }) => {
    const actions = <RecordsButton name={localized('质押记录')} onTap={() => void openPledgeRecords()} />
    const data: Tab[] = [
      {
        name: 'borrow',
        title: localized('新质押借贷'),
        page: <FinancePledgeBorrow tabs={tabs} />,
        actions,
      },
      {
        name: 'borrowRecord',
        title: localized('借款中'),
        page: <Orders list={orders.borrowing} kind="borrowing" />,
        actions,
      },
      {
        name: 'completedRecord',
        title: localized('已完成'),
        page: <Orders list={orders.completed} kind="completed" />,
        actions,
      },
    ]
    return <CommonTabsPage title={localized('质押借贷')} tabs={tabs} data={data} />
  },
)
