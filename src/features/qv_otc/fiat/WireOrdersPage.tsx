import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { listOf } from 'platform/read'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonStatusView } from 'qv_common/widgets/CommonStatusView'
import { PagedList } from 'qv_common/widgets/PagedList'
import { PagedListView } from 'qv_common/widgets/PagedListView'
import { localized } from '../common/localized'
import { openWireOrderPage } from '../openPages'
import { OTCNetworkUtils } from '../utils/OTCNetworkUtils'
import { QVOtcC2cOrderDetailModel, wireStatus } from './WireOrder'
import { timeOf } from './WireOrderPage'

const Orders = listOf(QVOtcC2cOrderDetailModel)

class WireOrdersState extends PageState {
  readonly list = new PagedList(
    ({ pageIndex, pageSize }) => OTCNetworkUtils.ask('getC2cOrderPage', { pageIndex, pageSize }, Orders),
    { pageSize: 10 },
  )
}

/** What the user has bought by wire. */
export const WireOrdersPage = page(
  () => new WireOrdersState(),
  ({ list }) => (
    <main className="flex h-full flex-col bg-dark02">
      <CommonAppBar title={localized('credit_card_recharge.order_records')} useLargeTitle={false} centerTitle />
      {QVUserInfoManager.sharedInstance.isLogin ? (
        <PagedListView list={list}>{(order) => <Row key={order.id} order={order} />}</PagedListView>
      ) : (
        <CommonStatusView status="noLogin" />
      )}
    </main>
  ),
)

const Row = observer(({ order }: { order: QVOtcC2cOrderDetailModel }) => {
  const { name, look } = wireStatus(order)
  return (
    <button
      type="button"
      className="flex w-full flex-col items-start gap-6 border-dark04 border-b px-16 py-14 text-14 text-gray02 active:bg-dark03 active:opacity-100"
      onClick={() => order.id && openWireOrderPage({ orderId: order.id })}
    >
      <span className="flex w-full justify-between font-medium text-white01">
        {localized('credit_card_recharge.usd_to_recharge_usdt')}
        <span className={look}>{localized(name)}</span>
      </span>
      <span className="flex w-full justify-between">
        <span>{order.money} USD</span>
        <span>{order.amount} USDT</span>
      </span>
      <span className="text-12">{timeOf(order.orderTime)}</span>
    </button>
  )
})
