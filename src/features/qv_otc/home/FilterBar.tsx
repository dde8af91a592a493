import { observer } from 'mobx-react-lite'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { NumberField } from 'qv_common/widgets/NumberField'
import { TextController } from 'qv_common/widgets/TextController'
import { type ReactNode, useState } from 'react'
import { images } from '../assets/images'
import { localized } from '../common/localized'
import { ChoiceGrid } from '../component/ChoiceGrid'
import { payWayName, payWaysFor } from '../store/QVOtcPayWayStore'
import { otcFilter } from './QVOtcHomeFilterItem'

const Down = images['icon_arrow_down.png']
const Up = images['icon_arrow_up_red.png']

const panels = ['crypto_amount', 'payment_method', 'more_filter'] as const
type Panel = (typeof panels)[number]

/** Whether a filter is in force, so that its title says so. */
const isSet = (panel: Panel) =>
  ({
    crypto_amount: otcFilter.amount !== '',
    payment_method: otcFilter.payWay !== undefined,
    more_filter: otcFilter.level !== '',
  })[panel]

/** Three titles, each with a panel under it. */
export const FilterBar = observer(function FilterBar() {
  const [open, setOpen] = useState<Panel>()
  const close = () => setOpen(undefined)
  const views: Record<Panel, ReactNode> = {
    crypto_amount: <AmountPanel onDone={close} />,
    payment_method: <PayWayPanel onDone={close} />,
    more_filter: <LevelPanel onDone={close} />,
  }
  return (
    <div className="relative z-1 shrink-0 border-dark04 border-y">
      <div className="flex h-40 justify-between px-16 text-12">
        {panels.map((panel) => {
          const Arrow = panel === open ? Up : Down
          return (
            <button
              key={panel}
              type="button"
              aria-expanded={panel === open}
              className={`flex items-center gap-4 ${panel === open || isSet(panel) ? 'text-main' : 'text-white02'}`}
              onClick={() => setOpen(panel === open ? undefined : panel)}
            >
              {localized(`new.${panel}`)}
              <Arrow className="size-12" />
            </button>
          )
        })}
      </div>
      {open && (
        <>
          <button
            type="button"
            tabIndex={-1}
            aria-label={localized('common.dialog_cancel')}
            className="absolute inset-x-0 top-full h-800 bg-[rgb(0_0_0/0.5)]"
            onClick={close}
          />
          <div className="absolute inset-x-0 top-full max-h-400 overflow-y-auto bg-dark02 p-16">{views[open]}</div>
        </>
      )}
    </div>
  )
})

const presets = ['100', '500', '1000', '10000', '100000', '200000']

const AmountPanel = observer(function AmountPanel({ onDone }: { onDone: () => void }) {
  const [field] = useState(() => Object.assign(new TextController(), { text: otcFilter.amount }))
  const apply = (amount: string) => {
    otcFilter.amount = amount
    onDone()
  }
  return (
    <form
      className="flex flex-col gap-12"
      onSubmit={(event) => {
        event.preventDefault()
        apply(field.text)
      }}
    >
      <div className="flex h-44 items-center gap-8 rounded-4 bg-dark03 px-12 text-16 text-white01">
        <NumberField
          controller={field}
          decimals={2}
          aria-label={localized('new.please_input_amount')}
          placeholder={localized('new.please_input_amount')}
          className="h-full w-full min-w-0 bg-transparent outline-none placeholder:text-dark06"
        />
        {otcFilter.currency?.showName}
      </div>
      <ChoiceGrid
        options={presets.map((value) => ({ value, name: Number(value).toLocaleString('en') }))}
        chosen={field.text}
        onChoice={(value) => {
          field.text = value
        }}
      />
      <div className="flex gap-12 *:w-0 *:flex-1">
        <CommonButton look="gray" onClick={() => apply('')}>
          {localized('home.filter_reset_button')}
        </CommonButton>
        <CommonButton type="submit">{localized('home.filter_confirm_button')}</CommonButton>
      </div>
    </form>
  )
})

const PayWayPanel = observer(({ onDone }: { onDone: () => void }) => (
  <ChoiceGrid
    options={[
      { value: undefined, name: localized('全部') },
      ...payWaysFor(otcFilter.currency?.showName).map((payWay) => ({
        value: payWay.accountType,
        name: payWayName(payWay),
      })),
    ]}
    chosen={otcFilter.payWay}
    onChoice={(payWay) => {
      otcFilter.payWay = payWay
      onDone()
    }}
  />
))

const levels = { '': 'home.filter_item_all', '11': 'user_home_page.auth_mobile', '2': 'order.auth_level_high' } as const

const LevelPanel = observer(({ onDone }: { onDone: () => void }) => (
  <ChoiceGrid
    options={(['', '11', '2'] as const).map((value) => ({ value, name: localized(levels[value]) }))}
    chosen={otcFilter.level}
    onChoice={(level) => {
      otcFilter.level = level
      onDone()
    }}
  />
))
