import { observer } from 'mobx-react-lite'
import type { InputHTMLAttributes } from 'react'
import type { TextController } from './TextController'

/**
 * Makes the text that would stand there what the field takes; nothing refuses it. The key is '' for a deletion, longer
 * or missing for a paste.
 */
export type TextFormat = (typed: string, key?: string) => string | undefined

export interface TextInputProps extends Omit<InputHTMLAttributes<HTMLInputElement>, 'onChange' | 'onInput' | 'value'> {
  controller: TextController
  format?: TextFormat
  /** After typing, never after the page itself has written the text. */
  onChange?: (text: string) => void
}

function keyOf({ inputType, data }: InputEvent): string | undefined {
  return inputType?.startsWith('delete') ? '' : (data ?? undefined)
}

/** An input without looks, bound to its controller. */
export const TextInput = observer(function TextInput({ controller, format, onChange, ...input }: TextInputProps) {
  return (
    <input
      autoComplete="off"
      autoCorrect="off"
      spellCheck={false}
      {...input}
      ref={controller.attach}
      type={controller.obscured ? 'password' : input.type}
      value={controller.text}
      // Unlike a change it also comes when a selected 1 is replaced by a 1.
      onInput={({ currentTarget: target, nativeEvent }) => {
        const typed = target.value
        const formed = format ? format(typed, keyOf(nativeEvent as InputEvent)) : typed
        const text = formed ?? controller.text
        const caret = (target.selectionStart ?? 0) - (typed.length - text.length)
        controller.text = text
        if (formed !== undefined) onChange?.(text)
        // React writes back what differs from the field, and would leave the caret at its end.
        if (typed !== text && controller.text === text) queueMicrotask(() => target.setSelectionRange(caret, caret))
      }}
      // A window that is left takes the focus with it and brings it back: the field itself was not left.
      onFocus={(event) => {
        if (controller.hasFocus) return
        controller.hasFocus = true
        input.onFocus?.(event)
      }}
      onBlur={(event) => {
        if (document.activeElement === event.target) return
        controller.hasFocus = false
        input.onBlur?.(event)
        // What it says moves the page below: a tap that leaves the field must have reached its button by then.
        const field = event.target
        setTimeout(() => field.isConnected && !controller.hasFocus && controller.validate(), 150)
      }}
    />
  )
})
