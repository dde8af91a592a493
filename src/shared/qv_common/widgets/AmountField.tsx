import { ArrowLeftRight, ChevronDown } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { IOSKeyboardAction } from './IOSKeyboardAction'
import { NumberField } from './NumberField'
import type { TextController } from './TextController'

const box = 'flex h-50 w-full min-w-0 items-center gap-8 rounded-3 border border-transparent bg-dark03 px-10 text-14'

const Captioned = observer(({ title, children }: { title?: string; children: ReactNode }) => (
  <div className="min-w-0">
    {title && <div className="mb-4 truncate text-12 text-gray02">{title}</div>}
    {children}
  </div>
))

interface Props {
  controller: TextController
  /** How many fraction digits may be typed; any number of them while that isn't known. */
  decimals?: number
  /** Above the box. It names the field; without one the placeholder does. */
  title?: string
  placeholder?: string
  unit?: string
  onChange?: (text: string) => void
  /** Between the number and its unit: a button that takes all. */
  children?: ReactNode
}

/** A boxed amount with its unit. `AmountInput` keeps one within its limit. */
export const AmountField = observer(function AmountField(props: Props) {
  const { controller, decimals, title, placeholder = title, unit, onChange, children } = props
  return (
    <Captioned title={title}>
      <div className={`${box} focus-within:border-dark06`}>
        <NumberField
          controller={controller}
          decimals={decimals}
          cutsPasted
          placeholder={placeholder}
          aria-label={title ?? placeholder}
          onChange={onChange}
          className="h-full min-w-0 flex-1 scroll-my-12 bg-transparent text-white01 outline-none placeholder:text-dark06"
        />
        {children}
        {unit && <span className="shrink-0 text-white01">{unit}</span>}
        <IOSKeyboardAction controller={controller} tipText={placeholder ?? ''} />
      </div>
    </Captioned>
  )
})

interface ChoiceProps {
  title?: string
  /** The field that it belongs to, for who doesn't see it, where others on the screen have the same title. */
  about?: string
  /** What is chosen. */
  children: string
  /** A tap changes between two; else it opens a choice. */
  isSwitch?: boolean
  onTap: (box: Element) => void
}

/** Looks like the field and lets the user choose. */
export const ChoiceField = observer(({ title, about, children, isSwitch, onTap }: ChoiceProps) => {
  const Icon = isSwitch ? ArrowLeftRight : ChevronDown
  return (
    <Captioned title={title}>
      <button
        type="button"
        aria-label={[about, title, children].filter(Boolean).join(' ')}
        className={`${box} pressed:opacity-60`}
        onClick={({ currentTarget }) => onTap(currentTarget)}
      >
        <span className="min-w-0 flex-1 text-balance text-left text-white01 leading-tight">{children}</span>
        <Icon className="size-16 shrink-0 text-gray02" />
      </button>
    </Captioned>
  )
})
