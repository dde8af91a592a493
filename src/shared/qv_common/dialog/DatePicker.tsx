import { WheelPicker, WheelPickerWrapper } from '@ncdai/react-wheel-picker'
import '@ncdai/react-wheel-picker/style.css'
import { autorun } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef } from 'react'
import { images } from '../assets/images'
import { commonLocalized } from '../common/commonLocalized'
import { showQVEActionDialog } from '../navigator/QVNavigator'
import { Adapt } from '../utils/Adapt'
import { CommonSheet, SheetButton } from '../widgets/CommonSheet'
import { type DateBounds, DatePickerModel } from './DatePickerModel'

const Info = images['icon_info_solid.png']

const parts = ['year', 'month', 'day'] as const
type Part = (typeof parts)[number]

const labels: Record<Part, (value: number) => string> = {
  year: (year) => year + commonLocalized('year'),
  month: (month) => commonLocalized(`${month as 1}月`),
  day: (day) => day + commonLocalized('day'),
}

const rowHeight = () => Adapt.px(40)

const Wheel = observer(({ model, part }: { model: DatePickerModel; part: Part }) => (
  <WheelPicker
    value={model[part]}
    options={model[`${part}s`].map((value) => ({ value, label: labels[part](value) }))}
    onValueChange={(value) => model.choose({ [part]: value })}
    optionItemHeight={rowHeight()}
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

/** Takes what stands under the band. A wheel tells by itself only where it has come to rest. */
function takeShown(box: HTMLElement, model: DatePickerModel): void {
  const lists = box.querySelectorAll<HTMLElement>('[data-rwp-highlight-list]')
  const [year, month, day] = [...lists].map((list, index) => {
    const values = model[`${parts[index] ?? 'day'}s`]
    const row = Math.round(-new DOMMatrix(list.style.transform).f / rowHeight())
    return values[Math.min(Math.max(row, 0), values.length - 1)]
  })
  if (year !== model.year || month !== model.month || day !== model.day) model.choose({ year, month, day })
}

/** To a screen reader each wheel is a number that goes up and down. */
function describeWheels(box: HTMLElement | null, model: DatePickerModel, title: string): void {
  for (const [index, wheel] of [...(box?.querySelectorAll('[data-rwp]') ?? [])].entries()) {
    const part = parts[index] ?? 'day'
    wheel.setAttribute('role', 'spinbutton')
    wheel.ariaLabel = title
    wheel.ariaValueNow = String(model[part])
    wheel.ariaValueText = labels[part](model[part])
  }
}

const DateSheet = observer(function DateSheet({ model, title, onDone }: SheetProps) {
  const wheels = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => autorun(() => describeWheels(wheels.current, model, title)), [model, title])
  const confirm = () => {
    if (wheels.current) takeShown(wheels.current, model)
    onDone(model.currentTime)
  }
  return (
    <CommonSheet
      title={title}
      onClose={() => onDone()}
      action={
        <SheetButton className="text-main" onClick={confirm}>
          {commonLocalized('confirm')}
        </SheetButton>
      }
    >
      <p className="flex items-center justify-center gap-6 px-16 text-12 text-gray02">
        <Info className="size-15 shrink-0" />
        {commonLocalized('search_date_scope')}
      </p>
      <div ref={wheels} className="relative">
        {/* A mask of the wheels' own would hide their turned rows on an iPhone. */}
        <WheelPickerWrapper className="px-8 *:mask-none!">
          {parts.map((part) => (
            <Wheel key={part} model={model} part={part} />
          ))}
        </WheelPickerWrapper>
        <i className="pointer-events-none absolute inset-x-0 top-0 h-1/5 bg-linear-to-b from-dark02 to-transparent" />
        <i className="pointer-events-none absolute inset-x-0 bottom-0 h-1/5 bg-linear-to-t from-dark02 to-transparent" />
      </div>
    </CommonSheet>
  )
})

export const DatePicker = {
  /** Ends with the day chosen, or with nothing. */
  showDatePicker: ({ title = '', ...bounds }: DateBounds & { title?: string }) =>
    showQVEActionDialog<Date>('DatePicker', (close) => (
      <DateSheet model={new DatePickerModel(bounds)} title={title} onDone={close} />
    )),
}
