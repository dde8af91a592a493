import { useDrag } from '@use-gesture/react'
import { observer } from 'mobx-react-lite'
import { createContext, type ReactNode, type RefObject, useRef, useState } from 'react'
import { LastRefresh } from './LastRefresh'
import { LoadingFooter } from './LoadingFooter'
import { LoadingHeader, type RefreshState } from './LoadingHeader'

/** The box that scrolls, for the windowed rows inside it. */
export const Scroller = createContext<RefObject<HTMLDivElement | null>>({ current: null })

/** How far the content must come down to refresh, and where it waits meanwhile. */
const height = 60
const wait = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds))

interface Props {
  /** Both end when the answer is there, with `false` after a failure. */
  onRefresh?: () => Promise<unknown>
  onLoading?: () => Promise<unknown>
  /** Whether a next page may exist. Without it the list has no pages. */
  hasMore?: boolean
  className?: string
  children: ReactNode
}

/** A scrolling box that is pulled down to refresh, and that loads more when its end comes near. */
export const QVESmartRefresher = observer(function QVESmartRefresher(props: Props) {
  const { onRefresh, onLoading, hasMore, className = 'h-full', children } = props
  const scroller = useRef<HTMLDivElement>(null)
  const content = useRef<HTMLDivElement>(null)
  const [state, setState] = useState<RefreshState>('idle')

  const moveTo = (y: number, smoothly: boolean) => {
    const style = content.current?.style
    if (!style) return
    style.transition = smoothly ? 'transform 250ms cubic-bezier(0.2, 0.8, 0.2, 1)' : ''
    style.transform = y ? `translateY(${y}px)` : ''
    style.setProperty('--pulled', String(Math.min(1, y / height)))
  }

  const refresh = async () => {
    setState('refreshing')
    moveTo(height, true)
    const done = await onRefresh?.().catch(() => false)
    if (done !== false) LastRefresh.now()
    setState(done === false ? 'failed' : 'completed')
    await wait(500)
    moveTo(0, true)
    await wait(250)
    setState('idle')
  }

  useDrag(
    ({ first, last, canceled, movement: [, y], event, memo: pulls, cancel }) => {
      if (first) pulls = y > 0 && (scroller.current?.scrollTop ?? 0) <= 0
      if (!pulls) {
        cancel()
        return false
      }
      // Or the browser takes the finger's way for its own scrolling.
      if (event.cancelable) event.preventDefault()
      const pulled = Math.max(0, y) / (1.6 + Math.max(0, y) / 400)
      if (!last) {
        moveTo(pulled, false)
        setState(pulled > height ? 'canRefresh' : 'idle')
      } else if (pulled > height && !canceled) void refresh()
      else {
        moveTo(0, true)
        setState('idle')
      }
      return pulls
    },
    {
      target: scroller,
      enabled: !!onRefresh && (state === 'idle' || state === 'canRefresh'),
      axis: 'y',
      pointer: { touch: true },
      eventOptions: { passive: false },
    },
  )

  return (
    <Scroller value={scroller}>
      <div ref={scroller} className={`overflow-y-auto overflow-x-hidden overscroll-y-contain ${className}`}>
        <div ref={content} className="relative min-h-full">
          {onRefresh && <LoadingHeader state={state} />}
          {children}
          {onLoading && hasMore !== undefined && (
            <LoadingFooter scroller={scroller} hasMore={hasMore} onLoading={onLoading} />
          )}
        </div>
      </div>
    </Scroller>
  )
})
