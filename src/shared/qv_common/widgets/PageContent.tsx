import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'

interface Props {
  /** Buttons side by side. */
  footer?: ReactNode
  className?: string
  children: ReactNode
}

/** What a page, a form or a sheet holds between its bar and the edge of the screen. */
export const PageContent = observer(({ footer, className = '', children }: Props) => (
  <>
    <div
      className={`flex min-h-0 flex-1 flex-col overflow-y-auto overscroll-contain *:shrink-0 default:px-16 ${footer ? 'default:pb-16' : 'default:pb-[calc(var(--foot)+24px)]'} ${className}`}
    >
      {children}
    </div>
    {footer && (
      <footer className="flex shrink-0 gap-12 px-16 pt-8 pb-[max(16px,var(--foot))] *:h-48 *:w-0 *:flex-1">
        {footer}
      </footer>
    )}
  </>
))
