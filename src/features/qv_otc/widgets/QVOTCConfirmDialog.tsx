import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonSwitcher } from 'qv_common/widgets/CommonSwitcher'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { NumberField } from 'qv_common/widgets/NumberField'
import { chooseWallet, walletName } from '../actions/wallet'
import { images } from '../assets/images'
import { localized } from '../assets/localized'
import { OrderForm, type OrderFormProps } from './OrderForm'
import { OrderRow, PayWayRow, ReceiveWayRow } from './OrderPayment'
import { OTCAvatar } from './OTCAvatar'
import { QVOTCChoiceAdView } from './QVOTCChoiceAdView'
import { QVOtcPayView } from './QVOtcPayView'

const Close = images['icon_close.png']

interface Props extends OrderFormProps {
  onDone: (order?: Record<string, string>) => void
}

interface FormProps {
  form: OrderForm
}

/** The sheet in which an order is filled in. It ends with the order's parameters. */
export const QVOTCConfirmDialog = page(
  (props: Props) => new OrderForm(props),
  (form, { onDone }) => (
    <section className="flex max-h-[90%] w-full self-end overflow-hidden rounded-t-12 bg-dark02 text-14 text-white01">
      <div className={`flex w-full transition-transform duration-200 ${form.beside ? '-translate-x-full' : ''}`}>
        <MainView form={form} onDone={onDone} />
        <div className="relative w-full shrink-0" inert={!form.beside}>
          <div className="absolute inset-0 flex flex-col">
            {form.beside === 'payWays' && <QVOtcPayView form={form} />}
            {form.beside === 'ads' && <QVOTCChoiceAdView form={form} />}
          </div>
        </div>
      </div>
    </section>
  ),
)

const MainView = observer(({ form, onDone }: FormProps & Pick<Props, 'onDone'>) => (
  <form
    inert={!!form.beside}
    className="flex w-full shrink-0 flex-col"
    onSubmit={(event) => {
      event.preventDefault()
      if (form.problem) CommonToast.show(form.problem)
      else onDone(form.params)
    }}
  >
    <header className="flex h-48 shrink-0 items-center justify-between px-16">
      <h2 className="font-medium text-18">{titleOf(form)}</h2>
      <button
        type="button"
        aria-label={localized('common.dialog_cancel')}
        className="-mr-12 grid size-48 place-items-center text-gray02"
        onClick={() => onDone()}
      >
        <Close className="size-24" />
      </button>
    </header>
    <div className="flex min-h-0 flex-1 flex-col gap-10 overflow-y-auto overscroll-contain px-16 *:shrink-0">
      <p className="flex items-center gap-10 font-medium">
        <OTCAvatar name={form.ad.nickName} url={form.ad.headUrl} className="size-42 text-18" />
        <span className="truncate">{form.ad.nickName}</span>
      </p>
      {form.sells ? <ReceiveWayRow form={form} /> : <PayWayRow form={form} />}
      <Amount form={form} />
      <PriceAndTotal form={form} />
      {!form.sells && <Wallet form={form} />}
      {form.ad.remark && (
        <p className="wrap-anywhere text-center font-medium">
          {localized('home.service_provider_remind')} {form.ad.remark}
        </p>
      )}
    </div>
    <footer className="shrink-0 px-16 pt-16 pb-[calc(var(--foot)+16px)]">
      <CommonButton
        type="submit"
        disabled={!form.amount.text || form.isLoading}
        className={`h-48 w-full ${form.sells ? 'bg-(--qv_common-greenFill)' : 'bg-(--qv_common-redFill)'}`}
      >
        {localized('home.confirm_dialog_button')}
      </CommonButton>
    </footer>
  </form>
))

/** Who trades at once tops up or withdraws money; who takes an offer buys or sells a coin. */
function titleOf({ sells, ad, props }: OrderForm): string {
  if (!props.channel)
    return `${localized(sells ? 'home.segement_title_sell' : 'home.segement_title_buy')} ${ad.amountUnit}`
  const unit = ad.moneyUnit.toUpperCase() === 'CNY' ? 'RMB' : ad.moneyUnit
  return `${localized(sells ? 'order.withdraw' : 'order.recharge')} ${unit}`
}

const Amount = observer(({ form }: FormProps) => {
  const { amount, isMoney, minLimit, maxLimit, unit } = form
  const label = localized(isMoney ? 'order.amount_money' : 'order.amount')
  const isOutside = amount.text !== '' && (form.isTooLittle || form.isTooMuch)
  return (
    <div>
      <div className="flex h-54 items-center gap-10 rounded-4 border border-transparent bg-dark03 px-10 focus-within:border-dark06">
        <span className="shrink-0 text-gray02">
          {label} ({unit})
        </span>
        <CommonSwitcher aria-label={localized('order.by_amount')} value={!isMoney} onChange={() => form.turn()} />
        <NumberField
          key={String(isMoney)}
          controller={amount}
          decimals={form.decimals}
          aria-label={label}
          placeholder={form.hint}
          className="h-full w-full min-w-0 bg-transparent text-right font-medium text-24 outline-none placeholder:font-normal placeholder:text-12 placeholder:text-dark06"
        />
      </div>
      <div className="flex h-34 items-center gap-8 text-12">
        <span className="mr-auto text-gray02">
          {localized('home.min_max')} ({unit})
        </span>
        <button
          type="button"
          className="relative text-main after:absolute after:-inset-12"
          onClick={() => {
            amount.text = maxLimit
          }}
        >
          {localized('order.total')}
        </button>
        <span className={isOutside ? 'text-red' : 'text-white02'}>
          {minLimit}/{maxLimit}
        </span>
      </div>
    </div>
  )
})

const PriceAndTotal = observer(({ form }: FormProps) => {
  const { ad, isMoney, sells } = form
  const received = isMoney === !sells
  const total = received ? 'order.arrival_account' : isMoney ? 'order.amount' : 'order.total_price'
  return (
    <dl className="divide-y divide-dark04 rounded-4 bg-dark03 px-10 *:flex *:min-h-54 *:items-center *:gap-8">
      <div>
        <dt className="text-gray02">
          {localized('order.price')} ({ad.moneyUnit}/{ad.amountUnit})
        </dt>
        {!!form.props.others?.length && (
          <button
            type="button"
            className="relative text-main after:absolute after:-inset-12"
            onClick={() => {
              form.amount.unfocus()
              form.beside = 'ads'
            }}
          >
            {localized('confirm.choice_extension_ad')}
          </button>
        )}
        <dd className="ml-auto font-medium text-18">{ad.price}</dd>
      </div>
      <div>
        <dt className="text-gray02">
          {localized(total)} ({form.totalUnit})
        </dt>
        <dd className="ml-auto font-medium">{form.total}</dd>
      </div>
    </dl>
  )
})

const Wallet = observer(({ form }: FormProps) => {
  const choose = async () => {
    form.wallet = await chooseWallet(form.wallet)
  }
  return (
    <OrderRow label={localized('shortcut.selected_wallet')} onTap={choose}>
      <span className="truncate">{walletName(form.wallet)}</span>
    </OrderRow>
  )
})
