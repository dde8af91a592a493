import { observer } from 'mobx-react-lite'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { Spinner } from 'qv_common/widgets/CommonStatusView'
import type { ReactNode } from 'react'
import { images } from '../assets/images'
import { localized } from '../assets/localized'
import type { QVOtcUserAccount } from '../model/QVOtcUserAccount'
import { openPaymentListPage, openPayWayListPage } from '../openPages'
import { accountName, payWayName, payWayOf } from '../stores/QVOtcPayWayStore'
import type { OrderForm } from './OrderForm'
import { PayWayIcon } from './PayWayIcon'

const Arrow = images['icon_arrow_right_gray.png']

/** Paid in person, so it says where or with whom. */
const cash = 16

interface RowProps {
  label: string
  onTap: () => void
  children: ReactNode
}

/** A choice in the order's form. */
export const OrderRow = observer(({ label, onTap, children }: RowProps) => (
  <button
    type="button"
    className="flex min-h-54 items-center gap-8 rounded-4 bg-dark03 px-10 py-6 text-left"
    onClick={onTap}
  >
    <span className="mr-auto shrink-0 text-gray02">{label}</span>
    {children}
    <Arrow className="size-16 shrink-0 text-gray02" />
  </button>
))

interface Props {
  form: OrderForm
}

/** With what a purchase is paid. */
export const PayWayRow = observer(({ form }: Props) => {
  const { payWay, ad } = form
  const open = () => {
    form.amount.unfocus()
    form.beside = 'payWays'
  }
  return (
    <OrderRow label={localized('home.confirm_dialog_pay_way')} onTap={open}>
      <PayWayIcon type={payWay} className="size-20" />
      <span className="truncate">
        {payWayName(payWayOf(payWay))}
        {payWay === cash && `-${ad.payWayAddr}`}
      </span>
    </OrderRow>
  )
})

/** Where the money of a sale goes. */
export const ReceiveWayRow = observer(({ form }: Props) => {
  const choose = async () => {
    const { account, accountsAre } = form
    if (accountsAre === 'loading') return
    if (accountsAre === 'failed') await form.loadAccounts(1)
    else if (!account) {
      if (await openPayWayListPage()) await form.loadAccounts()
    } else {
      const [chosen] = (await openPaymentListPage({ type: 'radio', chosen: account.id })) ?? []
      if (chosen) form.chosenAccount = chosen
    }
  }
  return (
    <OrderRow label={localized('home.confirm_dialog_receive_way')} onTap={choose}>
      <Account form={form} />
    </OrderRow>
  )
})

const Account = observer(({ form: { accountsAre, account, payWays } }: Props) => {
  if (accountsAre === 'failed') return <span className="text-red">{localized('order.otc_network_error')}</span>
  if (accountsAre === 'loading') return <Spinner className="size-18 animate-spin text-red" />
  return (
    <span className="min-w-0 text-right">
      {account ? (
        <span className="flex items-center justify-end gap-6">
          <PayWayIcon type={account.type} />
          <span className="truncate">{nameOf(account)}</span>
        </span>
      ) : (
        localized('payment.empty_hint_button')
      )}
      <span className={`block text-12 text-gray02 ${account ? 'truncate' : 'text-balance'}`}>
        {account?.account ?? (
          <>
            {localized('home.merchant_support')}{' '}
            <span className="text-red">
              {payWays.map((type) => payWayName(payWayOf(type))).join(commonLocalized('、'))}
            </span>
          </>
        )}
      </span>
    </span>
  )
})
const nameOf = (account: QVOtcUserAccount) =>
  account.type === cash ? `${accountName(account)}-${account.realName}` : accountName(account)
