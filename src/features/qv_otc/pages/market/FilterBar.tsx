import { observer } from 'mobx-react-lite'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { NumberField } from 'qv_common/widgets/NumberField'
import { TextController } from 'qv_common/widgets/TextController'
import { useState } from 'react'
import { localized } from '../../assets/localized'
import { otcFilter } from '../../stores/QVOtcHomeFilterItem'
import { payWayName, payWaysFor } from '../../stores/QVOtcPayWayStore'
import { ChoiceGrid } from '../../widgets/ChoiceGrid'
import { DropTitle } from '../../widgets/DropPanel'

const panels = ['crypto_amount', 'payment_method', 'more_filter'] as const
type Panel = (typeof panels)[number]

/** Whether a filter is in force, so that its title says so. */
const isSet = (panel: Panel) =>
  ({
    crypto_amount: otcFilter.amount !== '',
    payment_method: otcFilter.payWay !== undefined,
    more_filter: otcFilter.level !== '',
  })[panel]

/** Three titles, each with a panel that opens above the offers. */
export const FilterBar = observer(function FilterBar() {
  const [open, setOpen] = useState<Panel>()
  const close = () => setOpen(undefined)
  return (
    <div className="shrink-0 border-dark04 border-y">
      <div className="flex justify-between px-16">
        {panels.map((panel) => (
          <DropTitle
            key={panel}
            isOpen={panel === open}
            isSet={isSet(panel)}
            onClick={() => setOpen(panel === open ? undefined : panel)}
          >
            {localized(`new.${panel}`)} {panel === 'crypto_amount' && otcFilter.amount}
          </DropTitle>
        ))}
      </div>
      {open && (
        <div className="flex max-h-[50dvh] flex-col gap-12 overflow-y-auto overscroll-contain px-16 pt-8 pb-16">
          {open === 'crypto_amount' && <AmountPanel />}
          {open === 'payment_method' && <PayWayPanel onDone={close} />}
          {open === 'more_filter' && <LevelPanel onDone={close} />}
        </div>
      )}
    </div>
  )
})

const presets = {
  '100': 'new.onehundred',
  '500': 'new.fivehundred',
  '1000': 'new.onethousand',
  '10000': 'new.tenk',
  '100000': 'new.onehundredk',
  '200000': 'new.twohundredk',
} as const

/** The money to trade. What has been confirmed holds until another amount or another fiat takes its place. */
const AmountPanel = observer(function AmountPanel() {
  const [field] = useState(() => new TextController())
  const apply = () => {
    if (Number(field.text)) otcFilter.amount = field.text
  }
  return (
    <form
      className="flex flex-col gap-12"
      onSubmit={(event) => {
        event.preventDefault()
        apply()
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
        options={Object.entries(presets).map(([value, name]) => ({ value, name: localized(name) }))}
        chosen={field.text}
        onChoice={(value) => {
          field.text = value
        }}
      />
      <div className="flex gap-12 *:w-0 *:flex-1">
        <CommonButton
          look="gray"
          onClick={() => {
            field.text = ''
          }}
        >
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

const countries = ['new.allcountries', 'new.chongquo'] as const

const LevelPanel = observer(({ onDone }: { onDone: () => void }) => (
  <>
    {/* The exchange doesn't tell offers apart by country. */}
    <ChoiceGrid
      options={countries.map((value) => ({ value, name: localized(value) }))}
      chosen="new.chongquo"
      onChoice={() => {}}
    />
    <ChoiceGrid
      options={(['', '11', '2'] as const).map((value) => ({ value, name: localized(levels[value]) }))}
      chosen={otcFilter.level}
      onChoice={(level) => {
        otcFilter.level = level
        onDone()
      }}
    />
  </>
))
