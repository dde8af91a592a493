import { Search } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { ClearButton } from './CommonTextField'
import { TextInput, type TextInputProps } from './TextInput'

const boxStyle =
  'flex h-36 min-w-0 flex-1 items-center gap-8 rounded-4 border border-transparent bg-dark03 pl-12 text-14 font-medium'

interface Props extends TextInputProps {
  /** In place of the magnifying glass. */
  leftView?: ReactNode
  /** With the search key of the keyboard. */
  onSubmitted?: (text: string) => void
  /** Right of the box: a cancel button. */
  children?: ReactNode
}

export const CommonSearchTextField = observer(function CommonSearchTextField(props: Props) {
  const { leftView, onSubmitted, children, className = '', controller, ...input } = props
  return (
    <search className={`flex h-44 items-center ${className}`}>
      <div className={`${boxStyle} focus-within:border-dark06`}>
        {leftView ?? <Search className="size-16 shrink-0 text-gray02" />}
        <TextInput
          maxLength={15}
          enterKeyHint="search"
          aria-label={input.placeholder}
          {...input}
          controller={controller}
          className="h-full w-full min-w-0 bg-transparent text-white01 caret-red outline-none placeholder:text-dark06"
          onKeyDown={(event) => {
            // While a Chinese word is being composed, the key only accepts it.
            if (event.key !== 'Enter' || event.nativeEvent.isComposing) return
            controller.unfocus()
            onSubmitted?.(controller.text)
          }}
        />
        <ClearButton controller={controller} onChange={input.onChange} />
      </div>
      {children}
    </search>
  )
})

/** Looks like the search field and opens the page that has it. */
export const CommonSearchButton = observer(({ hintText, onPressed }: { hintText: string; onPressed: () => void }) => (
  <button type="button" className="flex h-44 w-full items-center" onClick={onPressed}>
    <span className={boxStyle}>
      <Search className="size-16 shrink-0 text-gray02" />
      <span className="truncate text-dark06">{hintText}</span>
    </span>
  </button>
))
