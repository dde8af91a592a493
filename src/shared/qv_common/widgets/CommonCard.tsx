import { observer } from 'mobx-react-lite'
import type { ComponentProps, ReactNode } from 'react'

interface Props extends ComponentProps<'section'> {
  title?: string
  /** Buttons side by side; those with labels too long for that stand one under the other. */
  footer?: ReactNode
}

/** What a dialog shows in the middle of the screen. As on a page, `className` is for the part that scrolls. */
export const CommonCard = observer(({ title, footer, className = '', children, ...section }: Props) => (
  <section
    aria-label={title}
    {...section}
    className="flex max-h-[85%] w-300 flex-col overflow-hidden rounded-12 bg-cover bg-dark02 text-14 text-white02"
  >
    {title && <h2 className="shrink-0 px-24 pt-24 text-center font-medium text-18 text-white01">{title}</h2>}
    <div
      className={`flex min-h-0 flex-col overflow-y-auto overscroll-contain *:shrink-0 default:px-24 ${title ? 'default:pt-12' : 'default:pt-24'} ${footer ? '' : 'default:pb-24'} ${className}`}
    >
      {children}
    </div>
    {footer && (
      <footer className="flex shrink-0 flex-wrap gap-12 px-24 pt-20 pb-24 *:min-w-fit *:flex-[1_1_40%]">
        {footer}
      </footer>
    )}
  </section>
))
