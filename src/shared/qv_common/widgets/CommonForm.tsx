import { observer } from 'mobx-react-lite'
import { type ComponentProps, type FormEvent, type KeyboardEvent, type ReactNode, useRef } from 'react'
import { CommonButton } from './CommonButton'
import { PageContent } from './PageContent'

interface Props extends ComponentProps<typeof PageContent> {
  /** Sends the form. Until it has ended, neither a second tap nor the enter key sends it again. */
  onSubmit: () => Promise<unknown>
}

/** The keyboard's "next" key goes to the next field; in the last one it sends the form. */
function goToNext(event: KeyboardEvent<HTMLFormElement>): void {
  const field = event.target
  if (event.key !== 'Enter' || !(field instanceof HTMLInputElement) || field.enterKeyHint !== 'next') return
  const fields = [...event.currentTarget.querySelectorAll('input')]
  const next = fields[fields.indexOf(field) + 1]
  if (!next) return
  event.preventDefault()
  next.focus()
}

/** The part of a page under its bar: fields, a `SubmitButton` and what goes with them. */
export const CommonForm = observer(function CommonForm({ onSubmit, ...content }: Props) {
  const sending = useRef(false)
  const submit = async (event: FormEvent) => {
    event.preventDefault()
    if (sending.current) return
    sending.current = true
    try {
      await onSubmit()
    } finally {
      sending.current = false
    }
  }
  return (
    <form noValidate className="flex min-h-0 flex-1 flex-col" onKeyDown={goToNext} onSubmit={submit}>
      <PageContent {...content} />
    </form>
  )
})

/** While it is disabled, the enter key sends nothing either. */
export const SubmitButton = observer(({ disabled, children }: { disabled?: boolean; children: ReactNode }) => (
  <CommonButton type="submit" disabled={disabled} className="mt-24 h-48 w-full">
    {children}
  </CommonButton>
))
