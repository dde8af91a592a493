import { observer } from 'mobx-react-lite'
import type { ComponentProps, ReactNode } from 'react'
import { CommonAppBar } from './CommonAppBar'

interface Props extends ComponentProps<typeof CommonAppBar> {
  children: ReactNode
}

/** A page with a bar at its top and rows below, which scroll. */
export const CommonPage = observer(({ children, ...bar }: Props) => (
  <main className="flex h-full flex-col bg-dark02">
    <CommonAppBar {...bar} />
    <div className="min-h-0 flex-1 overflow-y-auto px-16 pb-[calc(env(safe-area-inset-bottom)+24px)]">{children}</div>
  </main>
))
