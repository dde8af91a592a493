import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonTabBarView } from 'qv_common/widgets/CommonTabBarView'
import { PagedListView } from 'qv_common/widgets/PagedListView'
import { QVSegmentView } from 'qv_common/widgets/QVSegmentView'
import { TabController } from 'qv_common/widgets/TabController'
import { localized } from '../../assets/localized'
import { getMarkets } from '../../calls/markets'
import { sortByTransAreaToCurrencyList } from '../../model/OtcMarkets'
import { OrderFilters } from './OrderFilters'
import { OrderList } from './OrderList'
import { QVOTCRecordListItem } from './QVOTCRecordListItem'

interface Props {
  /** What the list can be limited to. */
  coins?: readonly string[]
  fiats?: readonly string[]
}

export class OTCOrderHomePageState extends PageState {
  readonly tabs = new TabController()
  coins: readonly string[]
  fiats: readonly string[]

  constructor({ coins = [], fiats = [] }: Props) {
    super()
    this.coins = coins
    this.fiats = fiats
  }

  /** The orders placed, and those on the user's own offers. Another user gets other lists. */
  get lists(): readonly OrderList[] {
    const { session } = QVUserInfoManager.sharedInstance
    return ['0', '1'].map((isMerchant) => new OrderList(isMerchant as '0' | '1', session))
  }

  override initState(): void {
    this.hold(() => this.lists)
    // Back from an order's page its row may tell something else.
    let wasSeen = false
    this.whileVisible(
      () => [this.lists],
      (lists) => {
        for (const { list } of lists) if (wasSeen && list.recordList) void list.renew()
        wasSeen = true
        return undefined
      },
    )
    void this.loadMarkets()
  }

  /** Who opened the page may not have known the markets yet. */
  async loadMarkets({ showLoading = false } = {}): Promise<void> {
    const markets = this.fiats.length ? undefined : await getMarkets({ showLoading, showErrorToast: false })
    if (!markets) return
    const { transPairs, basicCoins, transArea } = markets
    this.coins = [...new Set(transPairs.map(({ currencyType }) => currencyType))]
    this.fiats = sortByTransAreaToCurrencyList(basicCoins, transArea).map(({ showName }) => showName)
  }
}

/** The user's orders: as a customer, and as a merchant. */
export const OTCOrderHomePage = page(
  (props: Props) => new OTCOrderHomePageState(props),
  (page) => {
    const { tabs, lists } = page
    const titles = [localized('home.otc_order'), localized('home.otc_merchant_order')]
    return (
      <main className="flex h-full flex-col bg-dark02 text-white01">
        <CommonAppBar
          title={localized('home.otc_order')}
          titleView={<QVSegmentView tabs={tabs} data={titles} className="h-32" />}
          useLargeTitle={false}
          centerTitle
        />
        <CommonTabBarView tabs={tabs}>
          {lists.map((orders) => (
            <Orders key={orders.isMerchant} page={page} orders={orders} />
          ))}
        </CommonTabBarView>
      </main>
    )
  },
)

interface OrdersProps {
  page: OTCOrderHomePageState
  orders: OrderList
}

const Orders = observer(({ page, orders }: OrdersProps) => (
  <div className="flex h-full flex-col">
    <OrderFilters page={page} orders={orders} />
    <div className="min-h-0 flex-1">
      <PagedListView list={orders.list} signedOut="noLogin">
        {(order) => <QVOTCRecordListItem key={order.id} order={order} />}
      </PagedListView>
    </div>
  </div>
))
