import { observer } from 'mobx-react-lite'
import type { ComponentType, ReactNode } from 'react'

interface SwipeAction {
  title: string
  icon: ComponentType<{ className?: string }>
  className: string
  onTap: () => void
}

interface Props {
  actions: readonly SwipeAction[]
  children: ReactNode
}

let open: HTMLElement | undefined

/** Hides what can be done with the row that was pushed aside last. */
export function closeSwipe(): void {
  open?.scrollTo({ left: 0, behavior: 'smooth' })
  open = undefined
}

/** A row that a finger pushes aside to show what can be done with it. Only one is open at a time. */
export const SwipeRow = observer(({ actions, children }: Props) => (
  <div
    className="flex border-dark04 border-b snap-x snap-mandatory overflow-x-auto overscroll-x-contain [scrollbar-width:none]"
    onScroll={({ currentTarget }) => {
      if (currentTarget.scrollLeft === 0 || currentTarget === open) return
      closeSwipe()
      open = currentTarget
    }}
  >
    <div className="w-full shrink-0 snap-start">{children}</div>
    <div className="grid w-[69%] shrink-0 snap-end grid-cols-3 text-12 text-label">
      {actions.map(({ title, icon: Icon, className, onTap }) => (
        <button
          key={title}
          type="button"
          className={`flex flex-col items-center justify-center gap-4 px-4 text-center leading-[1.2] ${className}`}
          onClick={() => {
            closeSwipe()
            onTap()
          }}
        >
          <Icon className="size-24" />
          {title}
        </button>
      ))}
    </div>
  </div>
))
