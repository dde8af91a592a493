import { observer } from 'mobx-react-lite'
import { Scroller } from 'qv_common/widgets/QVESmartRefresher'
import { type ComponentType, type ReactNode, useContext } from 'react'

interface SwipeAction {
  title: string
  icon: ComponentType<{ className?: string }>
  className: string
  onTap: () => void
}

interface Props {
  /** Whose row it is, for who hears its buttons. */
  name: string
  actions: readonly SwipeAction[]
  children: ReactNode
}

let open: HTMLElement | undefined
/** Those on their way back, whose movement is nobody's wish to open them. */
const closing = new WeakSet<HTMLElement>()

/** Hides what can be done with the row that was pushed aside last. */
export function closeSwipe(behavior: ScrollBehavior = 'smooth'): void {
  if (!open) return
  closing.add(open)
  open.scrollTo({ left: 0, behavior })
  open = undefined
}

/** A row that a finger pushes aside to show what can be done with it. Only one is open at a time. */
export const SwipeRow = observer(function SwipeRow({ name, actions, children }: Props) {
  const list = useContext(Scroller)
  return (
    <div
      className="flex border-dark04 border-b snap-x snap-mandatory overflow-x-auto overscroll-x-contain [scrollbar-width:none]"
      onPointerDown={({ currentTarget }) => closing.delete(currentTarget)}
      onScroll={({ currentTarget: row }) => {
        if (row.scrollLeft === 0) closing.delete(row)
        else if (row !== open && !closing.has(row)) {
          closeSwipe()
          open = row
          list.current?.addEventListener('scroll', () => closeSwipe(), { once: true })
        }
      }}
    >
      <div className="w-full shrink-0 snap-start">{children}</div>
      <div className="grid w-[69%] shrink-0 snap-end grid-cols-3 text-12 text-label">
        {actions.map(({ title, icon: Icon, className, onTap }) => (
          <button
            key={title}
            type="button"
            aria-label={`${title} ${name}`}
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
  )
})
