import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import type { Id } from 'platform/read'
import { copy } from 'qv_common/utils/copy'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonStateView } from 'qv_common/widgets/CommonStateView'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { OTCFormatter } from '../../model/OTCFormatter'
import {
  appealing,
  complete,
  moneyName,
  type QVOtcOrderDetail,
  tradeTypeString,
  waitConfirm,
  waitPay,
} from '../../model/QVOtcOrderDetail'
import { openOrderFactsPage } from '../../openPages'
import { payWayName } from '../../stores/QVOtcPayWayStore'
import { PayWayIcon } from '../../widgets/PayWayIcon'
import { OrderActions } from './OrderActions'
import { OtcOrderDetailPageState } from './OtcOrderDetailState'
import { QVCollectionInfoCard } from './QVCollectionInfoCard'

const Arrow = images['icon_arrow_right_gray.png']
const Down = images['icon_point_arrow_down.png']

interface Props {
  orderId: Id
  close: () => void
}

interface PartProps {
  page: OtcOrderDetailPageState
  order: QVOtcOrderDetail
}

/** What the order is about: coins, or money that a customer of the wallet brings in or takes out. */
function titleOf({ order, side }: OtcOrderDetailPageState): string {
  if (!order || !side) return ''
  if (side.isMerchant || order.orderChannel !== 1) return `${tradeTypeString(order)} ${order.amountUnit}`
  return `${localized(side.isPayer ? 'order.recharge' : 'order.withdraw')} ${moneyName(order)}`
}

/** One order: what it is waiting for, where the money goes, and what the user can do. */
export const OtcOrderDetailPage = page(
  ({ orderId, close }: Props) => new OtcOrderDetailPageState(orderId, close),
  (page) => (
    <main className="flex h-full flex-col bg-dark02 text-14 text-white01">
      <CommonAppBar title={titleOf(page)} useLargeTitle={false} />
      <CommonStateView data={page.order} failed={page.failed} onRetry={page.load} signedOut="noLogin">
        {(order) => (
          <>
            <div className="flex min-h-0 flex-1 flex-col items-center gap-12 overflow-y-auto px-16 pb-16 *:shrink-0">
              <OrderLine page={page} order={order} />
              <Amount page={page} order={order} />
              <Down className="-my-4 size-16 text-gray02" />
              <Payee page={page} order={order} />
              <Reminder page={page} order={order} />
            </div>
            <OrderActions page={page} order={order} />
          </>
        )}
      </CommonStateView>
    </main>
  ),
)

/** Which order it is, and where it stands. A tap shows all about it. */
const OrderLine = observer(({ page, order }: PartProps) => {
  const { other, account, payWay, texts } = page
  const isStrong = order.status === complete || order.status === appealing
  return (
    <button
      type="button"
      className="flex w-full items-center justify-between gap-12 py-8 text-left"
      onClick={() => openOrderFactsPage({ order, other, account, payWay, status: texts.title })}
    >
      <span className="min-w-0">
        <span className="text-gray02">
          {localized('home.segement_title_order')}：{order.id}
        </span>
        <span className={`mt-4 block truncate font-medium text-20 ${isStrong ? 'text-main' : ''}`}>{texts.title}</span>
      </span>
      <Arrow className="size-20 shrink-0 text-gray02" />
    </button>
  )
})

const Amount = observer(({ page, order }: PartProps) => {
  const { payWay, buyerName } = page
  return (
    <section className="flex w-full flex-col gap-12 rounded-8 bg-dark03 p-16">
      <header className="flex min-h-30 items-center justify-between gap-12 text-gray02">
        <h2 className="min-w-0 break-words">
          {payWay ? payWayName(payWay) : localized('order.transfer_amount')}
          {buyerName}
        </h2>
        <PayWayIcon type={payWay?.accountType} className="size-30" />
      </header>
      <div className="flex items-center gap-10">
        <span className="rounded-2 border border-dark05 px-6 py-2 text-12 text-gray02">{moneyName(order)}</span>
        <button
          type="button"
          className="relative min-w-0 break-words text-left font-bold text-24 after:absolute after:-inset-8"
          onClick={() => copy(order.money, localized('order.copy_complete_money'))}
        >
          {order.money}
        </button>
      </div>
    </section>
  )
})

/** By itself, since it may change ten times a second. */
const Payee = observer(({ page, order }: PartProps) => (
  <div className="w-full">
    <QVCollectionInfoCard
      order={order}
      account={page.account}
      payWay={page.payWay}
      lacksAccount={page.lacksAccount}
      remaining={page.remaining}
    />
  </div>
))

const Reminder = observer(({ page, order }: PartProps) => {
  const { hint, contact } = page.texts
  const counts = order.status === waitPay || order.status === waitConfirm
  return (
    <>
      <p className="text-pretty text-center text-gray02">{hint}</p>
      {counts && <CountDown page={page} />}
      {contact && <p className="rounded-4 bg-dark03 px-12 py-8 text-center text-gray02">{contact}</p>}
    </>
  )
})

const CountDown = observer(({ page }: { page: OtcOrderDetailPageState }) => (
  <span role="timer" className="font-bold text-24">
    {page.isTimeOut ? '—' : OTCFormatter.timeLeft(page.remaining)}
  </span>
))
