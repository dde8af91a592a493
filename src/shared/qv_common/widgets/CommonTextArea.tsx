import { observer } from 'mobx-react-lite'
import { useId } from 'react'
import type { TextController } from './TextController'

interface Props {
  controller: TextController
  title: string
  placeholder?: string
  /** How many lines stand there at least; it grows with its text. */
  rows?: number
  maxLength?: number
  disabled?: boolean
  readOnly?: boolean
  /** For what is no prose, such as an account. */
  autoCorrect?: 'off'
  autoCapitalize?: 'none'
}

/** A field for several lines, under its title. */
export const CommonTextArea = observer(function CommonTextArea({ controller, title, rows = 3, ...input }: Props) {
  const id = useId()
  return (
    <div>
      <label htmlFor={id} className="flex min-h-40 items-center font-medium text-14 text-gray02">
        {title}
      </label>
      <textarea
        {...input}
        id={id}
        style={{ minHeight: `calc(${rows}lh + 22 * var(--spacing))` }}
        value={controller.text}
        className="field-sizing-content block max-h-200 w-full resize-none scroll-my-48 rounded-4 border border-transparent bg-dark03 p-10 text-16 text-white01 caret-red outline-none placeholder:text-dark06 focus:border-dark06 disabled:text-gray02"
        onChange={({ target }) => {
          controller.text = target.value
        }}
      />
    </div>
  )
})
