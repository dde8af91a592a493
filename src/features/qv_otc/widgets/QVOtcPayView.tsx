import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { images } from '../assets/images'
import { localized } from '../assets/localized'
import { payWayName, payWayOf } from '../stores/QVOtcPayWayStore'
import type { OrderForm } from './OrderForm'
import { PayWayIcon } from './PayWayIcon'

const Back = images['icon_dialog_back.png']
const Selected = images['icon_selected.png']

interface Props {
  form: OrderForm
}

/** What lies beside the order's form, with the way back to it. */
export const BesideForm = observer(
  ({ form, title, note, children }: Props & { title: string; note?: string; children: ReactNode }) => (
    <>
      <header className="flex min-h-56 shrink-0 items-center gap-4 px-8">
        <button
          type="button"
          aria-label={localized('common.dialog_cancel')}
          className="grid size-48 place-items-center"
          onClick={() => {
            form.beside = undefined
          }}
        >
          <Back className="size-24" />
        </button>
        <div>
          <h2 className="font-medium text-18">{title}</h2>
          {note && <p className="text-gray02">{note}</p>}
        </div>
      </header>
      <div className="flex min-h-0 flex-1 flex-col gap-10 overflow-y-auto overscroll-contain px-16 pb-[calc(var(--foot)+16px)] *:shrink-0">
        {children}
      </div>
    </>
  ),
)

/** The pay ways that the offer takes. */
export const QVOtcPayView = observer(({ form }: Props) => (
  <BesideForm form={form} title={localized('home.confirm_dialog_pay_way')}>
    {form.payWays.map((type) => (
      <button
        key={type}
        type="button"
        aria-pressed={type === form.payWay}
        className="flex h-54 items-center gap-8 rounded-4 bg-dark03 px-10 text-left"
        onClick={() => {
          form.chosenPayWay = type
          form.beside = undefined
        }}
      >
        <PayWayIcon type={type} className="size-20" />
        <span className="min-w-0 flex-1 truncate">{payWayName(payWayOf(type))}</span>
        {type === form.payWay && <Selected className="size-24 text-red" />}
      </button>
    ))}
  </BesideForm>
))
