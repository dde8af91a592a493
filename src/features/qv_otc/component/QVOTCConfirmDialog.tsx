import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { Spinner } from 'qv_common/widgets/CommonStatusView'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { NumberField } from 'qv_common/widgets/NumberField'
import type { ReactNode } from 'react'
import { images } from '../assets/images'
import { localized } from '../common/localized'
import { payWaysOf, type QVOtcAdItem } from '../model/QVOtcAdItem'
import { accountName, type QVOtcUserAccount } from '../model/QVOtcUserAccount'
import { openPaymentListPage } from '../openPages'
import { payWayName, payWayOf } from '../store/QVOtcPayWayStore'
import { checkOTCTradeConditionPass } from '../utils/QVECheckingUtils'
import { OrderForm, type OrderFormProps } from './OrderForm'
import { OTCAvatar } from './OTCAvatar'
import { PayWayIcon } from './PayWayIcon'

const Close = images['icon_close.png']
const Arrow = images['icon_arrow_right_gray.png']

interface Props extends OrderFormProps {
  onDone: (order?: Record<string, string>) => void
}

/** The sheet in which an order is filled in. It ends with the order's parameters. */
export const QVOTCConfirmDialog = page(
  (props: Props) => new OrderForm(props),
  (form, { others = [], onDone }) => (
    <form
      className="flex max-h-[90dvh] w-full flex-col gap-12 overflow-y-auto rounded-t-12 bg-dark02 px-16 pb-[calc(var(--foot)+16px)] text-14 text-white01"
      onSubmit={(event) => {
        event.preventDefault()
        if (form.problem) CommonToast.show(form.problem)
        else onDone(form.params)
      }}
    >
      <header className="flex h-56 shrink-0 items-center justify-between">
        <h2 className="font-medium text-18">
          {localized(form.sells ? 'home.segement_title_sell' : 'home.segement_title_buy')} {form.ad.amountUnit}
        </h2>
        <button
          type="button"
          aria-label={localized('common.dialog_cancel')}
          className="-mr-12 grid size-48 place-items-center text-gray02"
          onClick={() => onDone()}
        >
          <Close className="size-24" />
        </button>
      </header>
      <Offer form={form} others={others} />
      <Amount form={form} />
      {form.sells ? <Receiving form={form} /> : <Paying form={form} />}
      {form.ad.remark && (
        <p className="text-12 text-gray02">
          {localized('home.service_provider_remind')} {form.ad.remark}
        </p>
      )}
      <CommonButton
        type="submit"
        disabled={!form.amount.text}
        className={`mt-8 h-48 w-full ${form.sells ? 'bg-(--qv_common-greenFill)' : 'bg-(--qv_common-redFill)'}`}
      >
        {localized('home.confirm_dialog_button')}
      </CommonButton>
    </form>
  ),
)

/** Whose offer it is. A tap shows the others that fit. */
const Offer = observer(({ form, others }: { form: OrderForm; others: readonly QVOtcAdItem[] }) => {
  const { ad } = form
  const choose = async () => {
    const items = others.map((identify) => {
      const { id, nickName, price, moneyUnit, minMoney, maxMoney2 } = identify
      const text = `${nickName}  ${price} ${moneyUnit}  (${minMoney} – ${maxMoney2})`
      return { identify: id === ad.id ? ad : identify, text }
    })
    const chosen = await QVActionDialog.show(items, ad)
    if (chosen && chosen !== ad && (await checkOTCTradeConditionPass(chosen))) form.chooseAd(chosen)
  }
  return (
    <button type="button" disabled={others.length < 2} className="flex min-h-32 items-center gap-8" onClick={choose}>
      <OTCAvatar name={ad.nickName} url={ad.headUrl} />
      <span className="truncate">{ad.nickName}</span>
      {others.length > 1 && <Arrow className="size-16 shrink-0 text-gray02" />}
      <span className="ml-auto font-medium text-18">
        {ad.price} <span className="text-12 text-gray02">{ad.moneyUnit}</span>
      </span>
    </button>
  )
})

const Amount = observer(({ form }: { form: OrderForm }) => {
  const { amount, isMoney, minLimit, maxLimit } = form
  const isWrong = amount.text !== '' && form.problem !== '' && !(form.sells && !form.account)
  return (
    <section className="flex flex-col gap-8">
      <div className="flex justify-between text-12">
        <span className="text-gray02">{localized(isMoney ? 'order.amount_money' : 'order.amount')}</span>
        <button
          type="button"
          className="relative text-main after:absolute after:-inset-10"
          onClick={() => form.turn(!isMoney)}
        >
          {localized(isMoney ? 'order.by_amount' : 'order.by_money')}
        </button>
      </div>
      <div className="flex h-50 items-center gap-8 rounded-4 border border-transparent bg-dark03 px-12 focus-within:border-dark06">
        <NumberField
          key={String(isMoney)}
          controller={amount}
          decimals={form.decimals}
          aria-label={localized(isMoney ? 'order.amount_money' : 'order.amount')}
          placeholder={`${minLimit} – ${maxLimit}`}
          className="h-full w-full min-w-0 bg-transparent text-18 outline-none placeholder:text-dark06"
        />
        <span className="text-gray02">{form.unit}</span>
        <button
          type="button"
          className="relative shrink-0 text-main after:absolute after:-inset-10"
          onClick={() => {
            amount.text = maxLimit
          }}
        >
          {localized('order.total')}
        </button>
      </div>
      <div className="flex justify-between text-12">
        <span className={isWrong ? 'text-red' : 'text-gray02'}>
          {localized('home.min_max')} {minLimit} – {maxLimit} {form.unit}
        </span>
        <span className="text-white02">
          ≈ {form.total} {form.totalUnit}
        </span>
      </div>
    </section>
  )
})

const Row = observer(({ label, onTap, children }: { label: string; onTap: () => void; children: ReactNode }) => (
  <button
    type="button"
    className="flex min-h-50 items-center gap-8 rounded-4 bg-dark03 px-12 text-left"
    onClick={onTap}
  >
    <span className="mr-auto shrink-0 text-gray02">{label}</span>
    {children}
    <Arrow className="size-16 shrink-0 text-gray02" />
  </button>
))

const wallets = { '0': 'shortcut.selected_wallet_spot', '1': 'shortcut.selected_wallet_futures' } as const

/** With what a purchase is paid, and where the coins go. */
const Paying = observer(({ form }: { form: OrderForm }) => {
  const choosePayWay = async () => {
    const items = payWaysOf(form.ad).map((identify) => ({ identify, text: payWayName(payWayOf(identify)) }))
    form.payWay = (await QVActionDialog.show(items, form.payWay)) ?? form.payWay
  }
  const chooseWallet = async () => {
    const items = (['0', '1'] as const).map((identify) => ({ identify, text: localized(wallets[identify]) }))
    form.wallet = (await QVActionDialog.show(items, form.wallet)) ?? form.wallet
  }
  return (
    <>
      <Row label={localized('home.confirm_dialog_pay_way')} onTap={choosePayWay}>
        <PayWayIcon type={form.payWay} />
        <span className="truncate">{payWayName(payWayOf(form.payWay))}</span>
      </Row>
      <Row label={localized('shortcut.selected_wallet')} onTap={chooseWallet}>
        <span className="truncate">{localized(wallets[form.wallet])}</span>
      </Row>
    </>
  )
})

/** Where the money of a sale goes. */
const Receiving = observer(({ form }: { form: OrderForm }) => {
  const { accounts, accountsFailed, account } = form
  const choose = async () => {
    if (!accounts || accountsFailed) {
      await form.loadAccounts()
      return
    }
    const taken = accounts.filter(({ type }) => payWaysOf(form.ad).includes(type))
    const items = taken.map((one) => ({ identify: one, text: label(one) }))
    if (!items.length) {
      await openPaymentListPage()
      await form.loadAccounts()
      return
    }
    form.chosenAccount = (await QVActionDialog.show(items, account)) ?? account
  }
  return (
    <Row label={localized('home.confirm_dialog_receive_way')} onTap={choose}>
      {accountsFailed ? (
        <span className="text-red">{localized('order.otc_network_error')}</span>
      ) : !accounts ? (
        <Spinner className="size-18 animate-spin text-red" />
      ) : account ? (
        <>
          <PayWayIcon type={account.type} />
          <span className="truncate">{label(account)}</span>
        </>
      ) : (
        <span className="text-right">
          {localized('payment.empty_hint_button')}
          <span className="block text-12 text-gray02">
            {payWaysOf(form.ad)
              .map((type) => payWayName(payWayOf(type)))
              .join('、')}
          </span>
        </span>
      )}
    </Row>
  )
})
const label = (account: QVOtcUserAccount) => `${accountName(account)} ${account.account}`
