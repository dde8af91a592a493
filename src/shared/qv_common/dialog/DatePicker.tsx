import { WheelPicker, WheelPickerWrapper } from '@ncdai/react-wheel-picker'
import '@ncdai/react-wheel-picker/style.css'
import { autorun } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef } from 'react'
import { images } from '../assets/images'
import { commonLocalized } from '../common/commonLocalized'
import { showQVEActionDialog } from '../navigator/QVNavigator'
import { type DateBounds, DatePickerModel } from './DatePickerModel'

const Info = images['icon_info_solid.png']

const parts = ['year', 'month', 'day'] as const
type Part = (typeof parts)[number]

const labels: Record<Part, (value: number) => string> = {
  year: (year) => year + commonLocalized('year'),
  month: (month) => commonLocalized(`${month as 1}月`),
  day: (day) => day + commonLocalized('day'),
}

const Wheel = observer(({ model, part }: { model: DatePickerModel; part: Part }) => (
  <WheelPicker
    value={model[part]}
    options={model[`${part}s`].map((value) => ({ value, label: labels[part](value) }))}
    onValueChange={(value) => model.choose({ [part]: value })}
    optionItemHeight={40}
    visibleCount={16}
    classNames={{
      optionItem: 'text-gray01 text-18!',
      highlightWrapper: 'border-y border-dark04 bg-dark02 text-white01 data-rwp-focused:border-dark06',
      highlightItem: 'text-18',
    }}
  />
))

interface SheetProps {
  model: DatePickerModel
  title: string
  onDone: (day?: Date) => void
}

/** To a screen reader each wheel is a number that goes up and down. */
function describeWheels(sheet: HTMLElement | null, model: DatePickerModel, title: string): void {
  for (const [index, wheel] of [...(sheet?.querySelectorAll('[data-rwp]') ?? [])].entries()) {
    const part = parts[index] ?? 'day'
    wheel.setAttribute('role', 'spinbutton')
    wheel.ariaLabel = title
    wheel.ariaValueNow = String(model[part])
    wheel.ariaValueText = labels[part](model[part])
  }
}

const DateSheet = observer(function DateSheet({ model, title, onDone }: SheetProps) {
  const sheet = useRef<HTMLElement>(null)
  useLayoutEffect(() => autorun(() => describeWheels(sheet.current, model, title)), [model, title])
  return (
    <section
      ref={sheet}
      aria-label={title}
      className="w-full self-end rounded-t-12 bg-dark02 pb-[env(safe-area-inset-bottom)]"
    >
      <header className="flex h-56 items-center justify-between text-14">
        <button type="button" className="h-full px-16 text-gray02" onClick={() => onDone()}>
          {commonLocalized('cancel')}
        </button>
        <h2 className="font-medium text-17 text-white01">{title}</h2>
        <button type="button" className="h-full px-16 text-main" onClick={() => onDone(model.currentTime)}>
          {commonLocalized('confirm')}
        </button>
      </header>
      <p className="flex items-center justify-center gap-6 px-16 text-12 text-gray02">
        <Info className="size-15 shrink-0" />
        {commonLocalized('search_date_scope')}
      </p>
      <WheelPickerWrapper className="px-24 pb-12">
        {parts.map((part) => (
          <Wheel key={part} model={model} part={part} />
        ))}
      </WheelPickerWrapper>
    </section>
  )
})

export const DatePicker = {
  /** Ends with the day chosen, or with nothing. */
  showDatePicker: ({ title = '', ...bounds }: DateBounds & { title?: string }) =>
    showQVEActionDialog<Date>('DatePicker', (close) => (
      <DateSheet model={new DatePickerModel(bounds)} title={title} onDone={close} />
    )),
}
