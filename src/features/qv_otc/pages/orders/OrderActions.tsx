import { observer } from 'mobx-react-lite'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { ask } from '../../actions/alerts'
import { askProofs } from '../../actions/askProofs'
import { localized } from '../../assets/localized'
import { cancelAppeal } from '../../calls/appeals'
import { cancelOrder, confirmPay, confirmReceive, processOrder } from '../../calls/orders'
import { OTCFormatter } from '../../model/OTCFormatter'
import {
  appealing,
  type QVOtcOrderDetail,
  sideOf,
  waitConfirm,
  waitPay,
  waitReceive,
} from '../../model/QVOtcOrderDetail'
import { openAppealDetail, openAppealSubmit } from '../../openPages'
import { ChatButton, ContactButton } from './ContactButtons'
import type { OtcOrderDetailPageState } from './OtcOrderDetailState'

interface Action {
  name: Parameters<typeof localized>[0]
  /** Ends when it is done, or when the user has turned back. */
  run: (order: QVOtcOrderDetail) => Promise<unknown>
  /** Only when the other side is late. */
  waits?: boolean
}

const accept: Action = { name: 'order.orders', run: (order) => processOrder(order, '1') }
const reject: Action = {
  name: 'order.reject',
  run: async (order) =>
    (await ask(
      localized('order.reject_order_hint'),
      localized('order.confirm_rejection'),
      localized('order.think_again'),
    )) && processOrder(order, '2'),
}

const paid: Action = {
  name: 'order.status_wait_confirm',
  run: async (order) => {
    const money = { '${money}': order.money, '${moneyUnit}': order.moneyUnit.toUpperCase() }
    const question = (
      <>
        {localized('order.confirm_pay_hint1')}
        <b className="text-red">{localized('order.confirm_pay_hint2', money)}</b>
        {localized('order.confirm_pay_hint3')}
      </>
    )
    return (await ask(question, localized('order.confirm_pay_money'))) && confirmPay(order)
  },
}

const cancel: Action = {
  name: 'common.dialog_cancel',
  run: async (order) => {
    const isUnpaid = order.status === waitPay && sideOf(order).isMerchant
    const hint = isUnpaid ? 'tips.merchant_cancel_order' : 'order.cancel_order_hint'
    if (!(await ask(localized(hint), localized('order.cancel_order'), localized('order.think_again')))) return false
    if (order.appealId === undefined) {
      CommonToast.show(localized('order.order_info_error'))
      return false
    }
    // Who has paid already proves that it is really them.
    const proofs = order.status === waitPay ? { dynamicCode: '' } : await askProofs('dynamic')
    if (!proofs) return false
    return cancelOrder(order, proofs.dynamicCode)
  },
}

const release: Action = {
  name: 'order.release',
  run: async (order) => {
    const question = (
      <>
        {localized('tips.confirm_receipt_warning_tips_one')}
        <b className="text-red">{localized('tips.confirm_receipt_warning_tips_two')}</b>
        {localized('tips.confirm_receipt_warning_tips_three')}{' '}
        <b className="text-red">
          {order.money}
          {order.moneyUnit}
        </b>
      </>
    )
    if (!(await ask(question, localized('tips.confirm_receipt')))) return false
    const proofs = await askProofs('safe')
    if (!proofs) return false
    return confirmReceive(order, proofs.safePwd)
  },
}

const appeal: Action = { name: 'order.appeal', waits: true, run: ({ id }) => openAppealSubmit({ orderId: String(id) }) }
const seeAppeal: Action = { name: 'order.view_appeal', run: ({ id }) => openAppealDetail({ orderId: String(id) }) }

const endAppeal: Action = {
  name: 'order.cancel_appeal',
  run: async (order) => {
    const hint = sideOf(order).isMerchant ? 'order.appeal_for_client_hint' : 'order.appeal_for_merchant_hint'
    const goesOn = await ask(localized(hint), localized('order.cancel_appeal'), localized('order.think_again'))
    return goesOn && cancelAppeal(order.appealId)
  },
}

/** What the user can do, the main thing last. */
export function actionsOf(order: QVOtcOrderDetail): Action[] {
  const { isMerchant, isPayer, isAppellant } = sideOf(order)
  if (order.status === waitReceive) return isMerchant ? [reject, accept] : []
  if (order.status === waitPay) return isPayer ? [cancel, paid] : isMerchant ? [appeal, release] : [appeal]
  if (order.status === waitConfirm) return [appeal, isPayer ? cancel : release]
  if (order.status === appealing) return [isAppellant ? endAppeal : isPayer ? cancel : release, seeAppeal]
  return []
}

interface Props {
  page: OtcOrderDetailPageState
  order: QVOtcOrderDetail
}

/**
 * The foot of an order's page: ways to the other one, and what the user can do. "Cancel" never stands out: it comes where
 * "Paid" has just been tapped.
 */
export const OrderActions = observer(function OrderActions({ page, order }: Props) {
  return (
    <footer className="flex shrink-0 items-center gap-12 empty:hidden border-dark04 border-t px-16 pt-8 pb-[max(16px,var(--foot))]">
      <ChatButton order={order} />
      <ContactButton order={order} />
      {actionsOf(order).map((action, index, { length }) => (
        <CommonButton
          key={action.name}
          look={length > 1 && index === length - 1 && action !== cancel ? 'theme' : 'gray'}
          className="h-48 w-0 flex-1"
          disabled={page.isBusy || (action.waits && !page.isTimeOut)}
          onClick={() => page.act(() => action.run(order))}
        >
          {action.waits && <Wait page={page} />}
          {localized(action.name)}
        </CommonButton>
      ))}
    </footer>
  )
})

/** How long the other side still has. */
const Wait = observer(({ page }: { page: OtcOrderDetailPageState }) =>
  page.isTimeOut ? undefined : (
    <span className="block text-12">{OTCFormatter.timeLeft(page.remaining, { calm: true })}</span>
  ),
)
