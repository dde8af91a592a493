import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { PagedList } from 'qv_common/widgets/PagedList'
import { PagedListView } from 'qv_common/widgets/PagedListView'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { getWireOrders, type QVOtcC2cOrderDetailModel } from '../../calls/fiat'
import { openWireOrderPage } from '../../openPages'
import { wireStatus } from './WireOrder'
import { PlainLine, timeOf } from './WireOrderPage'

const Arrow = images['icon_arrow_right_gray.png']

class WireOrdersState extends PageState {
  readonly list = new PagedList(({ pageIndex, pageSize }) => getWireOrders({ pageIndex, pageSize }), {
    pageSize: 10,
    idOf: ({ id }) => id,
  })
}

/** What the user has bought by wire. */
export const WireOrdersPage = page(
  () => new WireOrdersState(),
  ({ list }) => (
    <main className="flex h-full flex-col bg-dark02">
      <CommonAppBar title={localized('credit_card_recharge.order_records')} useLargeTitle={false} centerTitle />
      <PagedListView list={list} signedOut="noLogin">
        {(order) => <Row key={order.id} order={order} />}
      </PagedListView>
    </main>
  ),
)

const Row = observer(({ order }: { order: QVOtcC2cOrderDetailModel }) => {
  const { name, look } = wireStatus(order)
  const { id, money = '', amount = '' } = order
  return (
    <button
      type="button"
      className="w-full border-dark04 border-b px-16 py-12 text-left text-14 pressed:opacity-60"
      onClick={() => id !== undefined && openWireOrderPage({ orderId: id })}
    >
      <span className="flex items-center pb-4 font-medium text-white01">
        <span className="flex-1">{localized('credit_card_recharge.usd_to_recharge_usdt')}</span>
        <span className={`font-normal ${look}`}>{localized(`credit_card_recharge.${name}`)}</span>
        <Arrow className="size-16 text-gray02" />
      </span>
      <PlainLine label="amount_of_money">{money} USD</PlainLine>
      <PlainLine label="amount">{amount} USDT</PlainLine>
      <PlainLine label="time">{timeOf(order)}</PlainLine>
    </button>
  )
})
