import { observer } from 'mobx-react-lite'
import { keepFocus } from 'platform/keyboard'
import { type ReactNode, useId, useState } from 'react'
import { images } from '../assets/images'
import { commonLocalized } from '../common/commonLocalized'
import type { CountDown } from './CountDown'
import { NumberField } from './NumberField'
import type { TextController } from './TextController'
import { TextInput, type TextInputProps } from './TextInput'

const Clear = images['icon_clearbutton.png']
const Down = images['icon_arrow_bottom.png']

interface Props extends Omit<TextInputProps, 'title' | 'prefix'> {
  title?: string
  /** Right of the title: a `TextFieldAction`. */
  action?: ReactNode
  /** Before the text: a `PhonePrefix`. */
  prefix?: ReactNode
  /** Gives the field an arrow that folds it up to its title. It starts folded when true. */
  isHiddenInput?: boolean
  /** At the right end: a `CaptchaButton`, a `TextFieldAction`. */
  children?: ReactNode
  /** Makes it a field for an amount with at most so many fraction digits. */
  decimals?: number
  /** The amount may be below 0. */
  isSigned?: boolean
}

/** A field of a form: its title, the box with the text, and a line for what is wrong. */
export const CommonTextField = observer(function CommonTextField(props: Props) {
  const { title, action, prefix, isHiddenInput, children, className = '', decimals, isSigned, ...input } = props
  const { controller } = input
  const [hidden, setHidden] = useState(isHiddenInput ?? false)
  const id = useId()
  const Arrow = images[hidden ? 'icon_arrow_bottom.png' : 'icon_arrow_up.png']
  const field = {
    'aria-label': title || input.placeholder,
    ...input,
    id,
    'aria-invalid': !!controller.tips,
    'aria-describedby': `${id}tips`,
    className:
      'h-full w-full min-w-0 scroll-my-48 bg-transparent px-10 text-16 text-white01 caret-red outline-none placeholder:text-dark06 disabled:text-gray02',
  }
  return (
    <div className={className}>
      {(title || action) && (
        <div className="flex min-h-40 items-center justify-between gap-12 text-14">
          {isHiddenInput === undefined ? (
            <label htmlFor={id} className="line-clamp-3 font-medium text-gray02">
              {title}
            </label>
          ) : (
            <button
              type="button"
              aria-expanded={!hidden}
              className="flex min-h-40 items-center gap-4 text-left font-medium text-gray02"
              onClick={() => setHidden(!hidden)}
            >
              {title}
              <Arrow className="size-16 shrink-0" />
            </button>
          )}
          <span className="-mr-10">{action}</span>
        </div>
      )}
      {!hidden && (
        <>
          <div className="flex h-50 items-center rounded-4 border border-transparent bg-dark03 focus-within:border-dark06 has-aria-invalid:border-red">
            {prefix}
            {decimals === undefined ? (
              <TextInput {...field} />
            ) : (
              <NumberField {...field} decimals={decimals} isSigned={isSigned} />
            )}
            <ClearButton controller={controller} onChange={input.onChange} />
            {controller.secret && <ObscureButton controller={controller} />}
            {children}
          </div>
          <p id={`${id}tips`} role="status" className="text-12 text-red not-empty:pt-6">
            {controller.tips}
          </p>
        </>
      )}
    </div>
  )
})

const toolStyle = 'relative grid h-full w-40 shrink-0 place-items-center text-gray02'

interface ToolProps {
  controller: TextController
  onChange?: (text: string) => void
}

export const ClearButton = observer(({ controller, onChange }: ToolProps) => {
  if (!controller.hasFocus || !controller.text) return
  const clear = () => {
    controller.text = ''
    onChange?.('')
  }
  return (
    <button
      type="button"
      tabIndex={-1}
      aria-label={commonLocalized('clear')}
      className={toolStyle}
      onMouseDown={keepFocus}
      onClick={clear}
    >
      <Clear className="size-18" />
    </button>
  )
})

const ObscureButton = observer(({ controller }: ToolProps) => {
  const Icon = images[controller.obscured ? 'icon_obscure.png' : 'icon_obscure_close.png']
  const turn = () => {
    controller.obscured = !controller.obscured
  }
  return (
    <button
      type="button"
      aria-label={commonLocalized(controller.obscured ? 'show_text' : 'hide_text')}
      className={toolStyle}
      onMouseDown={keepFocus}
      onClick={turn}
    >
      <Icon className="size-20" />
    </button>
  )
})

interface ActionProps {
  /** For an icon. */
  'aria-label'?: string
  onPressed: () => void
  disabled?: boolean
  children: ReactNode
}

/** A word to tap, beside a title or at the end of a box. */
export const TextFieldAction = observer(({ onPressed, ...button }: ActionProps) => (
  <button
    type="button"
    {...button}
    className="min-h-40 shrink-0 whitespace-nowrap px-10 font-medium text-14 text-main disabled:text-gray02"
    onClick={onPressed}
  />
))

/** Asks for a verification code, then shows the seconds until the next may be asked for. */
export const CaptchaButton = observer(({ countDown, disabled, ...action }: ActionProps & { countDown: CountDown }) => {
  const { seconds } = countDown
  return (
    <TextFieldAction {...action} disabled={disabled || seconds !== undefined}>
      {seconds === undefined ? action.children : `${seconds}s`}
    </TextFieldAction>
  )
})

interface PhonePrefixProps {
  countryCode?: string
  /** The flag. */
  children?: ReactNode
  onPressed: () => void
}

/** The country of a phone number, before the number. */
export const PhonePrefix = observer(({ countryCode = '+86', children, onPressed }: PhonePrefixProps) => (
  <button
    type="button"
    className="flex h-full shrink-0 items-center gap-6 pl-10 font-medium text-16 text-white01"
    onClick={onPressed}
  >
    {children && (
      <span className="grid size-20 place-items-center overflow-hidden rounded-10 ring-1 ring-dark04">{children}</span>
    )}
    {countryCode}
    <Down className="size-16 text-gray02" />
    <span className="h-16 w-1 bg-dark05" />
  </button>
))
