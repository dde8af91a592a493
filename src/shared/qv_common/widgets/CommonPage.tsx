import { observer } from 'mobx-react-lite'
import type { ComponentProps } from 'react'
import { CommonAppBar } from './CommonAppBar'
import { CommonForm } from './CommonForm'
import { PageContent } from './PageContent'

type Bar = Omit<ComponentProps<typeof CommonAppBar>, 'className'>

interface Props extends Bar, ComponentProps<typeof PageContent> {
  /** Makes the page a form. Until it has ended, neither a second tap nor the enter key sends it again. */
  onSubmit?: () => Promise<unknown>
}

/**
 * A page: a bar at its top, what scrolls under it, and buttons that stay at its foot. `className` is for the part that
 * scrolls: `gap-8` between the fields of a form, `px-0` for lists as wide as the screen.
 */
export const CommonPage = observer(({ onSubmit, footer, className, children, ...bar }: Props) => {
  const content = { footer, className, children }
  return (
    <main className="flex h-full flex-col bg-dark02 text-white01">
      <CommonAppBar {...bar} />
      {onSubmit ? <CommonForm {...content} onSubmit={onSubmit} /> : <PageContent {...content} />}
    </main>
  )
})
